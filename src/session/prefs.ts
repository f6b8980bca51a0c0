import { inTurn } from "@/common/in-turn";
import { keyValue } from "@/platform/key-value";
import type { Prefs } from "./types";

export const PREFS_KEY = "lb.prefs";

export const DEFAULT_PREFS: Prefs = {
  defaultVisibility: "friends",
  wakeLock: true,
  haptics: true,
  autoFlip: false,
  confirmMode: false,
  notifications: true,
  shareHintergrund: "papier",
  trackLocation: false,
  ratingSystems: ["itn"],
  dossierZeitraum: null,
};

/** What a build offers. Everything behind a switch that is off is built and kept working. */
export const FEATURES = { abzeichen: false, eigeneTurniere: false, gast: false, pro: false } as const;

export const featureAktiv = (name: string): boolean =>
  Object.hasOwn(FEATURES, name) && FEATURES[name as keyof typeof FEATURES];

/** The fields that were ever set on this device; none when they cannot be read. */
export async function loadStoredPrefs(): Promise<Partial<Prefs>> {
  try {
    const stored: unknown = JSON.parse((await keyValue.get(PREFS_KEY)) ?? "{}");
    return typeof stored === "object" && !Array.isArray(stored) ? { ...stored } : {};
  } catch {
    return {};
  }
}

/** Changes one field. Writes wait for each other, so that none undoes another. */
export function savePref<K extends keyof Prefs>(field: K, value: Prefs[K]): Promise<void> {
  return inTurn(PREFS_KEY, async () => {
    const stored = await loadStoredPrefs();
    await keyValue.set(PREFS_KEY, JSON.stringify({ ...stored, [field]: value }));
  }).catch(() => undefined);
}
