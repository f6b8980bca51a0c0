import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { ordneTag, zaehltFuerKette } from "@/federation/rating/itn-history";
import type { TourMatch } from "@/matches/tour-stats/types";

const chainRow = (match: TourMatch) => ({
  itn_before: match.itnBefore,
  itn_delta: match.itnDelta,
  discarded: match.discarded,
  match,
});

/** Matches of one day: rated ones in the order that their ITNs tell, all others where they were. */
function tagesFolge(day: readonly TourMatch[]): TourMatch[] {
  const rated = day.map(chainRow).filter(zaehltFuerKette);
  if (rated.length < 2) return [...day];
  const places = new Set(rated.map(({ match }) => match));
  const ordered = ordneTag(rated).values();
  return day.map((match) => (places.has(match) ? ordered.next().value!.match : match));
}

/** The matches of a tournament as they were played. */
export function spielFolge(matches: readonly TourMatch[]): TourMatch[] {
  const byDay = groupBy(matches, ({ date }) => date);
  return [...byDay].sort(([a], [b]) => compareText(a, b)).flatMap(([, day]) => tagesFolge(day));
}
