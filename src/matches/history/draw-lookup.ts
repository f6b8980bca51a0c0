/*
 * Finds the draw row behind an entry of the match history. The rows are grouped once by folded
 * tournament name, so that each lookup hands only those of one tournament to `auslosungsZeileZu`.
 * Answers are kept by match object for as long as the returned function lives.
 */
import { foldName } from "@/backend/fold-name";
import { groupBy } from "@/common/group-by";
import { auslosungsZeileZu, type DecidedDrawRow } from "@/federation/finals";
import type { MyMatch } from "./my-match";

/** The decided ÖTV draw match of an entry, if only one can be it. */
export type DrawLookup = (match: MyMatch) => DecidedDrawRow | null;

export function drawLookup(rows: readonly DecidedDrawRow[]): DrawLookup {
  const byTournament = groupBy(rows, ({ turnier }) => foldName(turnier));
  const known = new Map<MyMatch, DecidedDrawRow | null>();
  return (match) => {
    if (match.source !== "oetv") return null;
    const before = known.get(match);
    // Null is a remembered answer too, so only undefined means that this match was not looked up
    // yet.
    if (before !== undefined) return before;
    const found = auslosungsZeileZu(byTournament.get(foldName(match.event)) ?? [], {
      tag: match.playedOn,
      gegner: match.opponents,
      turnier: match.event,
      einzel: match.single,
    });
    known.set(match, found);
    return found;
  };
}
