/*
 * Reads discipline, gender and division out of an event's label by looking up its words in a
 * table, and sums up the disciplines of several labels as singles, doubles or both. Whatever a
 * label does not tell stays null.
 */
import type { Discipline } from "@/store/types";

/** What the label of an event says about who plays in it. */
export interface EventLabelParts {
  disziplin: Discipline | null;
  /** "ag" is open to every gender. */
  geschlecht: "men" | "women" | "mixed" | "ag" | null;
  division: "OPEN" | "A" | "B" | "C" | "D" | null;
}

/**
 * One string may list several spellings, separated by spaces, that share a meaning. A phrase of
 * two words therefore cannot be an entry, which is why "ALL GENDER" is matched separately.
 */
const WORDS: [string, Partial<EventLabelParts>][] = [
  ["MS", { disziplin: "singles", geschlecht: "men" }],
  ["MD", { disziplin: "doubles", geschlecht: "men" }],
  ["WS", { disziplin: "singles", geschlecht: "women" }],
  ["WD", { disziplin: "doubles", geschlecht: "women" }],
  ["XD MX", { disziplin: "doubles", geschlecht: "mixed" }],
  ["AGS", { disziplin: "singles", geschlecht: "ag" }],
  ["AGD", { disziplin: "doubles", geschlecht: "ag" }],
  ["SINGLES SINGLE", { disziplin: "singles" }],
  ["DOUBLES DOUBLE", { disziplin: "doubles" }],
  ["MEN MEN'S MENS", { geschlecht: "men" }],
  ["WOMEN WOMEN'S LADIES", { geschlecht: "women" }],
  ["MIXED", { geschlecht: "mixed" }],
  ["AG", { geschlecht: "ag" }],
  ["OPEN", { division: "OPEN" }],
  ["A", { division: "A" }],
  ["B", { division: "B" }],
  ["C", { division: "C" }],
  ["D", { division: "D" }],
];

const MEANING = new Map(WORDS.flatMap(([words, parts]) => words.split(" ").map((word) => [word, parts])));

/** "Men's Doubles C", "WS B". The first word about something counts. */
export function bewerbTeile(label: string | null | undefined): EventLabelParts {
  const text = (label ?? "").toUpperCase();
  const found: EventLabelParts = { disziplin: null, geschlecht: null, division: null };
  // The apostrophe does not split, so "Men's Doubles C" becomes MEN'S, DOUBLES and C, and gives
  // men, doubles and division C.
  for (const word of text.split(/[^A-Z0-9']+/)) {
    const { disziplin = null, geschlecht = null, division = null } = MEANING.get(word) ?? {};
    // The ??= fills a part only while it is null: in "Open Singles B" the division stays OPEN.
    found.disziplin ??= disziplin;
    found.geschlecht ??= geschlecht;
    found.division ??= division;
  }
  // Running after the loop, this gives way to a gender already found in a single word.
  if (/\b(ALL|ANY)\s+GENDER\b/.test(text)) found.geschlecht ??= "ag";
  return found;
}

export function disziplinenGlta(labels: readonly (string | null)[]): "einzel" | "doppel" | "beide" | null {
  // Labels without a known discipline add null to the set, which neither check looks at; if there
  // is nothing else, the result is null.
  const found = new Set(labels.map((label) => bewerbTeile(label).disziplin));
  if (found.has("singles")) return found.has("doubles") ? "beide" : "einzel";
  return found.has("doubles") ? "doppel" : null;
}
