/*
 * Turns each kind of touch feedback into one call that returns nothing and cannot fail. Callers
 * neither wait for the device nor handle its errors, because every promise passes through one
 * helper.
 */
import * as Haptics from "expo-haptics";

/**
 * A rejection ends here; without the catch it would surface as an unhandled one.
 */
const quiet = (run: Promise<void>): void => void run.catch(() => undefined);

export type Impact = "light" | "medium" | "heavy";

const IMPACTS: Record<Impact, Haptics.ImpactFeedbackStyle> = {
  light: Haptics.ImpactFeedbackStyle.Light,
  medium: Haptics.ImpactFeedbackStyle.Medium,
  heavy: Haptics.ImpactFeedbackStyle.Heavy,
};

export const haptics = {
  selection: (): void => quiet(Haptics.selectionAsync()),
  impact: (strength: Impact = "light"): void => quiet(Haptics.impactAsync(IMPACTS[strength])),
  success: (): void => quiet(Haptics.notificationAsync(Haptics.NotificationFeedbackType.Success)),
  warning: (): void => quiet(Haptics.notificationAsync(Haptics.NotificationFeedbackType.Warning)),
  error: (): void => quiet(Haptics.notificationAsync(Haptics.NotificationFeedbackType.Error)),
};
