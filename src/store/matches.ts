import type { SqlStatements, SqlValue } from "@/platform/sqlite";
import { getDb } from "./database";
import type { MatchPlayerRow, MatchRow } from "./types";
import { mayBeSeen, viewerChanges } from "./viewer";

type StoredMatch = { data: string; players: string };

// One list in memory serves every screen until the next write. The generation tells a read that a write came in
// between, so that an overtaken list is never kept.
let cached: MatchRow[] | null = null;
let reading: Promise<MatchRow[]> | null = null;
let generation = 0;

const isVisible = (match: MatchRow): boolean => mayBeSeen(match.tracker_profile_id);

const listeners = new Set<() => void>();

/** Calls back after every change of the stored matches, until the returned function is called. */
export function onMatchesChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function invalidateMatchCache(): void {
  cached = null;
  reading = null;
  generation += 1;
  for (const listener of listeners) listener();
}

/** Grows with every change, so that a screen can tell whether its list is still the newest. */
export const matchCacheStand = (): number => generation + viewerChanges();

/** The columns of a match row, in the order in which every insert names them. */
export function matchColumns(match: MatchRow): SqlValue[] {
  const { players, ...data } = match;
  return [
    match.id,
    JSON.stringify(data),
    JSON.stringify(players ?? []),
    match.status,
    match.created_at,
    match.synced ? 1 : 0,
  ];
}

/** Restored players come from outside; one odd name must not stop every list that shows it. */
function playersFrom(json: string): MatchPlayerRow[] {
  const players: unknown = JSON.parse(json);
  if (!Array.isArray(players)) return [];
  return players.flatMap((player: MatchPlayerRow | null) => {
    if (typeof player !== "object" || !player) return [];
    const name: unknown = player.display_name;
    return [typeof name === "string" ? player : { ...player, display_name: String(name ?? "") }];
  });
}

const joined = ({ data, players }: StoredMatch): MatchRow => ({
  ...JSON.parse(data),
  players: playersFrom(players),
});

/** A row that cannot be read is left out alone; it must not take the whole list with it. */
function readable(row: StoredMatch): MatchRow[] {
  try {
    return [joined(row)];
  } catch {
    return [];
  }
}

export async function writeMatch(db: SqlStatements, match: MatchRow): Promise<void> {
  await db.run(
    `INSERT INTO matches (id, data, players, status, created_at, synced) VALUES (?, ?, ?, ?, ?, ?)
     ON CONFLICT (id) DO UPDATE SET
       data = excluded.data, players = excluded.players, status = excluded.status, synced = excluded.synced`,
    matchColumns(match),
  );
}

export async function readMatch(db: SqlStatements, id: string): Promise<MatchRow | null> {
  const row = await db.first<StoredMatch>("SELECT data, players FROM matches WHERE id = ?", [id]);
  return row && joined(row);
}

export async function saveMatch(match: MatchRow): Promise<void> {
  await writeMatch(await getDb(), match);
  invalidateMatchCache();
}

/** A match by its id, which may come from a link: somebody else's counts as none. */
export async function getMatch(id: string): Promise<MatchRow | null> {
  const match = await readMatch(await getDb(), id);
  return match && isVisible(match) ? match : null;
}

/**
 * Changes a match on the state that is stored at that moment, so that nothing written meanwhile is lost.
 * `change` gives null to leave the match alone. The answer is what was written, or null.
 */
export async function updateMatch(
  id: string,
  change: (stored: MatchRow) => MatchRow | null,
): Promise<MatchRow | null> {
  const written = await (await getDb()).transaction(async (db) => {
    const stored = await readMatch(db, id);
    const changed = stored && change(stored);
    if (changed) await writeMatch(db, changed);
    return changed;
  });
  if (written) invalidateMatchCache();
  return written;
}

async function readList(): Promise<MatchRow[]> {
  const db = await getDb();
  const rows = await db.all<StoredMatch>("SELECT data, players FROM matches ORDER BY created_at DESC");
  return rows.flatMap(readable);
}

function startReading(): Promise<MatchRow[]> {
  const begunAt = generation;
  const running = readList()
    .then((matches) => {
      if (generation === begunAt) cached = matches;
      return matches;
    })
    .finally(() => {
      if (reading === running) reading = null;
    });
  reading = running;
  return running;
}

/** Every match on the device, whoever recorded it: for backing up, adopting and clearing away. */
export const listAllMatches = async (): Promise<MatchRow[]> => [
  ...(cached ?? (await (reading ?? startReading()))),
];

/** The matches that the screens show, newest first. The records are shared: change one only by saving it. */
export const listMatches = async (): Promise<MatchRow[]> => (await listAllMatches()).filter(isVisible);

/** The same list at once, or null while it would have to be read. */
export const cachedMatches = (): MatchRow[] | null => cached?.filter(isVisible) ?? null;

/** The matches whose row the backend does not have as it is. */
export const unsyncedMatches = async (): Promise<MatchRow[]> =>
  (await listAllMatches()).filter((match) => !match.synced);

export async function markMatchSynced(id: string): Promise<void> {
  await updateMatch(id, (stored) => ({ ...stored, synced: true }));
}

export async function deleteMatch(id: string): Promise<void> {
  await (await getDb()).transaction(async (db) => {
    await db.run("DELETE FROM events WHERE match_id = ?", [id]);
    await db.run("DELETE FROM matches WHERE id = ?", [id]);
  });
  invalidateMatchCache();
}

export async function lokaleMatchIds(): Promise<Set<string>> {
  const rows = await (await getDb()).all<{ id: string }>("SELECT id FROM matches");
  return new Set(rows.map((row) => row.id));
}
