import { eigeneKontoId } from "@/backend/account";
import { inTurn } from "@/common/in-turn";
import { keep, lastKnown, orLastKnown, type Read } from "@/loading/last-known";
import { mmFormat } from "../../league/competition";
import { begegnung, matchesDerBegegnung } from "../../league/meetings";
import { playerNames } from "../../league/player-names";
import type { BoardRow, MeetingFormat, MeetingId, PlayerNr, TeamId } from "../../league/rows";
import { mannschaft } from "../../league/teams";
import { aufstellung, type LineupPlace } from "../lineup/lineups";
import { type LiveBoard, liveBoards } from "./live-scores";
import { winnerOf } from "./set-fields";
import type { TypedSets } from "./unsent-sets";

export interface LiveMeeting {
  /** The home team's name first. */
  teams: string[];
  /** Whether the user looks at it from the home side. */
  heim: boolean;
  /** Null for a competition whose format is not known. */
  format: MeetingFormat | null;
  /** The own team's; empty when it cannot be read. */
  lineup: NamedPlace[];
}

export interface NamedPlace extends LineupPlace {
  name: string;
}

async function namedLineup(meetingId: MeetingId, teamId: TeamId): Promise<NamedPlace[]> {
  const places = (await aufstellung(meetingId)).filter(({ team_id }) => team_id === teamId);
  const names = await playerNames(places.map(({ player_id }): PlayerNr => player_id));
  return places.map((place) => ({ ...place, name: names.get(place.player_id) ?? place.player_id }));
}

/** Whoever has opened it today can go on typing without a connection. */
export const liveMeetingAtHand = (
  meetingId: MeetingId,
  team: TeamId | null,
  read: Read,
): Promise<LiveMeeting> => read(["mm.live", meetingId, team], () => loadLiveMeeting(meetingId, team));

async function loadLiveMeeting(meetingId: MeetingId, team: TeamId | null): Promise<LiveMeeting> {
  const meeting = await begegnung(meetingId);
  if (!meeting) throw new Error("no such meeting");
  const teamId = team ?? meeting.team_home_id;
  const [own, lineup] = await Promise.all([
    teamId && mannschaft(teamId),
    teamId ? namedLineup(meetingId, teamId).catch(() => []) : [],
  ]);
  return {
    teams: [meeting.home, meeting.guest].flatMap((name) => name || []),
    heim: !!own && own.team_id === meeting.team_home_id,
    format: own ? mmFormat(own.fed, own.name, own.season_name) : null,
    lineup,
  };
}

export interface MeetingBoards {
  official: BoardRow[];
  live: LiveBoard[];
  /** As the device remembers them, because they can't be read now. */
  isOld?: boolean;
}

const KEPT = "mm.liveBoards";
const boardsKey = (meetingId: MeetingId) => [KEPT, meetingId];

/**
 * Fails when either cannot be read and the device remembers none: empty fields would invite to type over what others
 * have entered.
 */
export async function loadMeetingBoards(meetingId: MeetingId): Promise<MeetingBoards> {
  let isOld = true;
  // Sets that were stored a moment ago may be on their way into what the device remembers.
  await inTurn(KEPT, async () => {});
  const boards = await orLastKnown(boardsKey(meetingId), async () => {
    const [official, live] = await Promise.all([matchesDerBegegnung(meetingId), liveBoards(meetingId)]);
    isOld = false;
    return { official, live };
  });
  return { ...boards, isOld };
}

export function withSets(boards: MeetingBoards, { meetingId, matchNo, sets, at }: TypedSets): MeetingBoards {
  const others = boards.live.filter(({ match_no }) => match_no !== matchNo);
  if (sets.length === 0) return { ...boards, live: others };
  const board = {
    meeting_id: meetingId,
    match_no: matchNo,
    sets: [...sets],
    winner_side: winnerOf(sets),
    erfasst_am: new Date(at).toISOString(),
  };
  return { ...boards, live: [...others, board] };
}

/** Has the device remember sets that were stored, which would be gone from the screen while they can't be read again. */
export function keepSets(typed: TypedSets): Promise<void> {
  const key = boardsKey(typed.meetingId);
  return inTurn(KEPT, async () => {
    const known = await lastKnown<MeetingBoards>(key);
    if (known) await keep(await eigeneKontoId(), key, withSets(known.found, typed));
  });
}
