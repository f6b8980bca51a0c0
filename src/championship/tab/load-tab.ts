import { getMyOetvLink } from "@/federation/oetv/mirror";
import { type MyFederationProfile, verbandsProfil } from "../federation-profile";
import { spielplanMehrere, tabellen } from "../league/meetings";
import type { MeetingRow, StandingRow } from "../league/rows";
import { type DatesByFederation, loadSeasonDates } from "../league/seasons/load-cockpits";
import { type MyTeamRow, meineMannschaften } from "../league/teams";

/** What the league has of the account's clubs. */
export interface ChampionshipTabData {
  /** Of every season. */
  teams: MyTeamRow[];
  /** Null when they could not be read: then nobody can tell what comes next. */
  meetings: MeetingRow[] | null;
  standings: StandingRow[];
  dates: DatesByFederation;
  /** Null for an account without a link, and when it could not be read. */
  profile: MyFederationProfile | null;
}

export async function loadTab(): Promise<ChampionshipTabData> {
  const [teams, link] = await Promise.all([meineMannschaften(), getMyOetvLink().catch(() => null)]);
  const groups = new Set(teams.flatMap(({ group_id }) => group_id || []));
  const [meetings, standings, dates] = await Promise.all([
    spielplanMehrere(teams.map(({ team_id }) => team_id)).catch(() => null),
    tabellen([...groups]).catch(() => []),
    loadSeasonDates(teams),
  ]);
  return { teams, meetings, standings, dates, profile: link && verbandsProfil(link) };
}
