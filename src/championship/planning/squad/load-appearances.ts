import { ergebnisDa, naechsteBegegnung } from "../../league/meeting-view";
import { matchesDerMannschaft, type TeamMatches } from "../../league/meetings";
import type { ListRow, PlayerNr, TeamId } from "../../league/rows";
import { MM_RUNDEN_MINDESTENS } from "../../league/strength/lineup-estimate";
import { kaderAnalyse } from "../../league/strength/squad-analysis";
import { liste, type TeamRow } from "../../league/teams";
import { vorsaisonVon } from "../cockpit/carry-over";
import { teamLists } from "./team-lists";

/** A team's list, and how often its players have played. */
export interface SquadAppearances {
  list: ListRow[];
  einsaetze: ReadonlyMap<PlayerNr, number>;
  /** Last season's team, whose matches count until the new season tells who plays. */
  vorsaison: { team: TeamRow; list: ListRow[] } | null;
}

/** Most of a squad would seem to rest after the first match days. */
const isYoung = ({ meetings }: TeamMatches, teamId: TeamId): boolean =>
  meetings.length === 0 ||
  (meetings.filter(ergebnisDa).length < MM_RUNDEN_MINDESTENS && naechsteBegegnung(meetings, teamId) !== null);

/** `mine` are the account's teams. Fails as a whole: without its matches a squad would seem to rest. */
export async function loadAppearances(team: TeamRow, mine: readonly TeamRow[]): Promise<SquadAppearances> {
  const [listOf, season] = await Promise.all([teamLists([team], mine), matchesDerMannschaft(team.team_id)]);
  const list = listOf(team.team_id);
  const before = isYoung(season, team.team_id) ? vorsaisonVon(mine, team) : null;
  const played = before ?? team;
  const [listBefore, matches] = before
    ? await Promise.all([liste(before.team_id), matchesDerMannschaft(before.team_id)])
    : [list, season];
  const { kader } = kaderAnalyse({
    ...matches,
    teamId: played.team_id,
    groupId: played.group_id ?? team.group_id,
    liste: listBefore,
  });
  return {
    list,
    einsaetze: new Map(kader.map(({ playerId, einsaetze }) => [playerId, einsaetze])),
    vorsaison: before && { team: before, list: listBefore },
  };
}
