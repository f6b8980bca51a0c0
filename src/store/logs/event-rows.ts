import type { SqlStatements } from "@/platform/sqlite";
import type { MatchEnd } from "../match-end";
import { withUnsent, writeMatch } from "../match-rows";
import type { EventStand, MatchRow, StoredEventRow } from "../types";
import { readPackedLog } from "./packed-logs";

/** One entry of a recording: its event, and the end that the match gets or loses by it. */
export type LogEntry = { row: StoredEventRow; end: MatchEnd | null };

export type EventColumns = Omit<StoredEventRow, "event" | "synced"> & { event: string; synced: number };

export const eventRow = (row: EventColumns): StoredEventRow => ({
  ...row,
  event: JSON.parse(row.event),
  synced: row.synced !== 0,
});

/** Fails with a `LogMissingError` while the backend alone has the log. */
export async function readLog(db: SqlStatements, matchId: string): Promise<StoredEventRow[]> {
  const rows = await db.all<EventColumns>("SELECT * FROM events WHERE match_id = ? ORDER BY seq", [matchId]);
  return rows.length > 0 ? rows.map(eventRow) : readPackedLog(db, matchId);
}

export const readStand = async (db: SqlStatements, matchId: string): Promise<EventStand | null> =>
  db.first<EventStand>(
    `SELECT MAX(seq) AS seq, COUNT(*) AS anzahl FROM events WHERE match_id = ?1 HAVING COUNT(*) > 0
     UNION ALL SELECT seq, anzahl FROM logs WHERE match_id = ?1 AND log IS NOT NULL`,
    [matchId],
  );

/** The columns of an event row, in the order in which every insert names them. */
export const eventColumns = (row: StoredEventRow) => [
  row.id,
  row.match_id,
  row.seq,
  JSON.stringify(row.event),
  row.occurred_at,
  row.synced ? 1 : 0,
];

/** False when the event's place in the log, or its id, is already taken: then nothing is stored. */
export async function insertEvent(db: SqlStatements, row: StoredEventRow): Promise<boolean> {
  const inserted = await db.run(
    `INSERT OR IGNORE INTO events (id, match_id, seq, event, occurred_at, synced) VALUES (?, ?, ?, ?, ?, ?)`,
    eventColumns(row),
  );
  return inserted > 0;
}

/**
 * Stores an entry in the log of a match, to be run as one transaction where the entry changes the match's end. Answers
 * the match as it is then, or null when the event's place is taken.
 */
export async function insertEntry(
  db: SqlStatements,
  { row, end }: LogEntry,
  match: MatchRow,
): Promise<MatchRow | null> {
  if (!(await insertEvent(db, row))) return null;
  if (!end) return match;
  const changed = withUnsent(match, { ...match, ...end, synced: false });
  await writeMatch(db, changed);
  return changed;
}
