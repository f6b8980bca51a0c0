/*
 * Collects one player's boards out of a set of meetings and sums them up as a season. meineSaison
 * groups the boards by meeting, lets appearanceOn turn a board into the player's own view, and
 * derives the two win-loss records, the walkover count and the usual singles place from that one
 * list. The records rest on gewonnen being true or false, so undecided boards and walkovers, which
 * carry null, stay out of them. bilanzText and quote turn such a record into text or a share.
 */
import type { BoardRow, MeetingId, MeetingRow, PlayerNr, WinLoss } from "../rows";
import { mostPlayed, nachBegegnung, spielart, withPositions } from "./boards";

export interface SeasonAppearance {
  meeting_id: MeetingId;
  wann: string | null;
  gegnerMannschaft: string | null;
  doppel: boolean;
  position: number;
  partner: string | null;
  gegner: string[];
  /** Null for an undecided board and for a walkover. */
  gewonnen: boolean | null;
  kampflos: boolean;
}

export interface MySeason {
  /** Newest first. */
  einsaetze: SeasonAppearance[];
  einzel: WinLoss;
  doppel: WinLoss;
  kampflos: number;
  stammPosition: number | null;
}

/**
 * Blank names stay in as "", so that an index here still matches the index in the side's id list.
 */
const trimmed = (names: readonly string[] | null): string[] =>
  (names ?? []).map((name) => name?.trim() ?? "");

/**
 * Takes the first filled name that is not at the player's own place: for ["B", "A"] and place 1
 * that is "B". With fewer than two filled names, as in singles, there is no partner.
 */
const partnerAmong = (names: readonly string[], ownPlace: number): string | null =>
  names.filter(Boolean).length > 1 ? (names.find((name, i) => name && i !== ownPlace) ?? null) : null;

function appearanceOn(board: BoardRow, player: PlayerNr, meeting: MeetingRow | undefined) {
  const heim = board.side1_ids?.includes(player) ?? false;
  if (!heim && !board.side2_ids?.includes(player)) return null;
  const sides = [trimmed(board.side1_names), trimmed(board.side2_names)] as const;
  const [own, other] = heim ? sides : ([sides[1], sides[0]] as const);
  const ids = heim ? board.side1_ids : board.side2_ids;
  // A walkover on either side makes gewonnen null even if a winner is recorded; it is counted in
  // kampflos instead.
  const kampflos = !!board.home_wo || !!board.guest_wo;
  return {
    meeting_id: board.meeting_id,
    wann: meeting?.scheduled ?? null,
    gegnerMannschaft: (heim ? meeting?.guest : meeting?.home) ?? null,
    doppel: spielart(board.game_type) === "double",
    partner: partnerAmong(own, ids?.indexOf(player) ?? -1),
    gegner: other.filter(Boolean),
    gewonnen: kampflos || board.winner_side === null ? null : board.winner_side === (heim ? 1 : 2),
    kampflos,
  };
}

const recordOf = (appearances: readonly SeasonAppearance[]): WinLoss => ({
  siege: appearances.filter(({ gewonnen }) => gewonnen === true).length,
  niederlagen: appearances.filter(({ gewonnen }) => gewonnen === false).length,
});

/** What one player did in the given meetings. */
export function meineSaison(
  player: PlayerNr | null,
  meetings: readonly MeetingRow[],
  boards: readonly BoardRow[],
): MySeason {
  const meetingOf = new Map(meetings.map((meeting) => [meeting.meeting_id, meeting]));
  const appearances: SeasonAppearance[] = [];
  for (const [meetingId, group] of player ? nachBegegnung(boards) : []) {
    // Places are worked out on the meeting's whole group, before the boards of others are dropped,
    // since an unlabelled board gets its place by counting.
    for (const { board, position } of withPositions(group)) {
      const appearance = appearanceOn(board, player ?? "", meetingOf.get(meetingId));
      if (appearance) appearances.push({ ...appearance, position });
    }
  }
  // A missing or unreadable date gives NaN, which becomes 0 and puts the appearance behind the
  // dated ones.
  const time = ({ wann }: SeasonAppearance) => Date.parse(wann ?? "") || 0;
  const singles = appearances.filter(({ doppel }) => !doppel);
  return {
    einsaetze: appearances.sort((a, b) => time(b) - time(a)),
    einzel: recordOf(singles),
    doppel: recordOf(appearances.filter(({ doppel }) => doppel)),
    kampflos: appearances.filter(({ kampflos }) => kampflos).length,
    stammPosition: mostPlayed(singles.map(({ position }) => position)),
  };
}

export const bilanzText = ({ siege, niederlagen }: WinLoss): string | null =>
  siege + niederlagen > 0 ? `${siege}:${niederlagen}` : null;

/**
 * Without a decided board the answer is null, not the NaN of 0 / 0. A record of 3:1 gives 0.75.
 */
export const quote = ({ siege, niederlagen }: WinLoss): number | null =>
  siege + niederlagen > 0 ? siege / (siege + niederlagen) : null;
