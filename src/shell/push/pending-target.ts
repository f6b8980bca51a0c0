export interface PendingTarget {
  /** A path with an optional query. */
  href: string;
  notificationId: string | null;
}

const VALID_MS = 600_000;

// What a notification tap asked to open, until the app is able to show it.
let waiting: (PendingTarget & { gesetzt: number }) | null = null;

export function merkeZiel(href: string, notificationId: string | null = null): void {
  waiting = { href, notificationId, gesetzt: Date.now() };
}

/** The waiting target; it stays until it is used or dropped. */
export function lugZiel(): PendingTarget | null {
  if (waiting && Date.now() - waiting.gesetzt > VALID_MS) waiting = null;
  return waiting && { href: waiting.href, notificationId: waiting.notificationId };
}

/** The target has been opened. */
export function verbrauchZiel(): void {
  waiting = null;
}

/** The target is no longer wanted: it was meant for whoever used the app before. */
export const verwirfZiel = verbrauchZiel;
