import { pageNote } from "@/platform/page-note";
import type { SqlStatements } from "@/platform/sqlite";
import { insertEvent } from "./event-rows";
import type { StoredEventRow } from "./types";

// A point shows as soon as it is tapped, and a browser can reload the page before it has reached the database.

export const noteEvent = (row: StoredEventRow): void => pageNote.write(JSON.stringify(row));

export const forgetNotedEvent = (): void => pageNote.erase();

/** Stores what the last page was still storing when it ended, if the match's log goes on from there. */
export async function storeNotedEvent(db: SqlStatements): Promise<void> {
  const note = pageNote.read();
  if (!note) return;
  const row: StoredEventRow = JSON.parse(note);
  const log = await db.first<{ last: number | null }>(
    "SELECT MAX(seq) AS last FROM events WHERE match_id = ?",
    [row.match_id],
  );
  if (log?.last === row.seq - 1) await insertEvent(db, row);
  forgetNotedEvent();
}
