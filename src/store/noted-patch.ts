import { pageNote } from "@/platform/page-note";
import type { SqlStatements } from "@/platform/sqlite";
import { readMatch, withUnsent, writeMatch } from "./match-rows";
import type { MatchRow } from "./types";

// What was typed last is handed over when the page goes, and a browser does not wait until it has reached the database.

type NotedPatch = { matchId: string; patch: Partial<MatchRow> };

const noted = pageNote("patch");

export const forgetNotedPatch = (): void => noted.erase();

const read = (): NotedPatch | null => JSON.parse(noted.read() ?? "null");

/** Keeps a change of a match until it is stored, together with those that are still on their way. */
export async function withNotedPatch<Result>(
  matchId: string,
  patch: Partial<MatchRow>,
  store: () => Promise<Result>,
): Promise<Result> {
  const before = read();
  const all = before?.matchId === matchId ? { ...before.patch, ...patch } : patch;
  const text = JSON.stringify({ matchId, patch: all });
  noted.write(text);
  try {
    return await store();
  } finally {
    if (noted.read() === text) noted.erase();
  }
}

export async function storeNotedPatch(db: SqlStatements): Promise<void> {
  const note = read();
  const match = note && (await readMatch(db, note.matchId));
  if (match) await writeMatch(db, withUnsent(match, { ...match, ...note.patch, synced: false }));
}
