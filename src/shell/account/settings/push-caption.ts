import type { TextKey } from "@/i18n/translate";

export interface PushCaption {
  schluessel: TextKey;
  /** Whether the system's settings can help. */
  zuEinstellungen: boolean;
}

/** What the user reads about the stored reason why no pushes arrive. */
export function pushGrundAnzeige(reason: string | null | undefined): PushCaption | null {
  if (!reason) return null;
  if (reason === "permission") return { schluessel: "settings.pushBlockedPermission", zuEinstellungen: true };
  const schluessel = reason === "emulator" ? "settings.pushBlockedEmulator" : "settings.pushBlockedOther";
  return { schluessel, zuEinstellungen: false };
}
