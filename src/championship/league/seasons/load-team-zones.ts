/*
 * Loads the meetings of the rows that `rowsToPlanBy` picks for a team, then lets `teamZones` sort
 * its seasons by them.
 */
import { spielplanMehrere } from "../meetings";
import type { TeamRow } from "../teams";
import { rowsToPlanBy, type SeasonZones, teamZones } from "./zones";

/** One team's seasons. `mine` are the account's teams. */
export async function loadTeamZones(team: TeamRow, mine: readonly TeamRow[]): Promise<SeasonZones> {
  const rows = rowsToPlanBy(team, mine);
  return teamZones(team, mine, await spielplanMehrere(rows.map(({ team_id }) => team_id)));
}
