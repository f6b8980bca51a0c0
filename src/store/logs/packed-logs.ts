import type { SqlStatements } from "@/platform/sqlite";
import type { StoredEventRow } from "../types";

// The table `logs` keeps the log of a restored match in one piece, as its backup does: written event by event, the logs
// of a long career would take minutes. The database unpacks a log into `events` when an entry is added to it. Until a
// log has come from the backend its place is empty, and the database refuses entries.

/** The match has a log, but the backend alone has it so far. */
export class LogMissingError extends Error {}

export const isText = (value: unknown): boolean => typeof value === "string" && value !== "";

export const isEventOf = (matchId: string, row: StoredEventRow | null | undefined): boolean =>
  !!row &&
  isText(row.id) &&
  row.match_id === matchId &&
  Number.isFinite(row.seq) &&
  isText(row.occurred_at) &&
  row.event != null;

/** Fails for a log that is damaged: it came from outside, and was stored as it came. */
export function unpacked(matchId: string, log: string): StoredEventRow[] {
  const rows: StoredEventRow[] = JSON.parse(log);
  if (!rows.every((row) => isEventOf(matchId, row))) throw new Error("damaged log");
  return rows.map((row) => ({ ...row, synced: true }));
}

export async function readPackedLog(db: SqlStatements, matchId: string): Promise<StoredEventRow[]> {
  const packed = await db.first<{ log: string | null }>("SELECT log FROM logs WHERE match_id = ?", [matchId]);
  if (!packed) return [];
  if (packed.log === null) throw new LogMissingError(matchId);
  return unpacked(matchId, packed.log);
}
