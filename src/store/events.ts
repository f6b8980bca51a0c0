import { getDb } from "./database";
import { type EventColumns, eventRow, insertEvent, readLog } from "./logs/event-rows";
import { fetchLogs } from "./logs/fetch-logs";
import { LogMissingError, unpacked } from "./logs/packed-logs";
import { invalidateMatchCache } from "./matches";
import type { EventStand, StoredEventRow } from "./types";

/** How many ids one question to the database names. */
export const SAMMEL_BLOCK = 500;

export function inBloecken<Item>(items: Item[], size = SAMMEL_BLOCK): Item[][] {
  const blocks: Item[][] = [];
  for (let from = 0; from < items.length; from += size) blocks.push(items.slice(from, from + size));
  return blocks;
}

/** False when the event's place in the log, or its id, is already taken: then nothing is stored. */
export async function appendEventRow(row: StoredEventRow): Promise<boolean> {
  const isStored = await insertEvent(await getDb(), row);
  invalidateMatchCache();
  return isStored;
}

/**
 * The log of a match. One that the backend alone has is fetched first; without a connection this fails with a
 * `LogMissingError`, so that nobody takes the match for one without points.
 */
export async function getEvents(matchId: string): Promise<StoredEventRow[]> {
  const db = await getDb();
  try {
    return await readLog(db, matchId);
  } catch (error) {
    if (!(error instanceof LogMissingError)) throw error;
    await fetchLogs([matchId]);
    return readLog(db, matchId);
  }
}

/** The part of a match's log that the backend lacks. */
export async function unsyncedEvents(matchId: string): Promise<StoredEventRow[]> {
  const sql = "SELECT * FROM events WHERE match_id = ? AND synced = 0 ORDER BY seq";
  return (await (await getDb()).all<EventColumns>(sql, [matchId])).map(eventRow);
}

/** One question per block of ids; `{ids}` in the text stands for the block's placeholders. */
async function readBlocks<Row>(sql: string, ids: string[]): Promise<Row[]> {
  if (ids.length === 0) return [];
  const db = await getDb();
  const answers = inBloecken([...new Set(ids)]).map((block) =>
    db.all<Row>(sql.replace("{ids}", block.map(() => "?").join()), block),
  );
  return (await Promise.all(answers)).flat();
}

/** Which of these matches have a log. */
export async function hatEvents(ids: string[]): Promise<Set<string>> {
  const rows = await readBlocks<{ id: string }>(
    `SELECT id FROM matches
     WHERE id IN ({ids}) AND (EXISTS (SELECT 1 FROM events WHERE match_id = matches.id)
       OR EXISTS (SELECT 1 FROM logs WHERE match_id = matches.id))`,
    ids,
  );
  return new Set(rows.map(({ id }) => id));
}

/** How far each match's log has come; matches without events are missing. */
export async function eventStaende(ids: string[]): Promise<Map<string, EventStand>> {
  type Row = EventStand & { match_id: string };
  const rows = await Promise.all([
    readBlocks<Row>(
      `SELECT match_id, MAX(seq) AS seq, COUNT(*) AS anzahl FROM events
       WHERE match_id IN ({ids}) GROUP BY match_id`,
      ids,
    ),
    readBlocks<Row>(
      "SELECT match_id, seq, anzahl FROM logs WHERE match_id IN ({ids}) AND log IS NOT NULL",
      ids,
    ),
  ]);
  return new Map(rows.flat().map(({ match_id, seq, anzahl }) => [match_id, { seq, anzahl }]));
}

/** A log with a hole would give a wrong score, so one unreadable event makes it count as missing. */
function readable(read: () => StoredEventRow[]): StoredEventRow[] {
  try {
    return read();
  } catch {
    return [];
  }
}

/** The logs of many matches; a match without events has an empty one. Those that the backend alone has are left out. */
export async function getEventsVieler(ids: string[]): Promise<Map<string, StoredEventRow[]>> {
  const rowsOf = new Map<string, EventColumns[]>(ids.map((id) => [id, []]));
  const [rows, packed] = await Promise.all([
    readBlocks<EventColumns>("SELECT * FROM events WHERE match_id IN ({ids}) ORDER BY match_id, seq", ids),
    readBlocks<{ match_id: string; log: string | null }>(
      "SELECT match_id, log FROM logs WHERE match_id IN ({ids})",
      ids,
    ),
  ]);
  for (const row of rows) rowsOf.get(row.match_id)?.push(row);
  const logs = new Map([...rowsOf].map(([id, columns]) => [id, readable(() => columns.map(eventRow))]));
  for (const { match_id, log } of packed) {
    if (log === null) logs.delete(match_id);
    else
      logs.set(
        match_id,
        readable(() => unpacked(match_id, log)),
      );
  }
  return logs;
}

/** The matches of which the backend lacks something: the row itself or events of its log. */
export async function offeneMatchIds(): Promise<Set<string>> {
  const rows = await (await getDb()).all<{ id: string }>(
    "SELECT id FROM matches WHERE synced = 0 UNION SELECT match_id FROM events WHERE synced = 0",
  );
  return new Set(rows.map((row) => row.id));
}

export async function markEventsSynced(ids: string[]): Promise<void> {
  if (ids.length === 0) return;
  const db = await getDb();
  await db.run("UPDATE events SET synced = 1 WHERE id IN (SELECT value FROM json_each(?))", [
    JSON.stringify(ids),
  ]);
  invalidateMatchCache();
}
