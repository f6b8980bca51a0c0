/*
 * Works out from a team's list, meetings and boards who played how often, at which place and with
 * whom. kaderAnalyse runs the steps: boardsPlayed first turns the rows into boards seen from the
 * team's side, playersIn builds the squad from them, and pairsIn and lineupsIn then look names and
 * ratings up in that squad. Those two rely on the squad having been built from the very boards
 * they are given. Players who appear on a board without being listed are kept, with a blank list
 * row behind them.
 */
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { personName } from "@/federation/person-name";
import { mannschaftsStaerke } from "@/federation/rating/win-chance";
import { ausSicht } from "../meeting-view";
import type { BoardRow, ListRow, MeetingId, MeetingRow, PlayerNr, TeamId, WinLoss } from "../rows";
import {
  type BoardPlayer,
  einzelPosition,
  mostPlayed,
  nachBegegnung,
  playersOf,
  spielart,
  withPositions,
} from "./boards";

/** A team's season as the federation has it. */
export interface TeamSeason {
  /**
   * Decides which side of a meeting is the own one; meetings without this team are skipped.
   */
  teamId: TeamId;
  /** Left out: the group with the most meetings. */
  groupId?: string | null;
  liste: readonly ListRow[];
  meetings: readonly MeetingRow[];
  matches: readonly BoardRow[];
}

/** A player of a team, with what they did for it in the season. */
export interface SquadPlayer {
  playerId: PlayerNr;
  name: string;
  listenplatz: number | null;
  itn: number | null;
  /**
   * The sum of einzel and doppel, with undecided boards included, so it can exceed siege plus
   * niederlagen.
   */
  einsaetze: number;
  einzel: number;
  doppel: number;
  /** Boards in meetings of the team's group. */
  inGruppe: number;
  /**
   * Taken from singles alone, so it is null for someone who has played nothing but doubles.
   */
  haeufigstePosition: number | null;
  siege: number;
  niederlagen: number;
}

export interface FrequentPair {
  /**
   * In sorted order, not in the order on the board; namen follows the same order.
   */
  ids: [PlayerNr, PlayerNr];
  namen: [string, string];
  anzahl: number;
  /**
   * Comes from the two players' itn values, which are null for players who are not on the list.
   */
  itnMittel: number | null;
}

export interface LineupEntry {
  position: number;
  playerId: PlayerNr;
  name: string;
  /** The board's label names the place; otherwise it was counted. */
  belegt: boolean;
}

/** Who played which single in one meeting. */
export interface MeetingLineup {
  meetingId: MeetingId;
  wann: string | null;
  runde: number | null;
  gegner: string | null;
  inGruppe: boolean;
  plaetze: LineupEntry[];
}

export interface SquadAnalysis {
  /** Who has played, the most used first. */
  kader: SquadPlayer[];
  doppelPaare: FrequentPair[];
  /** How many stand on the list, and how many of them have not played. */
  gemeldet: number;
  nieEingesetzt: number;
  /** Meetings of the group that have boards. */
  runden: number;
  /**
   * Counts a double once, and includes boards outside the group, unlike runden.
   */
  bilanz: WinLoss;
  jeRunde: MeetingLineup[];
}

/**
 * A squad player with nothing played yet. playersIn overwrites the zeros with real counts; without
 * a name on the row the id serves as the name.
 */
export const ausListenSpieler = (row: ListRow): SquadPlayer => ({
  playerId: row.player_id,
  name: personName(row) ?? row.player_id,
  listenplatz: row.rank,
  itn: row.fed_rank,
  einsaetze: 0,
  einzel: 0,
  doppel: 0,
  inGruppe: 0,
  haeufigstePosition: null,
  siege: 0,
  niederlagen: 0,
});

/**
 * Puts players without a list place behind those with one. Two of them differ by 0, so the name
 * decides.
 */
const LAST = Number.MAX_SAFE_INTEGER;

