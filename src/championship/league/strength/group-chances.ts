/*
 * Rates how a team would fare against the others of its group. The group's meetings are loaded
 * first, because the ids for the boards and the squad lists come from them. The loaded data is
 * then cut into one season per team, and the own season is compared with that of each opponent.
 */
import { groupBy } from "@/common/group-by";
import { mmFormat } from "../competition";
import { ergebnisDa } from "../meeting-view";
import { begegnungenDerGruppe, matchesDerBegegnungen } from "../meetings";
import type { BoardRow, ListRow, MeetingId, MeetingRow, TeamId } from "../rows";
import { listenMehrerer, type TeamRow } from "../teams";
import { begegnungsChance, type MeetingChance } from "./meeting-chance";
import type { TeamSeason } from "./squad-analysis";

/** What the federation has of one group. */
export interface GroupData {
  meetings: MeetingRow[];
  matches: BoardRow[];
  listen: Map<TeamId, ListRow[]>;
  namen: Map<TeamId, string>;
}

/**
 * An id that is null or empty is dropped, so a meeting with an open side gives one team or none.
 */
const teamsOf = ({ team_home_id, team_guest_id }: MeetingRow): TeamId[] =>
  [team_home_id, team_guest_id].flatMap((id) => id || []);

/** Without boards or lists the chances rest on less. */
export async function gruppenDaten(groupId: string): Promise<GroupData> {
  const meetings = await begegnungenDerGruppe(groupId);
  const nothing = () => [];
  // A failed load of boards or lists becomes an empty array here, while a failure of the meetings
  // above still rejects the whole call.
  const [matches, lists] = await Promise.all([
    matchesDerBegegnungen(meetings.map(({ meeting_id }) => meeting_id)).catch(nothing),
    listenMehrerer([...new Set(meetings.flatMap(teamsOf))]).catch(nothing),
  ]);
  // When a team is named differently in two meetings, the later one wins in the map.
  const names = meetings.flatMap(({ team_home_id, team_guest_id, home, guest }) => [
    [team_home_id, home] as const,
    [team_guest_id, guest] as const,
  ]);
  return {
    meetings,
    matches,
    listen: groupBy<ListRow, TeamId>(lists, ({ team_id }) => team_id),
    namen: new Map(names.flatMap(([id, name]) => (id && name ? [[id, name] as const] : []))),
  };
}

export interface GroupChances {
  /** Against each other team of the group. */
  jeTeam: Map<TeamId, number | null>;
  /** In each meeting still to come. */
  jeBegegnung: Map<MeetingId, number | null>;
  /**
   * The whole forecast behind each number in `jeTeam`, under the same keys.
   */
  voll: Map<TeamId, MeetingChance | null>;
}

/** What is known of each team in its group. */
export function teamSeasons(
  data: Pick<GroupData, "meetings" | "matches" | "listen">,
  groupId: string | null,
): (teamId: TeamId) => TeamSeason {
  // Grouped once outside the returned function, so asking for several teams does not group the
  // boards again.
  const boardsOf = groupBy(data.matches, ({ meeting_id }) => meeting_id);
  return (teamId) => {
    const meetings = data.meetings.filter((meeting) => teamsOf(meeting).includes(teamId));
    return {
      teamId,
      groupId: groupId ?? "",
      liste: data.listen.get(teamId) ?? [],
      meetings,
      matches: meetings.flatMap(({ meeting_id }) => boardsOf.get(meeting_id) ?? []),
    };
  };
}

type RatedTeam = Pick<TeamRow, "team_id" | "fed" | "name" | "season_name" | "group_id">;

/** A team's chances against the others, from what was played in the group. */
export function gruppenChancen(data: GroupData, team: RatedTeam | null): GroupChances {
  const chances: GroupChances = { jeTeam: new Map(), jeBegegnung: new Map(), voll: new Map() };
  const format = team && mmFormat(team.fed, team.name, team.season_name);
  if (!team || !format) return chances;

  const seasonOf = teamSeasons(data, team.group_id);
  const own = seasonOf(team.team_id);
  // The set rates an opponent once even if both teams meet twice.
  for (const other of new Set(data.meetings.flatMap(teamsOf))) {
    if (other === team.team_id) continue;
    const chance = begegnungsChance(own, seasonOf(other), format);
    chances.voll.set(other, chance);
    chances.jeTeam.set(other, chance?.chance ?? null);
  }
  // Reads from `jeTeam`, so the loop above must be finished. An unknown opponent looks up an empty
  // id, which `teamsOf` keeps out of the keys, and so gets null.
  for (const meeting of own.meetings) {
    if (ergebnisDa(meeting)) continue;
    const opponent = teamsOf(meeting).find((id) => id !== team.team_id);
    chances.jeBegegnung.set(meeting.meeting_id, chances.jeTeam.get(opponent ?? "") ?? null);
  }
  return chances;
}
