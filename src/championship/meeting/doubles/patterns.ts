/*
 * Learns from played meetings which pairs a team sends into its doubles when it is ahead, level or
 * behind after the singles, and uses that to guess whom to expect. doppelMuster groups the board
 * rows by meeting, gives each usable meeting one standing and its pairs, and counts the pairs
 * within each standing. musterFuer then picks the pattern of one standing, and gegnerAusMuster
 * fills the boards without a known pair from it. The order of the counted pairs matters, because
 * the guess falls back on the first one that is free.
 */
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { BoardRow, MeetingRow, PlayerNr, TeamId } from "../../league/rows";
import { mostPlayed, nachBegegnung, playersOf, spielart, withPositions } from "../../league/strength/boards";
import type { DoublesPair } from "./plans";

/** After the singles a team is ahead, level or behind. */
export const ZWISCHENSTAENDE = ["vorne", "gleich", "hinten"] as const;
export type InterimStanding = (typeof ZWISCHENSTAENDE)[number];

export function standKlasse(ours: number, theirs: number): InterimStanding {
  if (ours === theirs) return "gleich";
  return ours > theirs ? "vorne" : "hinten";
}

export interface PatternPair {
  ids: [PlayerNr, PlayerNr];
  namen: [string, string];
  anzahl: number;
  /** The board that the pair played most. */
  brett: number | null;
}

/** Whom a team sent into its doubles in one standing. */
export interface DoublesPattern {
  stand: InterimStanding;
  /** How many meetings that tells of. */
  runden: number;
  /** The most frequent first. */
  paare: PatternPair[];
}

export interface PatternSource {
  teamId: TeamId;
  meetings: readonly MeetingRow[];
  matches: readonly BoardRow[];
}

type PlayedPair = Pick<PatternPair, "ids" | "namen"> & { brett: number };

interface PlayedDoubles {
  stand: InterimStanding;
  pairs: PlayedPair[];
}

/**
 * Sorting by id gives the same two players the same key in countPairs, whichever of them was
 * entered first. Anything but two players with ids yields null, which the caller drops; a missing
 * name is replaced by the id.
 */
function pairOn(board: BoardRow, heim: boolean, brett: number): PlayedPair | null {
  const players = playersOf(board, heim).sort((a, b) => compareText(a.id, b.id));
  const [a, b] = players;
  if (players.length !== 2 || !a?.id || !b?.id) return null;
  return { ids: [a.id, b.id], namen: [a.name ?? a.id, b.name ?? b.id], brett };
}

/** Null until the singles have winners and the doubles have boards. */
function playedDoubles(boards: readonly BoardRow[], heim: boolean): PlayedDoubles | null {
  const isDoubles = (board: BoardRow) => spielart(board.game_type) === "double";
  // Singles without a winner are left out, so the standing covers decided boards alone: three won,
  // two lost and one open count as 3:2, "vorne".
  const singles = boards.filter((board) => !isDoubles(board) && board.winner_side !== null);
  const doubles = withPositions(boards).filter(({ board }) => isDoubles(board));
  if (singles.length === 0 || doubles.length === 0) return null;
  // Side 1 is the home team and side 2 the guests. Whatever is not won counts as lost, which holds
  // because undecided singles were removed above.
  const won = singles.filter(({ winner_side }) => winner_side === (heim ? 1 : 2)).length;
  return {
    stand: standKlasse(won, singles.length - won),
    pairs: doubles.flatMap(({ board, position }) => pairOn(board, heim, position) ?? []),
  };
}

const NO_BOARD = 99;

/**
 * The first row of a group lends its ids and names. Equal counts are ordered by board: of two
 * pairs with three doubles, the one mostly on board 1 precedes the one on board 2.
 */
const countPairs = (pairs: readonly PlayedPair[]): PatternPair[] =>
  [...groupBy(pairs, ({ ids }) => ids.join("|")).values()]
    .map((same) => ({ ...same[0]!, anzahl: same.length, brett: mostPlayed(same.map(({ brett }) => brett)) }))
    .sort(
      (a, b) =>
        b.anzahl - a.anzahl ||
        (a.brett ?? NO_BOARD) - (b.brett ?? NO_BOARD) ||
        a.namen[0].localeCompare(b.namen[0]),
    );

export function doppelMuster({ teamId, meetings, matches }: PatternSource): DoublesPattern[] {
  const meetingOf = new Map(meetings.map((meeting) => [meeting.meeting_id, meeting]));
  const played = [...nachBegegnung(matches)].flatMap(([id, boards]) => {
    const meeting = meetingOf.get(id);
    // Boards of a meeting that is not in the list, or in which the team did not play, contribute
    // nothing.
    if (!meeting || ![meeting.team_home_id, meeting.team_guest_id].includes(teamId)) return [];
    return playedDoubles(boards, meeting.team_home_id === teamId) ?? [];
  });
  return ZWISCHENSTAENDE.flatMap((stand) => {
    const rounds = played.filter((doubles) => doubles.stand === stand);
    // A standing that never occurred gets no entry, so the result may be empty and musterFuer then
    // returns null.
    if (rounds.length === 0) return [];
    return { stand, runden: rounds.length, paare: countPairs(rounds.flatMap(({ pairs }) => pairs)) };
  });
}

export const musterFuer = (
  patterns: readonly DoublesPattern[],
  standing: InterimStanding,
): DoublesPattern | null => patterns.find((pattern) => pattern.stand === standing) ?? null;

/** A pair that plays often, perhaps always on the same board. */
type UsualPair = Pick<PatternPair, "ids" | "namen"> & Partial<Pick<PatternPair, "brett">>;

/** Whom to expect on each board: the pairs that are known, and the usual ones of the players who are left. */
export function gegnerAusMuster(
  echte: readonly (DoublesPair | null)[],
  pattern: { paare: readonly UsualPair[] } | null,
  machePaar: (ids: PatternPair["ids"], namen: PatternPair["namen"]) => DoublesPair | null,
  count: number,
): (DoublesPair | null)[] {
  // Players of known pairs are blocked from the start, also those on later boards, so a guess for
  // board 1 cannot use somebody known to play on board 3.
  const taken = new Set(echte.flatMap((pair) => pair?.spieler.map(({ playerId }) => playerId) ?? []));
  return Array.from({ length: count }, (_, i) => {
    const known = echte[i];
    if (known) return known;
    const free = (pattern?.paare ?? []).filter(({ ids }) => !ids.some((id) => taken.has(id)));
    // Boards count from 1 and i from 0. A pair without a usual board can still come in through the
    // fallback.
    const expected = free.find(({ brett }) => brett === i + 1) ?? free[0];
    if (!expected) return null;
    // Both are blocked before the pair is built, so they stay blocked even if machePaar returns
    // null.
    for (const id of expected.ids) taken.add(id);
    return machePaar(expected.ids, expected.namen);
  });
}
