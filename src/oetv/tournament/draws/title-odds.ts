/*
 * Prepares a field for the title odds and digests what comes out. entrantsOf gathers the players
 * and their partners from the rows, mergePairs uses that partner map to join the played-out rows
 * of a pair, and biggestChange compares the merged rows with stored chances by id. Ids must
 * therefore come out the same at each look, which is why those of pairs are sorted.
 */
import { type DrawOddsEntrant, type DrawOddsRow, istPlatzhalter } from "@/federation/rating/draw-odds";
import type { OetvDrawMatchRow } from "@/federation/types";
import type { RatedDrawData } from "./draw-data";

/** The smallest change of a title chance worth telling. */
export const DELTA_SCHWELLE = 0.02;

type Known = Pick<RatedDrawData, "wertungen" | "nameJeId" | "profile">;

export interface FieldEntrants {
  entrants: DrawOddsEntrant[];
  partner: ReadonlyMap<string, string>;
}

/** Everybody in a field, and who plays with whom. */
export function entrantsOf(zeilen: readonly OetvDrawMatchRow[], known: Known): FieldEntrants {
  const ids = new Set<string>();
  const partner = new Map<string, string>();
  for (const row of zeilen) {
    for (const [names, side] of [
      [row.side1_names, row.side1_ids],
      [row.side2_names, row.side2_ids],
    ] as const) {
      // A side that is not settled yet adds no entrants.
      if (istPlatzhalter(names)) continue;
      const players = (side ?? []).flatMap((id) => id || []);
      for (const id of players) ids.add(id);
      const [one, two] = players;
      // Only two known ids make a pair; a pair with one id missing enters as a single player.
      if (players.length !== 2 || !one || !two) continue;
      // Stored in both directions, so that either player leads to the other.
      partner.set(one, two);
      partner.set(two, one);
    }
  }
  // Gaps are kept as null and not filled with a guess; a missing name falls back to the id.
  const entrants = [...ids].map((id) => {
    const profile = known.profile.get(id);
    return {
      id,
      name: known.nameJeId.get(id) ?? id,
      itn: known.wertungen.get(id) ?? null,
      form: profile?.form ?? null,
      dform: profile?.doppel.dform ?? null,
      birthyear: profile?.birthyear ?? null,
    };
  });
  return { entrants, partner };
}

/**
 * The same text in either order: ("b", "a") and ("a", "b") both give "a|b". The sort works on the
 * rest array, which belongs to this call.
 */
const pairId = (...ids: [string, string]): string => ids.sort().join("|");

/** Makes one row of the two players of a pair, the likeliest champion first. */
export function mergePairs(
  rows: readonly DrawOddsRow[],
  partner: ReadonlyMap<string, string>,
  nameOf: (id: string) => string,
): DrawOddsRow[] {
  const byId = new Map(rows.map((row) => [row.id, row]));
  const merged = new Map<string, DrawOddsRow>();
  for (const row of rows) {
    const other = partner.get(row.id);
    const id = other ? pairId(row.id, other) : row.id;
    // The second player of a pair arrives at the same id and is skipped, as the first has already
    // merged both.
    if (merged.has(id)) continue;
    // The partner may have no row. The chances then come from this player alone, and the rating is
    // null.
    const mate = other ? byId.get(other) : undefined;
    merged.set(
      id,
      other
        ? {
            id,
            name: `${nameOf(row.id)} / ${nameOf(other)}`,
            itn: row.itn !== null && mate?.itn != null ? (row.itn + mate.itn) / 2 : null,
            formBekannt: false,
            vf: Math.max(row.vf, mate?.vf ?? 0),
            hf: Math.max(row.hf, mate?.hf ?? 0),
            titel: Math.max(row.titel, mate?.titel ?? 0),
          }
        : row,
    );
  }
  // Equal title chances are ordered by hf.
  return [...merged.values()].sort((a, b) => b.titel - a.titel || b.hf - a.hf);
}

/** Which matches of a field are decided; another text means that there is news. */
export const decidedSignature = (zeilen: readonly OetvDrawMatchRow[]): string =>
  zeilen
    .filter(({ winner_side }) => winner_side != null)
    .map(({ match_key, winner_side }) => `${match_key}:${winner_side}`)
    .sort()
    .join("|");

export interface TitleChange {
  name: string;
  von: number;
  nach: number;
}

/** The title chance that changed most since the last look. */
export function biggestChange(
  rows: readonly DrawOddsRow[],
  before: Record<string, number> | null,
): TitleChange | null {
  let biggest: TitleChange | null = null;
  let size = 0;
  for (const { id, name, titel } of rows) {
    // Compared with undefined below, so that an earlier chance of 0 still counts: from 0 to 0.05
    // is a change worth telling.
    const von = before && Object.hasOwn(before, id) ? before[id] : undefined;
    if (von === undefined) continue;
    const change = Math.abs(titel - von);
    // On a tie the earlier row stays, which is the likelier champion if the rows come from
    // mergePairs.
    if (change < DELTA_SCHWELLE || change <= size) continue;
    biggest = { name, von, nach: titel };
    size = change;
  }
  return biggest;
}
