import { pageNote } from "@/platform/page-note";
import type { SqlStatements } from "@/platform/sqlite";
import { readMatch } from "../match-rows";
import { insertEntry, type LogEntry, readStand } from "./event-rows";

// A point shows as soon as it is tapped, and a browser can reload the page before it has reached the database.

const noted = pageNote("entry");

export const noteEntry = (entry: LogEntry): void => noted.write(JSON.stringify(entry));

export const forgetNotedEntry = (): void => noted.erase();

/** Stores what the last page was still storing when it ended, if the match's log goes on from there. */
export async function storeNotedEntry(db: SqlStatements): Promise<void> {
  const note = noted.read();
  if (!note) return;
  const entry: LogEntry = JSON.parse(note);
  const { match_id, seq } = entry.row;
  const match = await readMatch(db, match_id);
  const stand = await readStand(db, match_id);
  if (match && stand?.seq === seq - 1) await insertEntry(db, entry, match);
}
