import { Listeners } from "@/common/listeners";
import type { AppWorld } from "../types";

/** How long a screen waits for the app world before it shows its content anyway. */
export const WELT_BEREIT_NOTAUSGANG_MS = 9000;

/**
 * View choices (a tab, a filter, a scroll offset) per account and world, for the life of the process. They
 * survive leaving a screen and switching worlds; the next account never sees them.
 */
const werte = new Map<string, unknown>();
const choices = new Listeners();
let lastAccount: string | null = null;

export function weltZustandLesen<T>(konto: string, welt: AppWorld, schluessel: string, vorgabe: T): T {
  checkAccount(konto);
  const voll = fullKey(konto, welt, schluessel);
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
  checkAccount(konto);
  const voll = fullKey(konto, welt, schluessel);
  if (werte.has(voll) && Object.is(werte.get(voll), wert)) return;
  werte.set(voll, wert);
  if (!still) choices.tell();
}

/** Calls `bei` after every change that is not silent, until the returned function is called. */
export const weltZustandAbonnieren = choices.subscribe;

export function weltZustandLeeren(): void {
  lastAccount = null;
  werte.clear();
  choices.tell();
}

export function weltBereitZeigen(bereit: boolean, isOverdue: boolean): boolean {
  return bereit || isOverdue;
}

function checkAccount(konto: string): void {
  if (konto === lastAccount) return;
  lastAccount = konto;
  werte.clear();
}

function fullKey(konto: string, welt: AppWorld, schluessel: string): string {
  return [konto, welt, schluessel].join("|");
}
