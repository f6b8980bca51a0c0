/*
 * Turns the federation's meetings and boards into lines per board, a total score, and points for
 * the table. For the lines and the score, `heim` decides which side counts as the own one. The
 * points start from a score that is already seen from one side, and depend on the federation and
 * the number of boards.
 */
import { katalogGeprueft } from "../competition";
import type { BoardRow, MeetingRow, PlayerNr, Score } from "../rows";
import { satzTexte, spielart, withPositions } from "./boards";

/** One board as one side sees it. */
export interface BoardLine {
  matchNo: number;
  doppel: boolean;
  /**
   * The place among the singles or among the doubles, so both kinds can have a 1.
   */
  position: number;
  eigene: string[];
  fremde: string[];
  /**
   * In step with `eigene`; null where a name has no id.
   */
  eigeneIds: (PlayerNr | null)[];
  fremdeIds: (PlayerNr | null)[];
  saetze: string[];
  /** Null while undecided. */
  gewonnen: boolean | null;
  eigeneWo: boolean;
  fremdeWo: boolean;
  eigeneStrafe: boolean;
  fremdeStrafe: boolean;
}

interface BoardSide {
  names: string[];
  ids: (PlayerNr | null)[];
  isWalkover: boolean;
  isPenalized: boolean;
}

function sidesOf(board: BoardRow): [BoardSide, BoardSide] {
  const side = (
    names: readonly string[] | null,
    ids: readonly PlayerNr[] | null,
    isWalkover: boolean | null,
    isPenalized: boolean | null,
  ): BoardSide => {
    // Name and id are joined by index before blank names are dropped. Filtering the names alone
    // would shift them against the ids.
    const players = (names ?? []).flatMap((name, i) =>
      name?.trim() ? [{ name: name.trim(), id: ids?.[i] || null }] : [],
    );
    return {
      names: players.map(({ name }) => name),
      ids: players.map(({ id }) => id),
      isWalkover: !!isWalkover,
      isPenalized: !!isPenalized,
    };
  };
  return [
    side(board.side1_names, board.side1_ids, board.home_wo, board.home_penalty),
    side(board.side2_names, board.side2_ids, board.guest_wo, board.guest_penalty),
  ];
}

/** A meeting's boards in their order. */
export const brettZeilen = (boards: readonly BoardRow[], heim: boolean): BoardLine[] =>
  withPositions([...boards].sort((a, b) => a.match_no - b.match_no)).map(({ board, position }) => {
    const [home, guest] = sidesOf(board);
    const [own, other] = heim ? [home, guest] : [guest, home];
    return {
      matchNo: board.match_no,
      doppel: spielart(board.game_type) === "double",
      position,
      eigene: own.names,
      fremde: other.names,
      eigeneIds: own.ids,
      fremdeIds: other.ids,
      saetze: satzTexte(board.sets, heim),
      gewonnen: board.winner_side === null ? null : board.winner_side === (heim ? 1 : 2),
      eigeneWo: own.isWalkover,
      fremdeWo: other.isWalkover,
      eigeneStrafe: own.isPenalized,
      fremdeStrafe: other.isPenalized,
    };
  });

export interface MeetingTally {
  matches: Score | null;
  saetze: Score | null;
}

/** The score of a meeting: the federation's, else what its boards add up to; null before the first is decided. */
export function begegnungsStand(
  meeting: Pick<MeetingRow, "matches_home" | "matches_guest" | "sets_home" | "sets_guest">,
  boards: readonly BoardRow[],
  heim: boolean,
): MeetingTally {
  const seen = (home: number, guest: number): Score =>
    heim ? { eigene: home, fremde: guest } : { eigene: guest, fremde: home };
  // One missing number voids the pair, but an official 0:0 is kept.
  const official = (home: number | null, guest: number | null) =>
    home === null || guest === null ? null : seen(home, guest);
  // Without a win on either side this gives null and not 0:0. An entry of null, for an open board
  // or a level set, counts for neither side.
  const counted = (winners: readonly (1 | 2 | null)[]) => {
    const [home, guest] = [1, 2].map((side) => winners.filter((winner) => winner === side).length);
    return home || guest ? seen(home ?? 0, guest ?? 0) : null;
  };
  // Sets of undecided boards are in here too, so the sets may have a score while the boards have
  // none.
  const sets = boards.flatMap((board) => board.sets ?? []);
  return {
    matches:
      official(meeting.matches_home, meeting.matches_guest) ??
      counted(boards.map(({ winner_side }) => winner_side)),
    saetze:
      official(meeting.sets_home, meeting.sets_guest) ??
      counted(sets.map(({ home, guest }) => (home === guest ? null : home > guest ? 1 : 2))),
  };
}

/** By the number of boards and the winner's boards: the winner's points and the loser's. */
const POINTS: Readonly<Record<number, Readonly<Record<number, readonly [number, number]>>>> = {
  9: { 9: [3, 0], 8: [3, 0], 7: [2, 0], 6: [2, 1], 5: [2, 1] },
  7: { 7: [3, 0], 6: [3, 0], 5: [2, 0], 4: [2, 1] },
  6: { 6: [3, 0], 5: [2, 0], 4: [2, 1], 3: [1, 1] },
  5: { 5: [3, 0], 4: [2, 0], 3: [2, 1] },
  4: { 4: [3, 0], 3: [2, 0], 2: [1, 1] },
  3: { 3: [3, 0], 2: [2, 1] },
};

/** The points for the table that a result brings, where the federation's rule is known. */
export function tirolerPunkte(
  fed: string | null | undefined,
  ours: number | null | undefined,
  theirs: number | null | undefined,
  boards?: number | null,
): Score | null {
  if (!katalogGeprueft(fed) || ours == null || theirs == null) return null;
  // The sum picks the row and the higher score the entry in it: 4:5 makes 9 boards and 5 wins,
  // hence 2 points and 1.
  const played = ours + theirs;
  // A result that does not add up to the given number of boards brings no points.
  if (boards != null && boards !== played) return null;
  // A sum without a row, such as 8, falls back to the empty array and ends as null below.
  const [winner, loser] = POINTS[played]?.[Math.max(ours, theirs)] ?? [];
  if (winner === undefined || loser === undefined) return null;
  // The draws in the table give both sides the same points, so it does not matter that a tie takes
  // the first branch.
  return ours >= theirs ? { eigene: winner, fremde: loser } : { eigene: loser, fremde: winner };
}
