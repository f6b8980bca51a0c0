import { groupBy } from "@/common/group-by";
import { isMet } from "../../league/meeting-view";
import { spielplanMehrere } from "../../league/meetings";
import type { MeetingRow } from "../../league/rows";
import { listenMehrerer, mannschaftenDerGruppe, type TeamRow } from "../../league/teams";
import type { PlanRow } from "./plan-keys";

/** What names a player and a team in one season. */
type SquadRow = Pick<PlanRow, "fed" | "club_nr" | "mannschaft" | "saison" | "player_id">;

const isOf = (team: TeamRow, row: SquadRow): boolean =>
  team.fed === row.fed &&
  team.club_nr === row.club_nr &&
  team.name === row.mannschaft &&
  team.season_name === row.saison;

/** Without players whom the club has entered elsewhere: once a team has its list of the season, only those count. */
export async function ofListedPlayers<Row extends SquadRow>(
  rows: readonly Row[],
  mine: readonly TeamRow[],
): Promise<Row[]> {
  const teams = mine.filter((team) => rows.some((row) => isOf(team, row)));
  const listed = await listenMehrerer(teams.map(({ team_id }) => team_id));
  const listOf = groupBy(listed, ({ team_id }) => team_id);
  return rows.filter((row) => {
    const list = listOf.get(teams.find((team) => isOf(team, row))?.team_id ?? "");
    return !list || list.some(({ player_id }) => player_id === row.player_id);
  });
}

/**
 * Plans without the opponents whom the draw has put into another group, and without players who are not on the team's
 * list: those matches will not be. `mine` are the account's teams, by whose groups and lists it is known. Opponents whom
 * the team has met in `meetings` are left out as well.
 */
export async function playedPlans(
  rows: readonly PlanRow[],
  mine: readonly TeamRow[],
  meetings: readonly MeetingRow[] = [],
): Promise<PlanRow[]> {
  const drawn = mine.filter((team) => team.group_id && rows.some((row) => isOf(team, row)));
  const [listed, ...groups] = await Promise.all([
    ofListedPlayers(rows, mine),
    ...drawn.map(async (team) => ({ team, opponents: await mannschaftenDerGruppe(team.group_id!) })),
  ]);
  return listed.filter((row) => {
    const group = groups.find(({ team }) => isOf(team, row));
    const opponent = group?.opponents.find(
      ({ club_nr, name }) => club_nr === row.gegner_club_nr && name === row.gegner_mannschaft,
    );
    return !group || (opponent && !isMet(meetings, group.team.team_id, opponent.team_id));
  });
}

/** The same without opponents whom the team has met. */
export async function plansAhead(rows: readonly PlanRow[], mine: readonly TeamRow[]): Promise<PlanRow[]> {
  const teams = mine.filter((team) => rows.some((row) => isOf(team, row)));
  return playedPlans(rows, mine, await spielplanMehrere(teams.map(({ team_id }) => team_id)));
}
