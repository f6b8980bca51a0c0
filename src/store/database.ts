import { newQueue } from "@/common/in-turn";
import { Listeners } from "@/common/listeners";
import { DatabaseInUseError } from "@/platform/database-in-use";
import { openDatabase, type SqlConnection, type SqlStatements } from "@/platform/sqlite";
import { forgetNotedEntry, storeNotedEntry } from "./logs/noted-entry";
import { forgetNotedPatch, storeNotedPatch } from "./noted-patch";

/** The store has no second way to keep anything. */
export const isSqliteAvailable = true;

const FILE = "lobbit.db";
// The schema below creates the tables that are missing and changes none. A new column also takes an `ALTER TABLE` in
// `prepare`, for databases older than the version that brings it. A new phone's, which says 0, has it from the schema.
const VERSION = 3;

// Browsers have no write-ahead log; there the first line changes nothing.
// The log of a match is in `events`, or as a whole in `logs` (see logs/packed-logs.ts), never in both.
const SCHEMA = `
  PRAGMA journal_mode = WAL;
  CREATE TABLE IF NOT EXISTS matches (
    id TEXT PRIMARY KEY,
    data TEXT NOT NULL,
    players TEXT NOT NULL,
    status TEXT NOT NULL,
    created_at TEXT NOT NULL,
    synced INTEGER NOT NULL DEFAULT 0
  );
  CREATE TABLE IF NOT EXISTS events (
    id TEXT PRIMARY KEY,
    match_id TEXT NOT NULL,
    seq INTEGER NOT NULL,
    event TEXT NOT NULL,
    occurred_at TEXT NOT NULL,
    synced INTEGER NOT NULL DEFAULT 0,
    UNIQUE (match_id, seq)
  );
  CREATE TABLE IF NOT EXISTS logs (
    match_id TEXT PRIMARY KEY,
    seq INTEGER,
    anzahl INTEGER,
    log TEXT
  );
  CREATE TABLE IF NOT EXISTS meta (
    k TEXT PRIMARY KEY,
    v TEXT NOT NULL
  );
  CREATE TABLE IF NOT EXISTS people (
    name TEXT PRIMARY KEY,
    itn REAL,
    itn_secure INTEGER NOT NULL DEFAULT 1,
    updated_at TEXT NOT NULL
  );
  CREATE TABLE IF NOT EXISTS tournaments (
    id TEXT PRIMARY KEY,
    data TEXT NOT NULL,
    status TEXT NOT NULL,
    created_at TEXT NOT NULL,
    synced INTEGER NOT NULL DEFAULT 0
  );
  CREATE INDEX IF NOT EXISTS ev_match ON events (match_id, seq);
  CREATE INDEX IF NOT EXISTS ev_unsynced ON events (match_id) WHERE synced = 0;
  CREATE INDEX IF NOT EXISTS missing_logs ON logs (match_id) WHERE log IS NULL;
  CREATE TRIGGER IF NOT EXISTS unpack_log BEFORE INSERT ON events
  WHEN EXISTS (SELECT 1 FROM logs WHERE match_id = new.match_id)
  BEGIN
    SELECT RAISE(ABORT, 'the log is not here yet') FROM logs WHERE match_id = new.match_id AND log IS NULL;
    INSERT INTO events (id, match_id, seq, event, occurred_at, synced)
      SELECT json_extract(value, '$.id'), match_id, json_extract(value, '$.seq'), json_extract(value, '$.event'),
        json_extract(value, '$.occurred_at'), 1
      FROM logs, json_each(log) WHERE match_id = new.match_id;
    DELETE FROM logs WHERE match_id = new.match_id;
  END;
`;

export type Database = SqlStatements & {
  /**
   * Runs several statements as one: all of them count, or none. They go through the statements that `work` is
   * given; a call on the database itself would wait for its own end.
   */
  transaction<Result>(work: (statements: SqlStatements) => Promise<Result>): Promise<Result>;
  exportFile: SqlConnection["exportFile"];
};

async function inTransaction<Result>(
  connection: SqlConnection,
  work: (statements: SqlStatements) => Promise<Result>,
): Promise<Result> {
  await connection.exec("BEGIN IMMEDIATE");
  try {
    const result = await work(connection);
    await connection.exec("COMMIT");
    return result;
  } catch (error) {
    // A full disk has ended the transaction already; the first error is the one that tells why.
    await connection.exec("ROLLBACK").catch(() => {});
    throw error;
  }
}

/**
 * Lets every statement and every whole transaction wait its turn. On one connection a statement that comes in
 * between would become part of the open transaction, and be lost when that is rolled back.
 */
function oneAtATime(connection: SqlConnection): Database {
  const inTurn = newQueue();
  return {
    run: (sql, values) => inTurn(() => connection.run(sql, values)),
    first: (sql, values) => inTurn(() => connection.first(sql, values)),
    all: (sql, values) => inTurn(() => connection.all(sql, values)),
    transaction: (work) => inTurn(() => inTransaction(connection, work)),
    exportFile: (clean) => inTurn(() => connection.exportFile(clean)),
  };
}

async function prepare(connection: SqlConnection): Promise<void> {
  await connection.exec(SCHEMA);
  const stored = await connection.first<{ user_version: number }>("PRAGMA user_version");
  if ((stored?.user_version ?? 0) < VERSION) await connection.exec(`PRAGMA user_version = ${VERSION}`);
}

/** What the last page was still storing when it ended. */
async function storeNoted(db: SqlStatements): Promise<void> {
  await storeNotedEntry(db);
  await storeNotedPatch(db);
}

function forgetNoted(): void {
  forgetNotedEntry();
  forgetNotedPatch();
}

async function open(): Promise<Database> {
  const connection = await openDatabase(FILE);
  try {
    await prepare(connection);
  } catch (error) {
    await connection.close().catch(() => {});
    throw error;
  }
  // Before anything reads the match that they belong to.
  await inTransaction(connection, storeNoted).then(forgetNoted, () => {});
  return oneAtATime(connection);
}

/** Tells that another tab of the browser has the database. */
export const databaseInUse = new Listeners();

let opened: Promise<Database> | null = null;

/** The one connection, opened by the first call. After a failed opening the next call tries again. */
export function getDb(): Promise<Database> {
  opened ??= open().catch((error) => {
    // A refused page stays so until it is reloaded: it would take the database from the other tab when that one is.
    if (error instanceof DatabaseInUseError) databaseInUse.tell();
    else opened = null;
    throw error;
  });
  return opened;
}
