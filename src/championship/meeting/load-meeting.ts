/*
 * Puts together what the page of a meeting shows, by merging the federation's boards with those
 * entered on court and turning them to one team's side. loadMeeting reads in two rounds, because
 * the teams of the second follow from the meeting and the user's teams in the first. Both teams'
 * lists and the lineups are loaded only where they are needed: for a meeting without a result, or
 * to name the players of a board that the federation does not have. loadMovements is called
 * separately, with the finished boards.
 */
import { bewegungenAusZeilen, type ItnMovement, itnBewegungenListe } from "@/federation/oetv/itn-movements";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { personName } from "@/federation/person-name";
import { mmFormat } from "../league/competition";
import { ergebnisDa, gespielt, ownSideOf } from "../league/meeting-view";
import { begegnung, matchesDerBegegnung } from "../league/meetings";
import type {
  BoardRow,
  ListRow,
  MeetingFormat,
  MeetingId,
  MeetingRow,
  PlayerNr,
  TeamId,
} from "../league/rows";
import { standIns } from "../league/stand-ins";
import { loadTeamSeason } from "../league/strength/load-team-season";
import { begegnungsChance, type MeetingChance } from "../league/strength/meeting-chance";
import { type BoardLine, brettZeilen } from "../league/strength/meeting-score";
import { mannschaft, meineMannschaften, type TeamRow } from "../league/teams";
import { kapitaene } from "../team/captains";
import { aufstellung, boardIn } from "./lineup/lineups";
import { aufgebotLaden, type LineupContext } from "./lineup-context";
import {
  ausMatchNummer,
  type BoardFacts,
  hatLive,
  type LiveBoard,
  liveStand,
  verschmelze,
} from "./live/live-scores";
import { begunBoards } from "./live/unsent-sets";

/** A meeting as one of its teams sees it. */
export interface MeetingPageData {
  meeting: MeetingRow;
  /**
   * True when the team whose side is shown plays at home. It also decides which side of a board
   * counts as its own.
   */
  heim: boolean;
  eigenesTeam: TeamRow | null;
  fremdesTeam: TeamRow | null;
  format: MeetingFormat | null;
  /** The federation's boards. */
  matches: BoardRow[];
  /** Those, and what was entered on court. */
  brett: BoardLine[];
  hatLiveStand: boolean;
  /** It should have begun by now. */
  hasBegun: boolean;
  /** What only concerns a meeting without a result. */
  offen: OpenMeeting | null;
}

export interface OpenMeeting {
  /**
   * Null, like the chance, when one of the two teams is not known.
   */
  listen: { eigene: ListRow[]; fremde: ListRow[] } | null;
  chance: MeetingChance | null;
  aufgebot: LineupContext | null;
  /** Who the user is in the team could not be read, so some of what concerns them may be missing. */
  isIncomplete: boolean;
}

const nothing = () => [];
const NOTHING_KNOWN: OpenMeeting = { listen: null, chance: null, aufgebot: null, isIncomplete: false };

/** Null when there is no such meeting. */
export async function loadMeeting(
  meetingId: MeetingId,
  team: TeamId | null,
): Promise<MeetingPageData | null> {
  // One reading serves both the boards and begunBoards. The latter notes the unsent sets when it
  // is called, before the answer is there, so sets that are stored in between are not lost.
  const reading = liveStand(meetingId);
  // If one of the first four fails, the page fails. The last two only leave gaps, and each marks
  // its failure: null for the teams, undefined for the player, where null means that the user has
  // no link.
  const [meeting, matches, live, begun, known, player] = await Promise.all([
    begegnung(meetingId),
    matchesDerBegegnung(meetingId),
    reading,
    begunBoards(meetingId, reading),
    meineMannschaften().catch(() => null),
    getMyOetvLink().then(
      (link) => link?.nu_intern_nr ?? null,
      () => undefined,
    ),
  ]);
  if (!meeting) return null;

  const mine = known ?? [];
  const { heim, teamId, gegnerId } = ownSideOf(meeting, team, mine);
  // One official board or a result closes the meeting, even if further boards are only known from
  // the court.
  const isOpen = matches.length === 0 && !ergebnisDa(meeting);
  const isOfficial = ({ match_no }: LiveBoard) => matches.some((board) => board.match_no === match_no);
  // With official boards 1 to 6 and a live board 7, the sides are loaded although the meeting is
  // closed, as board 7 needs names. Without live boards a closed meeting skips this.
  const [eigenesTeam, fremdesTeam, sides] = await Promise.all([
    teamId ? mannschaft(teamId) : null,
    gegnerId ? mannschaft(gegnerId) : null,
    (isOpen || !live.every(isOfficial)) && teamId && gegnerId ? loadSides(meetingId, teamId, gegnerId) : null,
  ]);
  const format = mmFormat(eigenesTeam?.fed, eigenesTeam?.name, eigenesTeam?.season_name);
  const boards = verschmelze(matches, live, (no) => sides && boardFacts(meeting, sides, format, no));
  const page = {
    meeting,
    heim,
    eigenesTeam,
    fremdesTeam,
    format,
    matches,
    brett: withLivePlaces(brettZeilen(boards, heim), matches, format),
    hatLiveStand: hatLive(boards),
    hasBegun: gespielt(meeting),
  };
  if (!isOpen) return { ...page, offen: null };
  // An open meeting lacks its sides only when a team's id is missing. The check of `teamId` adds
  // nothing at run time, but narrows its type for the call below.
  if (!sides || !teamId) return { ...page, offen: NOTHING_KNOWN };

  const { own, other, captains, lineups } = sides;
  // A failure becomes undefined, since null is a proper answer: the user has no lineup here.
  // `player` is passed as null also when it could not be read, so that difference is told by
  // `isIncomplete` alone.
  const aufgebot = await aufgebotLaden({
    meeting,
    team: eigenesTeam,
    teamId,
    liste: own.liste,
    player: player ?? null,
    mine,
    captains,
    lineups,
    begun,
  }).catch(() => undefined);
  return {
    ...page,
    offen: {
      listen: { eigene: own.liste, fremde: other.liste },
      chance: begegnungsChance(
        { ...own, groupId: eigenesTeam?.group_id },
        { ...other, groupId: fremdesTeam?.group_id },
        format,
      ),
      aufgebot: aufgebot ?? null,
      isIncomplete: !known || player === undefined || aufgebot === undefined,
    },
  };
}

