import { getMyOetvLink } from "@/federation/oetv/mirror";
import { matchesDerBegegnungen, spielplanMehrere } from "../league/meetings";
import { laufendeSaison } from "../league/seasons/season-names";
import { type MySeason, meineSaison } from "../league/strength/own-season";
import { meineMannschaften } from "../league/teams";

export interface NamedSeason {
  saison: MySeason;
  saisonName: string | null;
}

/** What the user played in the newest season of their clubs. */
export async function loadSeason(): Promise<NamedSeason> {
  const [link, teams] = await Promise.all([getMyOetvLink(), meineMannschaften()]);
  const player = link?.nu_intern_nr?.trim() || null;
  const saisonName = laufendeSaison(teams);
  if (!player) return { saison: meineSaison(null, [], []), saisonName };

  const inSeason = teams.filter(({ season_name }) => !saisonName || season_name === saisonName);
  // Both read all teams at once: a meeting between two of them comes only once.
  const meetings = await spielplanMehrere(inSeason.map(({ team_id }) => team_id));
  const boards = await matchesDerBegegnungen(meetings.map(({ meeting_id }) => meeting_id));
  return { saison: meineSaison(player, meetings, boards), saisonName };
}
