// Whole days between calendar days. Both are read in UTC, so no change of the clock shortens or lengthens one.

const DAY_MS = 86_400_000;

/** The calendar's day begins at midnight UTC, as in the backend's own jobs. */
export const todayUtc = (now: Date = new Date()): string => now.toISOString().slice(0, 10);

/** Days since 1970 of the day a text begins with, or null when it names none. */
export function tagIndex(datum: string | null | undefined): number | null {
  const ms = Date.parse(`${(datum ?? "").slice(0, 10)}T00:00:00Z`);
  return Number.isNaN(ms) ? null : Math.round(ms / DAY_MS);
}

export function tageZwischen(von: string | null | undefined, bis: string | null | undefined): number | null {
  const start = tagIndex(von);
  const end = tagIndex(bis);
  return start === null || end === null ? null : end - start;
}

/** The day so many days later (earlier when negative), as YYYY-MM-DD. */
export function tagPlus(datum: string, tage: number): string | null {
  const start = tagIndex(datum);
  return start === null ? null : new Date((start + tage) * DAY_MS).toISOString().slice(0, 10);
}
