import { getDb } from "../database";
import { fieldsOfLog } from "../match-end";
import { matchRow, type StoredMatch, writeMatch } from "../match-rows";
import { invalidateMatchCache } from "../matches";
import type { MatchRow } from "../types";

/** The matches whose log has not come from the backend yet. */
export async function missingLogs(): Promise<Set<string>> {
  const rows = await (await getDb()).all<{ id: string }>("SELECT match_id AS id FROM logs WHERE log IS NULL");
  return new Set(rows.map((row) => row.id));
}

/** A log that has come from the backend, as the JSON text of its rows, and the match as it was backed up with it. */
export type FetchedLog = { match_id: string; match: MatchRow; log: string };

/**
 * Fills the places of these logs. The match may have gone on elsewhere since it was restored, so it gets the end that
 * its log has, and the order of serve.
 */
export async function storeLogs(logs: readonly FetchedLog[]): Promise<void> {
  const fields = new Map(logs.map(({ match_id, match }) => [match_id, fieldsOfLog(match)]));
  const isSame = (match: MatchRow) =>
    JSON.stringify(fieldsOfLog(match)) === JSON.stringify(fields.get(match.id));
  const changed = await (await getDb()).transaction(async (db) => {
    // Where the log is here already, the match may have gone on from it.
    const rows = await db.all<StoredMatch>(
      `SELECT data, players FROM matches WHERE id IN (SELECT value FROM json_each(?))
       AND id IN (SELECT match_id FROM logs WHERE log IS NULL)`,
      [JSON.stringify([...fields.keys()])],
    );
    // As they are: quoted in one JSON list, long texts would take several times as long.
    const places = logs.map(() => "(?, ?)").join();
    await db.run(
      `WITH new (id, log) AS (VALUES ${places})
       UPDATE logs SET log = new.log, anzahl = json_array_length(new.log), seq = json_extract(new.log, '$[#-1].seq')
       FROM new WHERE match_id = new.id AND logs.log IS NULL`,
      logs.flatMap(({ match_id, log }) => [match_id, log]),
    );
    const changed = rows.map(matchRow).filter((match) => !isSame(match));
    for (const match of changed) await writeMatch(db, { ...match, ...fields.get(match.id) });
    return changed.length > 0;
  });
  if (changed) invalidateMatchCache();
}
