import { Listeners } from "@/common/listeners";
import type { SqlStatements } from "@/platform/sqlite";
import { getDb } from "./database";
import type { Tournament } from "./tournament";
import { withUnsent } from "./tournament-changes";
import { mayBeSeen } from "./viewer";

type StoredTournament = { data: string };

const changes = new Listeners();

/** Calls back after every change of the stored tournaments, until the returned function is called. */
export const onTournamentsChange = changes.subscribe;

const isVisible = (tournament: Tournament): boolean => mayBeSeen(tournament.owner_profile_id);

const parsed = (row: StoredTournament): Tournament => JSON.parse(row.data);

/** A row that cannot be read is left out alone; it must not take the whole list with it. */
function readable(row: StoredTournament): Tournament[] {
  try {
    return [parsed(row)];
  } catch {
    return [];
  }
}

async function write(db: SqlStatements, tournament: Tournament): Promise<void> {
  await db.run(
    `INSERT INTO tournaments (id, data, status, created_at, synced) VALUES (?, ?, ?, ?, ?)
     ON CONFLICT (id) DO UPDATE SET data = excluded.data, status = excluded.status, synced = excluded.synced`,
    [
      tournament.id,
      JSON.stringify(tournament),
      tournament.status,
      tournament.created_at,
      tournament.synced ? 1 : 0,
    ],
  );
}

async function read(db: SqlStatements, id: string): Promise<Tournament | null> {
  const row = await db.first<StoredTournament>("SELECT data FROM tournaments WHERE id = ?", [id]);
  return row && parsed(row);
}

export async function saveTournament(tournament: Tournament): Promise<void> {
  await write(await getDb(), tournament);
  changes.tell();
}

/** An own tournament by its id, which may come from a link: somebody else's counts as none. */
export async function getTournament(id: string): Promise<Tournament | null> {
  const tournament = await read(await getDb(), id);
  return tournament && isVisible(tournament) ? tournament : null;
}

async function edit(
  id: string,
  change: (stored: Tournament) => Tournament | null,
): Promise<Tournament | null> {
  const saved = await (await getDb()).transaction(async (db) => {
    const stored = await read(db, id);
    const changed = stored && change(stored);
    if (changed) await write(db, changed);
    return changed;
  });
  if (saved) changes.tell();
  return saved;
}

/**
 * Changes a tournament on the state that is stored at that moment, so that a result entered meanwhile stays.
 * `change` gives null to leave it alone. The answer is what was written, or null.
 */
export const updateTournament = (
  id: string,
  change: (stored: Tournament) => Tournament | null,
): Promise<Tournament | null> =>
  edit(id, (stored) => {
    const changed = change(stored);
    return changed && withUnsent(stored, changed);
  });

/** Stores what came from the tournament's backup: nothing that this changes waits to be sent. */
export const storeMergedTournament = edit;

/** The own tournaments of whoever uses the app, newest first. */
export async function listTournaments(): Promise<Tournament[]> {
  const db = await getDb();
  const rows = await db.all<StoredTournament>("SELECT data FROM tournaments ORDER BY created_at DESC");
  return rows.flatMap(readable).filter(isVisible);
}

export async function deleteTournament(id: string): Promise<void> {
  await (await getDb()).run("DELETE FROM tournaments WHERE id = ?", [id]);
  changes.tell();
}
