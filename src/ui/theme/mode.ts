/*
 * Stores the chosen mode as a plain string and resolves it to one of the two themes. A value read
 * back passes `istModus` first, so a missing or unknown one becomes the default.
 */
import { keyValue } from "@/platform/key-value";
import type { ThemeName } from "./tokens";

export const THEMA_MODI = ["dark", "light", "system"] as const;
export type ThemeMode = (typeof THEMA_MODI)[number];
export const THEMA_VORBELEGUNG: ThemeMode = "dark";

const KEY = "lb.thema";

export function istModus(value: unknown): value is ThemeMode {
  return THEMA_MODI.includes(value as ThemeMode);
}

export async function loadModus(): Promise<ThemeMode> {
  const stored = await keyValue.get(KEY);
  return istModus(stored) ? stored : THEMA_VORBELEGUNG;
}

export function saveModus(mode: ThemeMode): Promise<void> {
  return keyValue.set(KEY, mode);
}

/**
 * Only `system` looks at the device; there a scheme other than "dark", null included, gives
 * `hell`.
 */
export function geltendesThema(mode: ThemeMode, systemScheme: string | null | undefined): ThemeName {
  if (mode === "dark") return "dunkel";
  if (mode === "light") return "hell";
  return systemScheme === "dark" ? "dunkel" : "hell";
}
