export const FRISCHE_DROSSEL_MS = 60_000;

/** Whether data loaded at `zuletzt` (null: never) is old enough to be loaded again. */
export function sollNeuLaden(
  zuletzt: number | null,
  jetzt: number,
  erzwingen: boolean,
  mindestAbstandMs = FRISCHE_DROSSEL_MS,
): boolean {
  if (erzwingen || zuletzt === null) return true;
  return jetzt - zuletzt >= mindestAbstandMs;
}