/** The most used first, then by the list. */
export const vergleicheKader = (a: SquadPlayer, b: SquadPlayer): number =>
  b.einsaetze - a.einsaetze ||
  (a.listenplatz ?? LAST) - (b.listenplatz ?? LAST) ||
  compareText(a.name, b.name);

/**
 * Meetings without a group are left out. On a tie the group met first stays, because a later one
 * must have strictly more meetings: with sizes 3 and 3 the first wins. If no meeting has a group,
 * the result is null.
 */
function haeufigsteGruppe(meetings: readonly MeetingRow[]): string | null {
  const groups = groupBy(
    meetings.filter(({ group_id }) => group_id),
    ({ group_id }) => group_id,
  );
  const most = [...groups].reduce((top, one) => (one[1].length > top[1].length ? one : top), [null, []] as [
    string | null,
    MeetingRow[],
  ]);
  return most[0];
}

/** A board as one team played it. */
interface PlayedBoard {
  meeting: MeetingRow;
  gegner: string | null;
  inGruppe: boolean;
  /**
   * The players on the team's side; it may be empty, and kaderAnalyse then drops the board from
   * all but the count of rounds.
   */
  own: BoardPlayer[];
  isDoubles: boolean;
  position: number;
  belegt: boolean;
  /**
   * Null while no winner is recorded; recordOf then counts neither a win nor a loss.
   */
  won: boolean | null;
}

/**
 * Joins boards to their meetings and turns side 1 and 2 into own and other. A winner side of 2 is
 * a win when the team is the guest, a loss at home.
 */
function boardsPlayed({ teamId, groupId, meetings, matches }: TeamSeason): PlayedBoard[] {
  const group = groupId ?? haeufigsteGruppe(meetings);
  const meetingOf = new Map(meetings.map((meeting) => [meeting.meeting_id, meeting]));
  return [...nachBegegnung(matches)].flatMap(([meetingId, boards]) => {
    const meeting = meetingOf.get(meetingId);
    // Boards whose meeting was not handed in, or was played by two other teams, are dropped here,
    // so later steps need no check for them.
    if (!meeting || ![meeting.team_home_id, meeting.team_guest_id].includes(teamId)) return [];
    const { heim, gegner } = ausSicht(meeting, teamId);
    const inGruppe = !!group && meeting.group_id === group;
    return withPositions(boards).map(({ board, position }) => ({
      ...{ meeting, gegner, inGruppe, position },
      own: playersOf(board, heim),
      isDoubles: spielart(board.game_type) === "double",
      belegt: einzelPosition(board.match_name) !== null,
      won: board.winner_side === null ? null : board.winner_side === (heim ? 1 : 2),
    }));
  });
}

const recordOf = (boards: readonly PlayedBoard[]): WinLoss => ({
  siege: boards.filter(({ won }) => won === true).length,
  niederlagen: boards.filter(({ won }) => won === false).length,
});

/**
 * A double yields one entry for each own player, so it adds to the counts of both partners.
 * Grouping by id starts from the boards, which is why listed players who never played do not
 * appear.
 */
function playersIn(boards: readonly PlayedBoard[], { teamId, liste }: TeamSeason): SquadPlayer[] {
  const listed = new Map(liste.map((row) => [row.player_id, row]));
  const appearances = groupBy(
    boards.flatMap((board) => board.own.map((player) => ({ player, board }))),
    ({ player }) => player.id,
  );
  return [...appearances].map(([id, own]) => {
    const row = listed.get(id);
    const played = own.map(({ board }) => board);
    const singles = played.filter(({ isDoubles }) => !isDoubles);
    // An unlisted player gets NOT_LISTED with their id filled in. The name is then taken from the
    // list, else from their first board, else the id; the counts come last so that they replace
    // the zeros.
    return {
      ...ausListenSpieler(row ?? { ...NOT_LISTED, player_id: id, team_id: teamId }),
      name: (row && personName(row)) || own[0]!.player.name || id,
      einsaetze: played.length,
      einzel: singles.length,
      doppel: played.length - singles.length,
      inGruppe: played.filter(({ inGruppe }) => inGruppe).length,
      haeufigstePosition: mostPlayed(singles.map(({ position }) => position)),
      ...recordOf(played),
    };
  });
}

