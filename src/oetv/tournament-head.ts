/*
 * Reads a tournament's name and dates from the backend by its id, or null when there is no such
 * row.
 */
import { backend } from "@/backend/client";
import type { OetvTournamentRow } from "@/federation/types";

export type TournamentHead = Pick<OetvTournamentRow, "name" | "start_date" | "end_date">;

/** What a tournament is called and when it is played. */
export async function ladeTurnierKopf(tournamentId: string): Promise<TournamentHead | null> {
  const { data, error } = await backend
    .from("oetv_tournaments")
    .select("name, start_date, end_date")
    .eq("tournament_id", tournamentId)
    .maybeSingle<TournamentHead>();
  // Thrown so that a failed request is not mistaken for a missing tournament.
  if (error) throw error;
  return data;
}
