import type { SqlStatements, SqlValue } from "@/platform/sqlite";
import { getDb } from "./database";
import { eventColumns, readLog, readStand } from "./logs/event-rows";
import { isEventOf, isText } from "./logs/packed-logs";
import { changedFields, fieldsOf, matchColumns, readMatch, writeMatch } from "./match-rows";
import { invalidateMatchCache } from "./matches";
import { tellRecorder } from "./open-recordings";
import type { MatchRow, StoredEventRow } from "./types";

export type RestoreEntry = { match: MatchRow; events: StoredEventRow[] };

/** An entry as it arrives. Where the events are null, they follow later (see logs/missing-logs.ts). */
export type ArrivingEntry = { match: MatchRow; events: StoredEventRow[] | null };

export type RestoreBatchResult = {
  /** Matches that are new on the device. */
  angelegt: number;
  /** Entries that are not well formed. */
  unbrauchbar: number;
};

// A tap on the live screen waits for at most one block.
const MATCHES_PER_BLOCK = 50;
const ROWS_PER_BLOCK = 2000;

/** Backups come from outside: whether an entry can be stored at all. */
export function restoreEintragBrauchbar({ match, events }: ArrivingEntry): boolean {
  if (!match || !isText(match.id) || !isText(match.status) || !isText(match.created_at)) return false;
  return events === null || (Array.isArray(events) && events.every((row) => isEventOf(match.id, row)));
}

/** Cuts the entries into blocks of 50 matches and 2000 rows; a longer log gets a block of its own. */
export function restoreBloecke<Entry extends ArrivingEntry>(entries: Entry[]): Entry[][] {
  const blocks: Entry[][] = [];
  let block: Entry[] = [];
  let rows = 0;
  for (const entry of entries) {
    const weight = 1 + (entry.events?.length ?? 0);
    if (block.length === 0 || block.length >= MATCHES_PER_BLOCK || rows + weight > ROWS_PER_BLOCK) {
      block = [];
      rows = 0;
      blocks.push(block);
    }
    block.push(entry);
    rows += weight;
  }
  return blocks;
}

/** What is on the device wins: only entries whose match is missing here, each match once. */
async function missing(db: SqlStatements, block: ArrivingEntry[]): Promise<ArrivingEntry[]> {
  const ids = JSON.stringify(block.map((entry) => entry.match.id));
  const local = await db.all<{ id: string }>(
    "SELECT id FROM matches WHERE id IN (SELECT value FROM json_each(?))",
    [ids],
  );
  const known = new Set(local.map((row) => row.id));
  return block.filter(({ match }) => !known.has(match.id) && known.add(match.id));
}

/** Inserts all rows with one statement, which takes a fraction of the time of one statement a row. */
async function insertAll(
  db: SqlStatements,
  table: string,
  columns: string[],
  rows: SqlValue[][],
): Promise<void> {
  const values = columns.map((_, index) => `json_extract(value, '$[${index}]')`);
  await db.run(
    `INSERT OR IGNORE INTO ${table} (${columns.join()}) SELECT ${values.join()} FROM json_each(?)`,
    [JSON.stringify(rows)],
  );
}

const MATCH_COLUMNS = ["id", "data", "players", "status", "created_at", "synced"];
const EVENT_COLUMNS = ["id", "match_id", "seq", "event", "occurred_at", "synced"];

const insertEvents = (db: SqlStatements, events: StoredEventRow[]): Promise<void> =>
  insertAll(db, "events", EVENT_COLUMNS, events.map(eventColumns));

/** Only matches with a log have a place in `logs`. */
const logColumns = ({ match, events }: ArrivingEntry): SqlValue[][] =>
  events === null
    ? [[match.id, null, null, null]]
    : events.length > 0
      ? [[match.id, events.at(-1)?.seq ?? null, events.length, JSON.stringify(events)]]
      : [];

async function writeBlock(block: ArrivingEntry[]): Promise<number> {
  return (await getDb()).transaction(async (db) => {
    const entries = await missing(db, block);
    await insertAll(
      db,
      "matches",
      MATCH_COLUMNS,
      entries.map(({ match }) => matchColumns(match)),
    );
    await insertAll(db, "logs", ["match_id", "seq", "anzahl", "log"], entries.flatMap(logColumns));
    return entries.length;
  });
}

/**
 * Writes restored matches that the device does not have yet. Each block is written whole or not at all; after a
 * failed one the others still are, and then the first failure is thrown.
 */
export async function schreibeRestoreBatch(entries: ArrivingEntry[]): Promise<RestoreBatchResult> {
  const usable = entries.filter(restoreEintragBrauchbar);
  const result = { angelegt: 0, unbrauchbar: entries.length - usable.length };
  if (usable.length === 0) return result;
  const failures: unknown[] = [];
  for (const [i, block] of restoreBloecke(usable).entries()) {
    try {
      result.angelegt += await writeBlock(block);
    } catch (error) {
      failures.push(error);
    }
    // A list has something to show at once. Reading it anew after each block would hold up the next ones.
    if (i === 0) invalidateMatchCache();
  }
  invalidateMatchCache();
  if (failures.length > 0) throw failures[0];
  return result;
}

/** A match with its log, both as they were at one moment. */
export async function readEntry(id: string): Promise<RestoreEntry | null> {
  return (await getDb()).transaction(async (db) => {
    const match = await readMatch(db, id);
    return match && { match, events: await readLog(db, id) };
  });
}

/**
 * Brings a match to the state of its backup, in which `local` is contained. What has changed on the device since `local`
 * was read stays, and stays unsent. A log that has grown meanwhile takes over nothing new: that comes with the next push.
 */
export async function storeBackedUp(local: RestoreEntry, record: RestoreEntry): Promise<void> {
  const { id } = local.match;
  const known = local.events.length;
  const firstNew = record.events.findIndex((event, index) => event.id !== local.events[index]?.id);
  const goesOn = firstNew === -1 || firstNew === known;
  const isServeSwapped = record.match.first_server !== local.match.first_server;
  const hasNews = await (await getDb()).transaction(async (db) => {
    const stored = await readMatch(db, id);
    if (!stored) return false;
    const hasGrown = ((await readStand(db, id))?.anzahl ?? 0) !== known;
    const isSwappedHere = stored.first_server !== local.match.first_server;
    // An ace fits the first server alone that it was recorded with.
    if ((hasGrown || isSwappedHere) && (firstNew !== -1 || isServeSwapped)) return false;

    const unsent = changedFields(local.match, stored);
    await writeMatch(db, {
      ...record.match,
      ...fieldsOf(stored, unsent),
      synced: unsent.length === 0 && !hasGrown,
      unsent: unsent.length > 0 ? unsent : undefined,
    });
    if (!goesOn)
      for (const table of ["events", "logs"]) await db.run(`DELETE FROM ${table} WHERE match_id = ?`, [id]);
    const added = goesOn ? record.events.slice(known) : record.events;
    await insertEvents(
      db,
      added.map((event) => ({ ...event, synced: true })),
    );
    return added.length > 0 || isServeSwapped;
  });
  invalidateMatchCache();
  if (hasNews) tellRecorder(id);
}
