import { mannschaftenDerGruppe, type TeamRow } from "../../league/teams";
import type { PlanRow } from "./plan-keys";

/**
 * Plans without the opponents whom the draw has put into another group: nobody will play against them. `mine` are the
 * account's teams, by whose groups it is known.
 */
export async function playedPlans(rows: readonly PlanRow[], mine: readonly TeamRow[]): Promise<PlanRow[]> {
  const isPlannedBy = (team: TeamRow, row: PlanRow) =>
    team.fed === row.fed &&
    team.club_nr === row.club_nr &&
    team.name === row.mannschaft &&
    team.season_name === row.saison;
  const drawn = mine.filter((team) => team.group_id && rows.some((row) => isPlannedBy(team, row)));
  const groups = await Promise.all(
    drawn.map(async (team) => ({ team, opponents: await mannschaftenDerGruppe(team.group_id!) })),
  );
  return rows.filter((row) => {
    const group = groups.find(({ team }) => isPlannedBy(team, row));
    return (
      !group ||
      group.opponents.some(
        ({ club_nr, name }) => club_nr === row.gegner_club_nr && name === row.gegner_mannschaft,
      )
    );
  });
}