type Sides = Awaited<ReturnType<typeof loadSides>>;

/**
 * Captains that cannot be read count as none, and lineups become null, which stays distinct from
 * an empty lineup. A failure of either team's season is passed on and fails the page.
 */
async function loadSides(meetingId: MeetingId, teamId: TeamId, gegnerId: TeamId) {
  const [own, other, captains, lineups] = await Promise.all([
    loadTeamSeason(teamId),
    loadTeamSeason(gegnerId),
    kapitaene(teamId).catch(nothing),
    aufstellung(meetingId).catch(() => null),
  ]);
  const listed = [...own.liste, ...other.liste];
  const linedUp = lineups?.map(({ player_id }) => player_id) ?? [];
  // Has to wait for the lists and lineups: standIns gets both, so that players who are lined up
  // without being on either list have a name too.
  const players = [...listed, ...(await standIns(null, listed, linedUp, []))];
  const names = new Map(players.map((row) => [row.player_id, personName(row)]));
  return { own, other, captains, lineups, names };
}

/** Who plays on a board that was only entered on court, as far as the lineups tell. */
function boardFacts(
  { team_home_id, team_guest_id }: MeetingRow,
  { lineups, names }: Sides,
  format: MeetingFormat | null,
  matchNo: number,
): BoardFacts | null {
  if (!format) return null;
  // The number of singles is where the doubles begin: with six singles, board 8 is the second
  // double. Without a format this cannot be told, hence the return above.
  const { doppel, position } = ausMatchNummer(format.einzel, matchNo);
  const playersOf = (team: TeamId | null): PlayerNr[] =>
    (lineups ?? [])
      .filter((place) => place.team_id === team && boardIn(place, doppel) === position)
      .map(({ player_id }) => player_id);
  // A player without a known name is shown by the id, so names and ids keep the same length and
  // order.
  const namesOf = (ids: readonly PlayerNr[]) => ids.map((id) => names.get(id) ?? id);
  const [home, guest] = [playersOf(team_home_id), playersOf(team_guest_id)];
  // Sides are home and guest here, as in the federation's rows. brettZeilen turns them to the
  // team's own side later.
  return {
    game_type: doppel ? "double" : "single",
    side1_ids: home,
    side1_names: namesOf(home),
    side2_ids: guest,
    side2_names: namesOf(guest),
  };
}

/** Boards are entered in any order, so their numbers tell the place; the federation's are counted. */
const withLivePlaces = (
  lines: readonly BoardLine[],
  official: readonly BoardRow[],
  format: MeetingFormat | null,
): BoardLine[] => {
  // Lines with an official number keep their counted place. So do all lines when there is no
  // format to work the place out from.
  const known = new Set(official.map(({ match_no }) => match_no));
  return lines.map((line) =>
    format && !known.has(line.matchNo) ? { ...line, ...ausMatchNummer(format.einzel, line.matchNo) } : line,
  );
};

export type BoardMovements = ReadonlyMap<number, ReadonlyMap<PlayerNr, ItnMovement>>;

/** How each board has moved its players' ITN, by the board's number. */
export async function loadMovements(
  { scheduled }: MeetingRow,
  boards: readonly BoardLine[],
): Promise<BoardMovements> {
  // The day is the first ten characters of the time. Without a time nothing is asked for.
  const day = scheduled?.slice(0, 10);
  if (!day) return new Map();
  // One call covers all boards. Their rows arrive together under the one day, and are then picked
  // out for each board by its players.
  const rows = await itnBewegungenListe(
    boards.map(({ eigeneIds, fremdeIds }) => ({ tag: day, meine: eigeneIds, gegner: fremdeIds })),
  );
  const ofDay = rows.get(day) ?? [];
  // Boards that moved nobody are left out, so looking one up gives undefined and not an empty map.
  return new Map(
    boards
      .map(
        ({ matchNo, eigeneIds, fremdeIds }) =>
          [matchNo, bewegungenAusZeilen(ofDay, eigeneIds, fremdeIds)] as const,
      )
      .filter(([, movements]) => movements.size > 0),
  );
}
