import { groupBy } from "@/common/group-by";
import type { BoardRow, MeetingId, PlayerNr, SetScore } from "../rows";

export const spielart = (gameType: string | null | undefined): "single" | "double" =>
  gameType?.toLowerCase() === "double" ? "double" : "single";

/** The place that a board's label names: "3 - 3". */
export function einzelPosition(label: string | null | undefined): number | null {
  const [, place] = /^\s*(\d{1,2})\s*-\s*\d{1,2}\s*$/.exec(label ?? "") ?? [];
  return Number(place) || null;
}

export interface BoardLabel {
  gameType: string | null;
  matchName: string | null;
}

/** Each board's place among the singles or the doubles of its meeting. A single without a readable label is counted. */
export function positionen(boards: readonly BoardLabel[]): number[] {
  const counted = { single: 0, double: 0 };
  return boards.map(({ gameType, matchName }) => {
    const kind = spielart(gameType);
    counted[kind] += 1;
    return (kind === "single" && einzelPosition(matchName)) || counted[kind];
  });
}

export interface PlacedBoard {
  board: BoardRow;
  position: number;
}

export const withPositions = (boards: readonly BoardRow[]): PlacedBoard[] => {
  const places = positionen(
    boards.map(({ game_type, match_name }) => ({ gameType: game_type, matchName: match_name })),
  );
  return boards.map((board, i) => ({ board, position: places[i]! }));
};

export interface BoardPlayer {
  id: PlayerNr;
  name: string | null;
}

/** Who plays on a board for the home team, or for its guests. */
export function playersOf(board: BoardRow, heim: boolean): BoardPlayer[] {
  const [ids, names] = heim ? [board.side1_ids, board.side1_names] : [board.side2_ids, board.side2_names];
  return (ids ?? []).map((id, i) => ({ id, name: names?.[i]?.trim() || null }));
}

/** Each meeting's boards in their order. */
export function nachBegegnung(boards: readonly BoardRow[]): Map<MeetingId, BoardRow[]> {
  const meetings = groupBy(boards, ({ meeting_id }) => meeting_id);
  for (const group of meetings.values()) group.sort((a, b) => a.match_no - b.match_no);
  return meetings;
}

const TIEBREAK_FROM = 10;

/** The sets as one side sees them. A match tie-break stands in brackets. */
export const satzTexte = (sets: readonly SetScore[] | null | undefined, heim: boolean): string[] =>
  (sets ?? []).map(({ home, guest }, i) => {
    const score = heim ? `${home}:${guest}` : `${guest}:${home}`;
    return i >= 2 && Math.max(home, guest) >= TIEBREAK_FROM ? `[${score}]` : score;
  });

/** How likely each number of won boards is, from none to all, when each board has its own chance. */
export function verteilungFalten(chances: readonly number[]): number[] {
  let spread = [1];
  for (const chance of chances) {
    spread = [...spread, 0].map((same, won) => same * (1 - chance) + (spread[won - 1] ?? 0) * chance);
  }
  return spread;
}

/** The place played most often; of equal ones the upper one. */
export function mostPlayed(places: readonly number[]): number | null {
  const counts = [...groupBy(places, (place) => place)].map(
    ([place, played]) => [place, played.length] as const,
  );
  return counts.sort(([a, n], [b, m]) => m - n || a - b)[0]?.[0] ?? null;
}
