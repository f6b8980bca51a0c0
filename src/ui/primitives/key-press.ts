import { type AccessibilityRole, Platform } from "react-native";

/** In a browser only buttons answer both Enter and the space bar. This is the key that the others lack. */
const MISSING: Partial<Record<AccessibilityRole, string>> = {
  link: "Enter",
  tab: " ",
  switch: " ",
  checkbox: " ",
};

/** Completes the keyboard of what can be pressed, according to its role. */
export function keyPress(role: AccessibilityRole | undefined, press: (() => void) | undefined) {
  const key = role && MISSING[role];
  if (Platform.OS !== "web" || !key || !press) return null;
  return {
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== key || event.repeat) return;
      event.preventDefault();
      press();
    },
  };
}

/** Makes a text, or a part of one, a link. */
export const textLink = (open: () => void) => ({
  accessibilityRole: "link" as const,
  onPress: open,
  ...keyPress("link", open),
});
