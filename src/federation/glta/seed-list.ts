/*
 * Turns stored data of unknown shape into a ledger of at most four entries a discipline, and a
 * ledger back into the stored form. Decoding drops unusable entries, sorts the rest and then cuts,
 * so malformed data ends in empty lists and not in an exception. Typed and stored days pass the
 * same calendar check. Encoding neither checks nor shortens what it is given.
 */
import { compareText } from "@/common/compare-text";

// The user's GLTA results from before the app. The first form of the lists held points alone, the second
// also tournament and day. Writers put both in, readers take the second when it holds anything.

export interface GltaSeedEntry {
  points: number;
  name?: string;
  /** YYYY-MM-DD */
  date?: string;
}

export interface GltaSeedLedger {
  singles: GltaSeedEntry[];
  doubles: GltaSeedEntry[];
}

export interface GltaSeedEnvelope {
  singles: number[];
  doubles: number[];
  singles_v2: GltaSeedEntry[];
  doubles_v2: GltaSeedEntry[];
}

const MAX_ENTRIES = 4;
/**
 * Stored days must already be padded; parseSeedDate alone would also accept 1.2.2024.
 */
const ISO_DAY = /^\d{4}-\d{2}-\d{2}$/;

/** A day as typed: 1.2.2024, 01/02/2024 or 2024-2-1. */
export function parseSeedDate(text: string): string | null {
  const typed = text.trim();
  // The day comes first with dots and slashes alike, so 01/02/2024 is the first of February.
  const [, day, month, year] = /^(\d{1,2})[./](\d{1,2})[./](\d{4})$/.exec(typed) ?? [];
  if (day && month && year) return realDay(year, month, day);
  const [, isoYear, isoMonth, isoDay] = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(typed) ?? [];
  return isoYear && isoMonth && isoDay ? realDay(isoYear, isoMonth, isoDay) : null;
}

function realDay(year: string, month: string, day: string): string | null {
  const iso = `${year}-${month.padStart(2, "0")}-${day.padStart(2, "0")}`;
  // Read as UTC, because toISOString answers in UTC and a local midnight could land on another
  // day.
  const date = new Date(`${iso}T00:00:00Z`);
  // Some engines take the 30th of February for a day in March.
  return !Number.isNaN(date.getTime()) && date.toISOString().startsWith(iso) ? iso : null;
}

export function sortSeedNewestFirst(entries: readonly GltaSeedEntry[]): GltaSeedEntry[] {
  // One undated entry makes the list incomparable, so all of it keeps its stored order.
  if (entries.some(({ date }) => !date)) return [...entries];
  return [...entries].sort((a, b) => compareText(b.date!, a.date!));
}

export function normalizeSeedList(stored: unknown): GltaSeedEntry[] {
  if (!Array.isArray(stored)) return [];
  // Sorting precedes the cut, so the oldest results are the ones that go.
  return sortSeedNewestFirst(stored.flatMap(entryFrom)).slice(0, MAX_ENTRIES);
}

function entryFrom(stored: unknown): GltaSeedEntry[] {
  // A bare 100 becomes { points: 100 }. Null has the type "object" too, hence the optional access
  // below.
  const entry = (typeof stored === "object" ? stored : { points: stored }) as Record<string, unknown> | null;
  const points = entry?.points;
  if (typeof points !== "number" || !Number.isFinite(points) || points < 0) return [];
  const name = typeof entry?.name === "string" && entry.name.trim();
  const date = typeof entry?.date === "string" && ISO_DAY.test(entry.date) && parseSeedDate(entry.date);
  // Spreading false or an empty string adds no key, so a missing name or day is absent from the
  // entry.
  return [{ points, ...(name && { name }), ...(date && { date }) }];
}

export function decodeSeedEnvelope(stored: unknown): GltaSeedLedger {
  const envelope = (typeof stored === "object" && stored !== null ? stored : {}) as Record<string, unknown>;
  const list = (discipline: "singles" | "doubles") => {
    // A second form with nothing but unusable entries counts as empty, and the first form is read
    // instead.
    const entries = normalizeSeedList(envelope[`${discipline}_v2`]);
    return entries.length > 0 ? entries : normalizeSeedList(envelope[discipline]);
  };
  return { singles: list("singles"), doubles: list("doubles") };
}

export function encodeSeedEnvelope({ singles, doubles }: GltaSeedLedger): GltaSeedEnvelope {
  return {
    singles: singles.map(({ points }) => points),
    doubles: doubles.map(({ points }) => points),
    singles_v2: singles,
    doubles_v2: doubles,
  };
}
