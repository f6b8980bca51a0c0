/*
 * Gathers booked GLTA points of one discipline, one entry per matching event.
 */
import { listTournaments } from "@/store/tournaments";
import type { Discipline } from "@/store/types";

export interface BookedEntry {
  points: number;
  /** Name of the tournament. */
  label: string;
  /**
   * When the tournament was created, not when the points were booked.
   */
  at: string;
  tournamentId: string;
}

/** The GLTA points the user earned in own tournaments, newest first. */
export async function bookedEntries(discipline: Discipline): Promise<BookedEntry[]> {
  const tournaments = await listTournaments();
  return tournaments.flatMap(({ id, name, created_at, events }) =>
    events.flatMap((event) => {
      // A missing or blank participant name counts as the user's own event.
      const own = event.rating_system === "glta" && !event.participant_name?.trim();
      // An event with 0 points still gets an entry.
      if (!own || event.discipline !== discipline || !event.booked || event.points_earned == null) return [];
      return { points: event.points_earned, label: name, at: created_at, tournamentId: id };
    }),
  );
}
