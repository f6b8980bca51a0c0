/*
 * Turns the rows of a draw into one record per player and picks a short list from them.
 * tallyFromOetv collects wins, losses and open matches in a map keyed by name, so two players of
 * the same name share a record. kurzliste keeps the order it is given.
 */
import { istPlatzhalter } from "@/federation/rating/draw-odds";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvDrawMatchRow } from "@/federation/types";

/** A player's record in one tournament, over all its competitions. */
export interface TallyRow {
  name: string;
  won: number;
  lost: number;
  /** Still has a match to play, or waits for an opponent. */
  pending: boolean;
}

type DrawRow = Pick<OetvDrawMatchRow, "side1_names" | "side2_names" | "winner_side" | "result">;

const GERMAN = new Intl.Collator("de");

/** Family names first, as in a list of people. */
function byName(a: TallyRow, b: TallyRow): number {
  // "Ida Egger" becomes ["Egger", "Ida", "Ida Egger"]; the last word counts as the family name.
  const key = ({ name }: TallyRow) => {
    const words = name.trim().split(/\s+/);
    return [words.at(-1) ?? "", words.slice(0, -1).join(" "), name];
  };
  const [left, right] = [key(a), key(b)];
  // The first part that differs decides, as a later one is compared only while order is 0.
  return left.reduce((order, part, i) => order || GERMAN.compare(part, right[i] ?? ""), 0);
}

export function tallyFromOetv(rows: readonly DrawRow[]): TallyRow[] {
  const tally = new Map<string, TallyRow>();
  const each = (names: readonly string[], change: (row: TallyRow) => void) => {
    for (const name of names) {
      const row = tally.get(name) ?? { name, won: 0, lost: 0, pending: false };
      tally.set(name, row);
      change(row);
    }
  };
  const stillIn = (row: TallyRow) => {
    row.pending = true;
  };

  for (const { side1_names, side2_names, winner_side, result } of rows) {
    // Drops null and empty names, and makes a missing list an empty one.
    const sides = [side1_names, side2_names].map((names) => (names ?? []).flatMap((name) => name || []));
    const [one = [], two = []] = sides;
    if (one.length === 0 || two.length === 0) continue;
    const isDecided = winner_side === 1 || winner_side === 2;
    // Against a placeholder nobody gains a win or loss. The known players merely wait, unless the
    // row is already decided.
    if (sides.some(istPlatzhalter)) {
      const known = sides.flat().filter((name) => !istPlatzhalter([name]));
      if (!isDecided) each(known, stillIn);
    } else if (istKampflos(result)) {
      // Nobody played.
    } else if (isDecided) {
      each(winner_side === 1 ? one : two, (row) => {
        row.won += 1;
      });
      each(winner_side === 1 ? two : one, (row) => {
        row.lost += 1;
      });
    } else each(sides.flat(), stillIn);
  }
  // Players who were only entered into the map, without a result or an open match, are left out.
  return [...tally.values()].filter((row) => row.won + row.lost > 0 || row.pending).sort(byName);
}

/** The first few rows, the user's favourites before the others. */
export function kurzliste(
  rows: readonly TallyRow[],
  favorites: ReadonlySet<string> | null,
  n: number,
): TallyRow[] {
  const isFavorite = ({ name }: TallyRow) => favorites?.has(name) ?? false;
  return [...rows.filter(isFavorite), ...rows.filter((row) => !isFavorite(row))].slice(0, n);
}
