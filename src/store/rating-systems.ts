import type { MatchRow, RatingSystemId } from "./types";

/** In the order in which they are offered. */
export const ALL_RATING_SYSTEMS = ["itn", "lk", "glta", "swiss"] as const satisfies readonly RatingSystemId[];

export const SWISS_CLASSES = [
  "N1",
  "N2",
  "N3",
  "N4",
  "R1",
  "R2",
  "R3",
  "R4",
  "R5",
  "R6",
  "R7",
  "R8",
  "R9",
] as const;

/** A system in which a match can be rated. Its name is the same in every language. */
export const RATING_SYSTEMS = {
  itn: {
    label: "ITN",
    regionKey: "rating.regionItn",
    placeholderKey: "itn.examplePlaceholder",
    range: [1, 10.3],
  },
  lk: {
    label: "LK",
    regionKey: "rating.regionLk",
    placeholderKey: "rating.placeholderLk",
    range: [1, 25.4],
  },
  glta: { label: "GLTA", regionKey: "rating.regionGlta" },
  swiss: { label: "Klassierung (CH)", regionKey: "rating.regionSwiss" },
} as const;

type Rated = Pick<MatchRow, "match_kind" | "rating_system">;

/**
 * The system that a match was rated in, or null for a fun match. Old rated matches count for the ITN; a backup may name
 * a system that is not known here.
 */
export function ratedIn({ match_kind, rating_system }: Rated): RatingSystemId | null {
  if (match_kind !== "itn") return null;
  return ALL_RATING_SYSTEMS.find((known) => known === (rating_system ?? "itn")) ?? null;
}

export function matchSystemLabel(match: Rated): string | null {
  const system = ratedIn(match);
  return system && RATING_SYSTEMS[system].label;
}

/** Whether a match is rated in ITN; others know nothing of the players' ITN. */
export const isItnMatch = (match: Rated): boolean => ratedIn(match) === "itn";

/** A typed rating, with a point or a comma; null unless the system knows such a value. */
export function parseRatingInput(system: RatingSystemId, text: string): number | null {
  const entry = RATING_SYSTEMS[system];
  if (!("range" in entry)) return null;
  const [best, worst] = entry.range;
  const value = Number(text.replace(",", "."));
  return value >= best && value <= worst ? value : null;
}
