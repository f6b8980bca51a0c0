import { spielplanMehrere } from "../meetings";
import type { TeamRow } from "../teams";
import { lineupSeason } from "./phase";
import { rowsToPlanBy, saisonsDerMannschaft, teamZones } from "./zones";

/** The season whose lineups a team plans. `mine` are the account's teams. */
export async function loadLineupSeason(team: TeamRow, mine: readonly TeamRow[]): Promise<string | null> {
  const rows = rowsToPlanBy(team, mine);
  const meetings = await spielplanMehrere(rows.map(({ team_id }) => team_id));
  return lineupSeason(saisonsDerMannschaft(rows, team), meetings, teamZones(team, mine, meetings));
}
