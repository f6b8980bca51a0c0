import { groupBy } from "@/common/group-by";
import { gleicheAltersklasse } from "../../league/competition";
import { isMet } from "../../league/meeting-view";
import { spielplanMehrere } from "../../league/meetings";
import type { MeetingRow } from "../../league/rows";
import { listenMehrerer, mannschaftenDerGruppe, type TeamRow } from "../../league/teams";
import type { PlanRow } from "./plan-keys";

/** What names a player and a team in one season. */
type SquadRow = Pick<PlanRow, "fed" | "club_nr" | "mannschaft" | "saison" | "player_id">;

const isOfClub = (team: TeamRow, row: SquadRow): boolean =>
  team.fed === row.fed && team.club_nr === row.club_nr && team.season_name === row.saison;

const isOf = (team: TeamRow, row: SquadRow): boolean => isOfClub(team, row) && team.name === row.mannschaft;

const isSister = (team: TeamRow, row: SquadRow): boolean =>
  isOfClub(team, row) && gleicheAltersklasse(team.name, row.mannschaft);

/**
 * Without players whom the club has entered for another team of the competition, once a team has its list of the season.
 * Who is on no list at all stays: the rest of it may be on its way.
 */
export async function withoutEnteredElsewhere<Row extends SquadRow>(
  rows: readonly Row[],
  mine: readonly TeamRow[],
): Promise<Row[]> {
  const teams = mine.filter((team) => rows.some((row) => isOf(team, row) || isSister(team, row)));
  const listed = await listenMehrerer(teams.map(({ team_id }) => team_id));
  const listOf = groupBy(listed, ({ team_id }) => team_id);
  return rows.filter((row) => {
    const has = ({ team_id }: TeamRow) =>
      listOf.get(team_id)?.some(({ player_id }) => player_id === row.player_id);
    const own = teams.find((team) => isOf(team, row));
    if (!own || !listOf.has(own.team_id) || has(own)) return true;
    return !teams.some((team) => isSister(team, row) && has(team));
  });
}

/**
 * Plans without the opponents whom the draw has put into another group, and without players who are entered for another
 * team: those matches will not be. `mine` are the account's teams, by whose groups and lists it is known. Opponents whom
 * the team has met in `meetings` are left out as well.
 */
export async function playedPlans(
  rows: readonly PlanRow[],
  mine: readonly TeamRow[],
  meetings: readonly MeetingRow[] = [],
): Promise<PlanRow[]> {
  const drawn = mine.filter((team) => team.group_id && rows.some((row) => isOf(team, row)));
  const [listed, ...groups] = await Promise.all([
    withoutEnteredElsewhere(rows, mine),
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
