export const FRISCHE_DROSSEL_MS = 60_000;

/** Data of another day say "tomorrow" where it is today, however long they count as fresh. */
export const isOtherDay = (zuletzt: number, jetzt: number): boolean =>
  new Date(zuletzt).toDateString() !== new Date(jetzt).toDateString();

/** Whether data loaded at `zuletzt` (null: never) is old enough to be loaded again. */
export function sollNeuLaden(
  zuletzt: number | null,
  jetzt: number,
  isForced: boolean,
  minIntervalMs = FRISCHE_DROSSEL_MS,
): boolean {
  if (isForced || zuletzt === null) return true;
  const alter = jetzt - zuletzt;
  // After a clock was set back, the data would stay "fresh" until it has caught up.
  return alter < 0 || alter >= minIntervalMs || isOtherDay(zuletzt, jetzt);
}
