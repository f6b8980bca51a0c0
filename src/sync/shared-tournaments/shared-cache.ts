/*
 * Stores what the device last fetched of each shared tournament as one JSON text in the meta
 * store. Readers get null when nothing is stored or the text cannot be parsed, so they need a
 * single check. Removing a row edits the stored text in place, while a fresh fetch replaces it
 * whole.
 */
import { getMeta, setMeta, updateMeta } from "@/store/meta";
import type { TournamentResult } from "@/store/tournament";
import type { SharedTournamentStructure } from "./shared-structure";

/** A result as all members see it. Rows are only added and deleted, never changed. */
export type SharedResultRow = {
  id: string;
  event_id: string;
  round: TournamentResult["round"];
  won: boolean | null;
  opponent: string | null;
  score: string | null;
  payload: TournamentResult["payload"];
  recorded_by: string;
  recorded_at: string;
};

export type SharedMember = { profile_id: string; display_name: string | null };

/** What the device last learned of a shared tournament. */
export type SharedTournamentCache = {
  rev: number;
  structure: SharedTournamentStructure;
  rows: SharedResultRow[];
  members: SharedMember[];
};

const cacheKey = (tournamentId: string): string => `shared_rows:${tournamentId}`;

function parsedCache(value: string | null): SharedTournamentCache | null {
  try {
    return value ? JSON.parse(value) : null;
  } catch {
    // Broken text counts as an empty cache, so the caller sees null and not an exception.
    return null;
  }
}

export const getSharedCache = async (tournamentId: string): Promise<SharedTournamentCache | null> =>
  parsedCache(await getMeta(cacheKey(tournamentId)));

export const setSharedCache = (tournamentId: string, cache: SharedTournamentCache): Promise<void> =>
  setMeta(cacheKey(tournamentId), JSON.stringify(cache));

/** Leaves out a result that was taken back. */
export async function forgetSharedRow(tournamentId: string, rowId: string): Promise<void> {
  const cache = await getSharedCache(tournamentId);
  // Without a cache, or when the row is not in it, nothing is written.
  if (!cache?.rows.some((row) => row.id === rowId)) return;
  await updateMeta(cacheKey(tournamentId), (value) => {
    // The text is parsed again inside the update, so a cache stored since the check above is kept.
    // The earlier copy serves only when that text is gone or unreadable.
    const stored = parsedCache(value) ?? cache;
    return JSON.stringify({ ...stored, rows: stored.rows.filter((row) => row.id !== rowId) });
  });
}
