import { getMyOetvLink } from "@/federation/oetv/mirror";
import { gespielt } from "../league/meeting-view";
import { matchesDerBegegnungen, spielplanMehrere } from "../league/meetings";
import type { MeetingRow } from "../league/rows";
import { laufendeSaison, seasonSpans } from "../league/seasons/season-names";
import { type MySeason, meineSaison } from "../league/strength/own-season";
import { type MyTeamRow, meineMannschaften } from "../league/teams";

export interface NamedSeason {
  saison: MySeason;
  saisonName: string | null;
}

/** The seasons in which the user is on a list, the one played last first. */
function playedSeasons(teams: readonly MyTeamRow[], meetings: readonly MeetingRow[]): string[] {
  const own = teams.filter(({ auf_liste }) => auf_liste);
  const spans = [
    ...seasonSpans(
      own,
      meetings.filter((meeting) => gespielt(meeting)),
    ),
  ];
  return spans.sort(([, a], [, b]) => b.until - a.until).map(([season]) => season);
}

/**
 * What the user has played in their newest season. A season that is only drawn does not count yet: it would hide the one
 * that is being played.
 */
export async function loadSeason(): Promise<NamedSeason> {
  const [link, teams] = await Promise.all([getMyOetvLink(), meineMannschaften()]);
  const player = link?.nu_intern_nr?.trim() || null;
  const meetings = player ? await spielplanMehrere(teams.map(({ team_id }) => team_id)) : [];

  for (const saisonName of playedSeasons(teams, meetings)) {
    const inSeason = new Set<string | null>(
      teams.flatMap(({ team_id, season_name }) => (season_name === saisonName ? team_id : [])),
    );
    const played = meetings.filter(
      (meeting) =>
        gespielt(meeting) && (inSeason.has(meeting.team_home_id) || inSeason.has(meeting.team_guest_id)),
    );
    const boards = await matchesDerBegegnungen(played.map(({ meeting_id }) => meeting_id));
    const saison = meineSaison(player, played, boards);
    if (saison.einsaetze.length > 0) return { saison, saisonName };
  }
  return { saison: meineSaison(null, [], []), saisonName: laufendeSaison(teams) };
}