/** Who played together, the most frequent pair first. */
function pairsIn(boards: readonly PlayedBoard[], squad: ReadonlyMap<PlayerNr, SquadPlayer>): FrequentPair[] {
  // Sorting the ids makes "B, A" and "A, B" share the key "A|B". Doubles with other than two known
  // own players cannot form a pair and are left out.
  const doubles = boards.flatMap(({ isDoubles, own }) =>
    isDoubles && own.length === 2 ? [own.map(({ id }) => id).sort(compareText)] : [],
  );
  return [...groupBy(doubles, (ids) => ids.join("|")).values()]
    .map((together): FrequentPair => {
      // The lookup cannot miss as long as the squad comes from the same boards: whoever stands on
      // one of them is in it.
      const [a, b] = together[0]!.map((id) => squad.get(id)!) as [SquadPlayer, SquadPlayer];
      return {
        ids: [a.playerId, b.playerId],
        namen: [a.name, b.name],
        anzahl: together.length,
        itnMittel: mannschaftsStaerke(a.itn, b.itn),
      };
    })
    .sort((a, b) => b.anzahl - a.anzahl || compareText(a.namen[0], b.namen[0]));
}

/** The singles lineup of each meeting, in the order of their dates. */
function lineupsIn(
  boards: readonly PlayedBoard[],
  squad: ReadonlyMap<PlayerNr, SquadPlayer>,
): MeetingLineup[] {
  const singles = boards.filter(({ isDoubles }) => !isDoubles);
  // The meeting row itself is the key. That works because boardsPlayed hands the same object to
  // all boards of a meeting; copying the row per board would split the lineup.
  return [...groupBy(singles, ({ meeting }) => meeting)]
    .map(
      ([meeting, played]): MeetingLineup => ({
        meetingId: meeting.meeting_id,
        wann: meeting.scheduled,
        runde: meeting.round_no,
        gegner: played[0]!.gegner,
        inGruppe: played[0]!.inGruppe,
        plaetze: played
          .flatMap(({ own, position, belegt }) =>
            own.map(({ id }) => ({ position, playerId: id, name: squad.get(id)!.name, belegt })),
          )
          .sort((a, b) => a.position - b.position),
      }),
    )
    .sort(
      (a, b) =>
        compareText(a.wann ?? "", b.wann ?? "") ||
        (a.runde ?? 0) - (b.runde ?? 0) ||
        compareText(a.meetingId, b.meetingId),
    );
}

/** Who played how often, where and with whom. */
export function kaderAnalyse(season: TeamSeason): SquadAnalysis {
  // Boards without a known own player stay in this list for the count of rounds, as the meeting
  // did have boards. The squad, the records and the lineups use the filtered one.
  const all = boardsPlayed(season);
  const boards = all.filter(({ own }) => own.length > 0);
  const kader = playersIn(boards, season).sort(vergleicheKader);
  // Must come after playersIn and before the lookups in pairsIn and lineupsIn; nieEingesetzt also
  // reads it, to count listed ids that are not in it.
  const squad = new Map(kader.map((player) => [player.playerId, player]));
  return {
    kader,
    doppelPaare: pairsIn(boards, squad),
    gemeldet: season.liste.length,
    nieEingesetzt: season.liste.filter(({ player_id }) => !squad.has(player_id)).length,
    runden: new Set(all.flatMap(({ inGruppe, meeting }) => (inGruppe ? meeting.meeting_id : []))).size,
    bilanz: recordOf(boards),
    jeRunde: lineupsIn(boards, squad),
  };
}

/**
 * Stands below its use in playersIn, which is fine because it is read when that function is
 * called, after the module has loaded. The id and the team are added there.
 */
const NOT_LISTED = {
  rank: null,
  firstname: null,
  lastname: null,
  fed_rank: null,
  single_win: null,
  single_lost: null,
  double_win: null,
  double_lost: null,
};
