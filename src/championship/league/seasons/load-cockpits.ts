import { meineSpielerNummern } from "../../meeting/lineup/lineups";
import { spielplanMehrere } from "../meetings";
import type { MeetingRow, SeasonDate } from "../rows";
import { type MyTeamRow, meineMannschaften } from "../teams";
import { type CaptainPhaseState, phaseErkennen } from "./phase";
import { naechsteTermine } from "./season-dates";
import { jeMannschaft, rowsToPlanBy, saisonsDerMannschaft, teamZones } from "./zones";

/** A team that the user leads, and what its captain is at. */
export interface CaptainCockpitEntry {
  team: MyTeamRow;
  lage: CaptainPhaseState;
  /** The next season, for which the club enters its players, also while another one is played. */
  planungsSaison: string | null;
}

export type DatesByFederation = ReadonlyMap<string, readonly SeasonDate[]>;

/** Each federation's coming dates; none where they cannot be read. */
export async function loadSeasonDates(teams: readonly MyTeamRow[]): Promise<DatesByFederation> {
  const federations = [...new Set(teams.map(({ fed }) => fed))];
  const dates = await Promise.all(federations.map((fed) => naechsteTermine(fed).catch(() => [])));
  return new Map(federations.map((fed, i) => [fed, dates[i]!]));
}

/** What is due for the led ones among the user's teams, each in its newest season. */
export function cockpitsOf(
  led: readonly MyTeamRow[],
  teams: readonly MyTeamRow[],
  meetings: readonly MeetingRow[],
  dates: DatesByFederation,
  now = new Date(),
): CaptainCockpitEntry[] {
  return jeMannschaft(led).flatMap((team) => {
    const seasons = saisonsDerMannschaft(teams, team);
    const zones = teamZones(team, teams, meetings, now);
    const lage = phaseErkennen(seasons, meetings, zones, dates.get(team.fed) ?? [], now);
    return lage ? { team, lage, planungsSaison: zones.planungsSaison } : [];
  });
}

/** The same for the overview, which has nothing loaded. Sports officers lead teams that are not theirs: without those. */
export async function cockpitsLaden(): Promise<CaptainCockpitEntry[]> {
  const [teams, numbers] = await Promise.all([meineMannschaften(), meineSpielerNummern()]);
  const isNamed = (player: string | null) => player !== null && numbers.includes(player);
  const led = teams.filter(
    (team) =>
      team.ist_kapitaen &&
      (team.auf_liste || isNamed(team.leader_player_id) || isNamed(team.coleader_player_id)),
  );
  if (led.length === 0) return [];
  const rows = new Set(jeMannschaft(led).flatMap((team) => rowsToPlanBy(team, teams)));
  const [meetings, dates] = await Promise.all([
    spielplanMehrere([...rows].map(({ team_id }) => team_id)),
    loadSeasonDates(led),
  ]);
  return cockpitsOf(led, teams, meetings, dates);
}
