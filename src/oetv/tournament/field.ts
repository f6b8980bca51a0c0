import { type TournamentEntry, teamWertung } from "@/federation/oetv/entries";
import { itnChance } from "@/federation/rating/win-chance";
import { istMeineZeile } from "./competition-matching";

/** Fewer rated entries have no middle worth comparing with. */
const CHANCE_MIN_RATINGS = 4;

export interface FieldPlace {
  platz: number;
  von: number;
}

/** Where a rating stands in a field; lower is stronger, and equals do not push anybody down. */
export function meinPlatzImFeld(
  wertungen: readonly number[],
  wert: number | null,
  isInField: boolean,
): FieldPlace | null {
  if (wert === null || wertungen.length === 0) return null;
  return {
    platz: 1 + wertungen.filter((one) => one < wert).length,
    von: wertungen.length + (isInField ? 0 : 1),
  };
}

export interface FieldFacts {
  /** The strongest and the weakest rating. */
  spanne: { from: number; to: number } | null;
  isInField: boolean;
  platz: FieldPlace | null;
  /** The user's chance against the entry in the middle. */
  chance: { p: number; median: number } | null;
}

/** How the user compares with the entries of a competition. */
export function fieldComparison(
  entries: readonly TournamentEntry[],
  meinePlayerId: string | null,
  meineItn: number | null,
): FieldFacts {
  const wertungen = entries.flatMap((entry) => teamWertung(entry) ?? []).sort((a, b) => a - b);
  const mine = entries.find((entry) => istMeineZeile(entry, meinePlayerId));
  const isDoubles = entries.some((entry) => entry.partner_id || entry.partner_name);
  // Nobody's own ITN says how strong a pair is that does not exist yet.
  const wert = mine ? teamWertung(mine) : isDoubles ? null : meineItn;
  const median = wertungen[Math.floor(wertungen.length / 2)];
  return {
    spanne: wertungen.length > 0 ? { from: wertungen[0]!, to: wertungen.at(-1)! } : null,
    isInField: mine !== undefined,
    platz: meinPlatzImFeld(wertungen, wert, mine !== undefined),
    chance:
      wert !== null && median !== undefined && wertungen.length >= CHANCE_MIN_RATINGS
        ? { p: itnChance(wert, median), median }
        : null,
  };
}
