import type { SqlStatements } from "@/platform/sqlite";
import { getDb } from "./database";
import { invalidateMatchCache } from "./matches";
import { mayBeSeen } from "./viewer";

// A record that cannot be read belongs to nobody. Asking it directly would fail the whole statement.
const fieldOf = (field: string): string =>
  `CASE WHEN json_valid(data) THEN json_extract(data, '$.${field}') END`;

const TRACKER = fieldOf("tracker_profile_id");
const OWNER = fieldOf("owner_profile_id");

/** Turns the matches of a deleted account into guest matches, which the next sign-in on this device adopts. */
export async function entkoppleMatchesVon(account: string): Promise<number> {
  const detached = await (await getDb()).transaction(async (db) => {
    // Logs that only the backend had went with the account.
    await db.run(
      `DELETE FROM logs WHERE log IS NULL AND match_id IN (SELECT id FROM matches WHERE ${TRACKER} = ?)`,
      [account],
    );
    return db.run(
      `UPDATE matches
       SET data = json_set(data, '$.tracker_profile_id', NULL, '$.synced', json('false')), synced = 0
       WHERE ${TRACKER} = ?`,
      [account],
    );
  });
  invalidateMatchCache();
  return detached;
}

async function removeMatches(db: SqlStatements, rows: readonly { id: string }[]): Promise<number> {
  const ids = JSON.stringify(rows.map((row) => row.id));
  await db.run("DELETE FROM events WHERE match_id IN (SELECT value FROM json_each(?))", [ids]);
  await db.run("DELETE FROM logs WHERE match_id IN (SELECT value FROM json_each(?))", [ids]);
  return db.run("DELETE FROM matches WHERE id IN (SELECT value FROM json_each(?))", [ids]);
}

/**
 * Removes other accounts' matches that the backend holds in full. A match counts as backed up only with its whole
 * log: recording a point leaves the match row as it was, so the row alone may be marked while points are missing. Its
 * photo is on this device alone.
 */
export async function purgeMatchesOfOtherAccounts(account: string): Promise<number> {
  const removed = await (await getDb()).transaction(async (db) => {
    const rows = await db.all<{ id: string }>(
      `SELECT id FROM matches WHERE synced = 1 AND ${TRACKER} <> ? AND ${fieldOf("photo_uri")} IS NULL
       AND id NOT IN (SELECT match_id FROM events WHERE synced = 0)`,
      [account],
    );
    return removeMatches(db, rows);
  });
  invalidateMatchCache();
  return removed;
}

export async function purgeTournamentsOfOtherAccounts(account: string): Promise<number> {
  return (await getDb()).run(`DELETE FROM tournaments WHERE synced = 1 AND ${OWNER} <> ?`, [account]);
}

/** The address of a file with everything that this device keeps, but for what it hides from whoever uses it now. */
export const exportRecords = async (): Promise<string> =>
  (await getDb()).exportFile(async (copy) => {
    const hidden = async (table: string, owner: string) => {
      const rows = await copy.all<{ id: string; owner: string | null }>(
        `SELECT id, ${owner} AS owner FROM ${table}`,
      );
      return rows.filter((row) => !mayBeSeen(row.owner));
    };
    await removeMatches(copy, await hidden("matches", TRACKER));
    for (const { id } of await hidden("tournaments", OWNER)) {
      await copy.run("DELETE FROM tournaments WHERE id = ?", [id]);
    }
  });
