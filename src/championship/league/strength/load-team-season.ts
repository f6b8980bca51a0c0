import { matchesDerMannschaft } from "../meetings";
import type { TeamId } from "../rows";
import { liste } from "../teams";

/** All that the federation has of a team's season. */
export async function loadTeamSeason(teamId: TeamId) {
  const [list, season] = await Promise.all([liste(teamId), matchesDerMannschaft(teamId)]);
  return { teamId, liste: list, ...season };
}
