import type { AppWorld } from "@/shell/types";

/** How long a screen waits for the app world before it shows its content anyway. */
export const WELT_BEREIT_NOTAUSGANG_MS = 9000;

/**
 * View choices (a tab, a filter, a scroll offset) per account and world, for the life of the process. They
 * survive leaving a screen and switching worlds; the next account never sees them.
 */
const werte = new Map<string, unknown>();
const hoerer = new Set<() => void>();
let letztesKonto: string | null = null;

export function weltZustandLesen<T>(konto: string, welt: AppWorld, schluessel: string, vorgabe: T): T {
  kontoPruefen(konto);
  const voll = vollerSchluessel(konto, welt, schluessel);
  return werte.has(voll) ? (werte.get(voll) as T) : vorgabe;
}

/** Stores a choice. A silent write tells no listener: scroll offsets change far too often for that. */
export function weltZustandSchreiben(
  konto: string,
  welt: AppWorld,
  schluessel: string,
  wert: unknown,
  still = false,
): void {
  kontoPruefen(konto);
  const voll = vollerSchluessel(konto, welt, schluessel);
  if (werte.has(voll) && Object.is(werte.get(voll), wert)) return;
  werte.set(voll, wert);
  if (!still) melden();
}

/** Calls `bei` after every change that is not silent, until the returned function is called. */
export function weltZustandAbonnieren(bei: () => void): () => void {
  hoerer.add(bei);
  return () => {
    hoerer.delete(bei);
  };
}

export function weltZustandLeeren(): void {
  letztesKonto = null;
  werte.clear();
  melden();
}

export function weltBereitZeigen(bereit: boolean, notausgang: boolean): boolean {
  return bereit || notausgang;
}

function kontoPruefen(konto: string): void {
  if (konto === letztesKonto) return;
  letztesKonto = konto;
  werte.clear();
}

function melden(): void {
  for (const bei of [...hoerer]) bei();
}

function vollerSchluessel(konto: string, welt: AppWorld, schluessel: string): string {
  return [konto, welt, schluessel].join("|");
}
