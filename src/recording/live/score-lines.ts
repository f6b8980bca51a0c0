import { other } from "@/engine/player-slot";
import type { BallSituation, PlayerSlot, ScoreState, SetScore } from "@/engine/types";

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
