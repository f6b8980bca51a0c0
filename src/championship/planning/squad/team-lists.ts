import { groupBy } from "@/common/group-by";
import type { ListRow, TeamId } from "../../league/rows";
import { listenMehrerer, type TeamRow } from "../../league/teams";
import { vorsaisonVon } from "../cockpit/carry-over";

/**
 * Who stands on each team's list. The federation creates a season's teams before their lists: until those are there, the
 * last season's hold. `mine` are the account's teams.
 */
export async function teamLists(
  teams: readonly TeamRow[],
  mine: readonly TeamRow[],
): Promise<(team: TeamId) => ListRow[]> {
  const before = new Map(teams.map((team) => [team.team_id, vorsaisonVon(mine, team)?.team_id]));
  const ids = [...before].flat().filter((id) => id !== undefined);
  const listOf = groupBy(await listenMehrerer([...new Set(ids)]), ({ team_id }) => team_id);
  return (team) => listOf.get(team) ?? listOf.get(before.get(team) ?? "") ?? [];
}
