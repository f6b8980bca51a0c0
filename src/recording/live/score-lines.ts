import { other } from "@/engine/player-slot";
import type { BallSituation, PlayerSlot, ScoreState, SetScore } from "@/engine/types";
import { vorname } from "@/federation/first-names";

// What the live screen writes of a score.

const RANK: Record<BallSituation["kind"], number> = { match: 0, set: 1, break: 2, game: 3 };

/** The chance worth a badge: the one that would decide most. A mere game ball is none. */
export function badgeOf({ ballSituation }: ScoreState): BallSituation | null {
  const [first] = [...ballSituation].sort((a, b) => RANK[a.kind] - RANK[b.kind]);
  return first && first.kind !== "game" ? first : null;
}

const countOf = ({ kind, games, tiebreak }: SetScore, player: PlayerSlot): number =>
  kind === "match_tiebreak" ? (tiebreak?.[player] ?? 0) : games[player];

export interface SetCell {
  count: number;
  /** The points of the set's tiebreak. */
  tiebreak: number | null;
  isLost: boolean;
}

export const setCells = ({ sets }: ScoreState, player: PlayerSlot): SetCell[] =>
  sets.map((set) => ({
    count: countOf(set, player),
    tiebreak: set.kind === "match_tiebreak" ? null : (set.tiebreak?.[player] ?? null),
    isLost: set.wonBy === other(player),
  }));

/** The sets as one line, first side first: "6:4  3:2". */
export const setLine = ({ sets }: ScoreState): string =>
  sets.map((set) => `${countOf(set, "P1")}:${countOf(set, "P2")}`).join("  ");

/** How far a name may shrink to find room. */
export const SMALLEST_NAME = 0.75;

/**
 * The lines of a name where so many of its smallest letters find room. Each player of a pair has one, and both are called
 * by their first names if one does not fit. A single player's name wraps by itself, unless that would break a word.
 */
export function nameLines(name: string, letters: number): string[] {
  const players = name.split(" / ");
  if (players.length > 1) {
    return players.every(({ length }) => length <= letters) ? players : players.map(vorname);
  }
  const words = name.split(" ");
  const last = words.pop()!;
  const wraps = [...words, last].every(({ length }) => length <= letters * SMALLEST_NAME);
  return wraps || words.length === 0 ? [name] : [words.join(" "), last];
}
