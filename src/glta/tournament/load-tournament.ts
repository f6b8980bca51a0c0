import { type GltaDrawListEntry, listGltaDraws } from "@/federation/glta/draw-matches";
import { getMyGltaLink } from "@/federation/glta/link";
import { gltaEntriesFor, listGltaEvents, listGltaWinners } from "@/federation/glta/tournaments";
import type { GltaEntryRow, GltaEventRow, GltaTournamentRow, GltaWinnerRow } from "@/federation/types";
import { loadTournament } from "./known-tournament";

export interface GltaTournamentData {
  tournament: GltaTournamentRow | null;
  events: GltaEventRow[];
  winners: GltaWinnerRow[];
  draws: GltaDrawListEntry[];
  /** By the event's link; null when they could not be read. */
  entries: ReadonlyMap<string, GltaEntryRow[]> | null;
  /** The name that the tour knows the user by. */
  ownName: string | null;
}

/** Everything a tournament's page shows. Entries are for players of the tour only. */
export async function loadGltaTournament(guid: string, isMember: boolean): Promise<GltaTournamentData> {
  const [tournament, events, winners, draws, entries, link] = await Promise.all([
    loadTournament(guid),
    listGltaEvents(guid),
    listGltaWinners(guid),
    listGltaDraws(guid),
    isMember ? gltaEntriesFor(guid).catch(() => null) : new Map<string, GltaEntryRow[]>(),
    isMember ? getMyGltaLink().catch(() => null) : null,
  ]);
  return { tournament, events, winners, draws, entries, ownName: link?.glta_player_name ?? null };
}
