import { listMatches } from "@/store/matches";
import type { Tournament } from "@/store/tournament";
import { getTournament, updateTournament } from "@/store/tournaments";
import type { MatchRow } from "@/store/types";
import { firstRestoreEnded } from "@/sync/first-restore";
import { getSharedCache, type SharedTournamentCache } from "@/sync/shared-tournaments/shared-cache";
import { effectiveTournament } from "@/sync/shared-tournaments/shared-results";
import { tournamentFinished } from "../event-progress";
import { adoptFinishedMatches } from "./adopt-matches";

/** An own tournament as this device knows it. */
export interface StoredTournament {
  tournament: Tournament;
  /** Everything recorded on this device. */
  matches: MatchRow[];
  /** What the other members entered, as far as it has arrived. */
  cache: SharedTournamentCache | null;
  /** Recorded matches have just become results. */
  adopted: boolean;
}

/** Saves a change of the tournament as it is stored at that moment; null when there was nothing to change. */
export async function changeTournament(
  id: string,
  account: string | null,
  change: (stored: Tournament) => Tournament | null,
): Promise<Tournament | null> {
  const rows = (await getSharedCache(id))?.rows ?? [];
  return updateTournament(id, (stored) => {
    const changed = change(stored);
    if (!changed) return null;
    const isOver = tournamentFinished(effectiveTournament(changed, rows, account));
    return { ...changed, status: isOver ? "finished" : changed.status, synced: false };
  });
}

/** One that is missing may still come from the account. */
async function findTournament(id: string): Promise<Tournament | null> {
  const stored = await getTournament(id);
  if (stored) return stored;
  const isComplete = await firstRestoreEnded("tournaments");
  const restored = await getTournament(id);
  if (!restored && !isComplete) throw new Error("The account's tournaments could not be fetched");
  return restored;
}

/** Reads a tournament and enters the matches that were recorded for it; null when there is none. */
export async function openTournament(id: string, account: string | null): Promise<StoredTournament | null> {
  const stored = await findTournament(id);
  if (!stored) return null;
  const matches = await listMatches();
  const changed = await changeTournament(id, account, (latest) =>
    adoptFinishedMatches(latest, matches, account),
  );
  const tournament = changed ?? stored;
  const cache = tournament.shared ? await getSharedCache(id) : null;
  return { tournament, matches, cache, adopted: changed !== null };
}
