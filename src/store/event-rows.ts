import type { SqlStatements } from "@/platform/sqlite";
import type { StoredEventRow } from "./types";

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
