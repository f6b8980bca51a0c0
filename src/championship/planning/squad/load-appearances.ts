import { ergebnisDa, naechsteBegegnung } from "../../league/meeting-view";
import { matchesDerMannschaft, type TeamMatches } from "../../league/meetings";
import type { ListRow, MeetingRow, PlayerNr, TeamId } from "../../league/rows";
import { MM_RUNDEN_MINDESTENS } from "../../league/strength/lineup-estimate";
import { kaderAnalyse } from "../../league/strength/squad-analysis";
import { liste, type TeamRow } from "../../league/teams";
import { vorsaisonVon } from "../cockpit/carry-over";
import { teamLists } from "./team-lists";

/** How often somebody has played, and in which season. */
export interface Appearances {
  n: number;
  saison: string | null;
}

/** A team's list, and what its players have played. */
export interface SquadAppearances {
  list: ListRow[];
  /** Of those who have played. */
  einsaetze: ReadonlyMap<PlayerNr, Appearances>;
  /** Last season's team, whose matches count until the new season tells who plays. */
  vorsaison: { team: TeamRow; list: ListRow[] } | null;
  /** Who was not on last season's list, until the new season tells who plays. */
  neu: ReadonlySet<PlayerNr>;
}

/** Whether a team's season has yet to tell who plays: most of a squad would seem to rest after the first match days. */
export const isYoung = (meetings: readonly MeetingRow[], teamId: TeamId): boolean =>
  meetings.length === 0 ||
  (meetings.filter(ergebnisDa).length < MM_RUNDEN_MINDESTENS && naechsteBegegnung(meetings, teamId) !== null);

const appearancesIn = (team: TeamRow, season: TeamMatches, list: readonly ListRow[]) =>
  kaderAnalyse({ ...season, teamId: team.team_id, groupId: team.group_id, liste: list }).kader.map(
    ({ playerId, einsaetze: n }) => [playerId, { n, saison: team.season_name }] as const,
  );

export function newOn(list: readonly ListRow[], before: readonly ListRow[]): ReadonlySet<PlayerNr> {
  const known = new Set(before.map(({ player_id }) => player_id));
  return new Set(list.flatMap(({ player_id }) => (known.has(player_id) ? [] : player_id)));
}

/** `mine` are the account's teams. Fails as a whole: without its matches a squad would seem to rest. */
export async function loadAppearances(team: TeamRow, mine: readonly TeamRow[]): Promise<SquadAppearances> {
  const [listOf, season] = await Promise.all([teamLists([team], mine), matchesDerMannschaft(team.team_id)]);
  const list = listOf(team.team_id);
  const sinceStart = appearancesIn(team, season, list);
  const hasBegun = !isYoung(season.meetings, team.team_id);
  const before = hasBegun ? null : vorsaisonVon(mine, team);
  if (!before) {
    const neu = hasBegun ? new Set<PlayerNr>() : newOn(list, []);
    return { list, einsaetze: new Map(sinceStart), vorsaison: null, neu };
  }
  const [listBefore, matches] = await Promise.all([
    liste(before.team_id),
    matchesDerMannschaft(before.team_id),
  ]);
  return {
    list,
    // Whoever is new in the team counts with the new season.
    einsaetze: new Map([...sinceStart, ...appearancesIn(before, matches, listBefore)]),
    vorsaison: { team: before, list: listBefore },
    neu: newOn(list, listBefore),
  };
}
