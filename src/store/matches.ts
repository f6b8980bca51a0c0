import { Listeners } from "@/common/listeners";
import { getDb } from "./database";
import { matchRow, readMatch, type StoredMatch, withUnsent, writeMatch } from "./match-rows";
import { editMeta, type MetaEdit } from "./meta";
import type { MatchRow } from "./types";
import { mayBeSeen, viewerChanges } from "./viewer";

// One list in memory serves every screen until the next write. The generation tells a read that a write came in
// between, so that an overtaken list is never kept.
let cached: MatchRow[] | null = null;
let reading: Promise<MatchRow[]> | null = null;
let generation = 0;

const isVisible = (match: MatchRow): boolean => mayBeSeen(match.tracker_profile_id);

const changes = new Listeners();

/** Calls back after every change of the stored matches, until the returned function is called. */
export const onMatchesChange = changes.subscribe;

export function invalidateMatchCache(): void {
  cached = null;
  reading = null;
  generation += 1;
  changes.tell();
}

/** Grows with every change, so that a screen can tell whether its list is still the newest. */
export const matchCacheStand = (): number => generation + viewerChanges();

/** A row that cannot be read is left out alone; it must not take the whole list with it. */
function readable(row: StoredMatch): MatchRow[] {
  try {
    return [matchRow(row)];
  } catch {
    return [];
  }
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
    const wanted = stored && change(stored);
    const changed = wanted && withUnsent(stored, wanted);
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

/** Deletes a match with its log. The notes about the deletion are stored with it, or neither happens. */
export async function deleteMatch(id: string, notes: MetaEdit[] = []): Promise<void> {
  await (await getDb()).transaction(async (db) => {
    for (const note of notes) await editMeta(db, note);
    await db.run("DELETE FROM events WHERE match_id = ?", [id]);
    await db.run("DELETE FROM logs WHERE match_id = ?", [id]);
    await db.run("DELETE FROM matches WHERE id = ?", [id]);
  });
  invalidateMatchCache();
}

export async function lokaleMatchIds(): Promise<Set<string>> {
  const rows = await (await getDb()).all<{ id: string }>("SELECT id FROM matches");
  return new Set(rows.map((row) => row.id));
}
