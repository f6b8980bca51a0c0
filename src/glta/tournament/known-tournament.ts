import { getGltaTournament } from "@/federation/glta/tournaments";
import type { GltaTournamentRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import { loadAndKeep } from "@/loading/last-known";

export const tournamentKey = (guid: string) => ["glta.tournament", guid];

const lastDay = (tournament: GltaTournamentRow | null): string =>
  tournament ? (tournament.date_to ?? heuteLokal()) : "";

/** One tournament; the device remembers where and when it is until it is over. */
export const loadTournament = (guid: string): Promise<GltaTournamentRow | null> =>
  loadAndKeep(tournamentKey(guid), () => getGltaTournament(guid), lastDay);
