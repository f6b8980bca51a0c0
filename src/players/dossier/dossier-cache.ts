import { onAccountChange } from "@/backend/account-watch";
import type { AppWorld } from "@/session/types";

// The last dossiers, so that a screen opened from one has its data at once.

export const DOSSIER_CACHE_MS = 600_000;
export const DOSSIER_CACHE_MAX = 20;

/** The one stored first stands first. */
const dossiers = new Map<string, { wert: unknown; zeit: number }>();

// They tell of the account's own matches, too.
const watchAccount = onAccountChange(() => dossiers.clear());

const keyOf = (world: AppWorld, key: string): string | null => (key.trim() ? `${world}:${key.trim()}` : null);

export function merkeDossier(world: AppWorld, key: string, dossier: unknown, jetzt = Date.now()): void {
  const name = keyOf(world, key);
  if (!name || !dossier) return;
  watchAccount();
  dossiers.delete(name);
  dossiers.set(name, { wert: dossier, zeit: jetzt });
  const [oldest] = dossiers.keys();
  if (dossiers.size > DOSSIER_CACHE_MAX && oldest !== undefined) dossiers.delete(oldest);
}

/** The dossier as its world's loader stored it; null when there is none, or only an old one. */
export function dossierAusCache<T>(world: AppWorld, key: string, jetzt = Date.now()): T | null {
  const name = keyOf(world, key);
  const entry = name && dossiers.get(name);
  if (!entry) return null;
  if (jetzt - entry.zeit <= DOSSIER_CACHE_MS) return entry.wert as T;
  dossiers.delete(name);
  return null;
}
