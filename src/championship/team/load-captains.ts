import { groupBy } from "@/common/group-by";
import { personName } from "@/federation/person-name";
import { playerNames } from "../league/player-names";
import type { TeamId } from "../league/rows";
import { jeMannschaft } from "../league/seasons/zones";
import { listenMehrerer, meineMannschaften } from "../league/teams";
import {
  type CaptainCandidate,
  type CaptainEntry,
  captainCandidates,
  captainEntries,
  kapitaeneMehrerer,
} from "./captains";

/** A team that the user leads, with its captains and who could become one. */
export interface CaptainTeamEntry {
  teamId: TeamId;
  name: string;
  verein: string | null;
  saison: string | null;
  eintraege: CaptainEntry[];
  kandidaten: CaptainCandidate[];
  /** The federation has no list of the team yet. */
  ohneListe: boolean;
}

/** Each team in its newest season. Fails without the lists or the captains: a team whose list can't be read is not one without a list. */
export async function loadCaptainTeams(): Promise<CaptainTeamEntry[]> {
  const led = (await meineMannschaften()).filter(({ ist_kapitaen }) => ist_kapitaen);
  // Sports officers lead those of all past seasons too.
  const teams = jeMannschaft(led);
  const ids = teams.map(({ team_id }) => team_id);
  const [lists, captains] = await Promise.all([listenMehrerer(ids), kapitaeneMehrerer(ids)]);
  const listOf = groupBy(lists, ({ team_id }) => team_id);
  const captainsOf = groupBy(captains, ({ team_id }) => team_id);
  // Who leads a team may be on the list of another one only.
  const names = new Map(lists.map((row) => [row.player_id, personName(row)]));
  const leaders = [
    ...teams.flatMap((team) => [team.leader_player_id, team.coleader_player_id]),
    ...captains.map(({ player_id }) => player_id),
  ];
  const others = await playerNames(leaders.filter((player) => player && !names.has(player)));
  return teams.map((team) => {
    const list = listOf.get(team.team_id) ?? [];
    const eintraege = captainEntries(
      team,
      captainsOf.get(team.team_id) ?? [],
      (player) => names.get(player) ?? others.get(player) ?? player,
    );
    return {
      teamId: team.team_id,
      name: team.name,
      verein: team.club_name,
      saison: team.season_name,
      eintraege,
      kandidaten: captainCandidates(list, eintraege),
      ohneListe: list.length === 0,
    };
  });
}
