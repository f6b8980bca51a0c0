import type { AppWorld } from "@/shell/types";

// The last dossiers, so that a screen opened from one has its data at once.

export const DOSSIER_CACHE_MS = 600_000;
export const DOSSIER_CACHE_MAX = 20;

/** The one stored first stands first. */
const dossiers = new Map<string, { wert: unknown; zeit: number }>();

const keyOf = (welt: AppWorld, key: string): string | null => (key.trim() ? `${welt}:${key.trim()}` : null);

export function merkeDossier(welt: AppWorld, key: string, dossier: unknown, jetzt = Date.now()): void {
  const name = keyOf(welt, key);
  if (!name || !dossier) return;
  dossiers.delete(name);
  dossiers.set(name, { wert: dossier, zeit: jetzt });
  const [oldest] = dossiers.keys();
  if (dossiers.size > DOSSIER_CACHE_MAX && oldest !== undefined) dossiers.delete(oldest);
}

/** The dossier as its world's loader stored it; null when there is none, or only an old one. */
export function dossierAusCache<T>(welt: AppWorld, key: string, jetzt = Date.now()): T | null {
  const name = keyOf(welt, key);
  const entry = name && dossiers.get(name);
  if (!entry) return null;
  if (jetzt - entry.zeit <= DOSSIER_CACHE_MS) return entry.wert as T;
  dossiers.delete(name);
  return null;
}
