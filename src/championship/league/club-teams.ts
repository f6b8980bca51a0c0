/*
 * Gathers the teams of the account's clubs for one season and orders them for display.
 * loadClubTeams reads teams and meetings, teamsOfSeason narrows them down, and teamsByClub groups
 * and sorts.
 */
import { groupBy } from "@/common/group-by";
import { bewerbAusName } from "./competition";
import { spielplanMehrere } from "./meetings";
import type { MeetingRow } from "./rows";
import { laufendeSaison } from "./seasons/season-names";
import { type MyTeamRow, meineMannschaften } from "./teams";

/**
 * Above any rank a readable name can reach: age classes end at 90, which gives 901 at most.
 */
const UNREADABLE = 9999;

/** Open classes first, then by age; of each, women before men. */
export function ordnung(teamName: string): number {
  const competition = bewerbAusName(teamName);
  if (!competition) return UNREADABLE;
  const { altersklasse, geschlecht } = competition;
  // Damen is 0, Herren 1, Damen 35 is 350 and Herren 35 is 351.
  return (altersklasse ?? 0) * 10 + (geschlecht === "damen" ? 0 : 1);
}

export interface ClubTeams {
  club: string;
  teams: MyTeamRow[];
}

export const teamsByClub = (teams: readonly MyTeamRow[]): ClubTeams[] =>
  [...groupBy(teams, ({ club_name, club_nr }) => club_name || club_nr)]
    .map(([club, ofClub]) => ({
      club,
      teams: ofClub.sort((a, b) => ordnung(a.name) - ordnung(b.name) || a.name.localeCompare(b.name)),
    }))
    .sort((a, b) => a.club.localeCompare(b.club));

/** Those of a season; without one, of that which is being played. */
export function teamsOfSeason(
  teams: readonly MyTeamRow[],
  meetings: readonly MeetingRow[],
  season: string | null = null,
  now = new Date(),
): MyTeamRow[] {
  const shown = season ?? laufendeSaison(teams, meetings, now);
  // A team without a season name is kept, and so are all teams when no season can be told.
  return teams.filter(({ season_name }) => !shown || !season_name || season_name === shown);
}

/** The teams of the account's clubs. */
export async function loadClubTeams(season: string | null): Promise<ClubTeams[]> {
  const teams = await meineMannschaften();
  const ids = teams.map(({ team_id }) => team_id);
  // If the meetings cannot be read, the season is judged from the teams alone.
  return teamsByClub(teamsOfSeason(teams, await spielplanMehrere(ids).catch(() => []), season));
}
