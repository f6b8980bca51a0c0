import type { SqlStatements, SqlValue } from "@/platform/sqlite";
import type { MatchPlayerRow, MatchRow } from "./types";

/** What a row says of its backup, which is no part of the match. */
const MARKS = ["synced", "backed_up_at", "unsent"];

export type StoredMatch = { data: string; players: string };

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

export const matchRow = ({ data, players }: StoredMatch): MatchRow => ({
  ...JSON.parse(data),
  players: playersFrom(players),
});

/** The names of the fields in which two states of a match differ. */
export function changedFields(before: MatchRow, after: MatchRow): string[] {
  const [old, changed] = [before, after] as unknown as Record<string, unknown>[];
  return Object.keys({ ...old, ...changed }).filter(
    (field) => !MARKS.includes(field) && JSON.stringify(old?.[field]) !== JSON.stringify(changed?.[field]),
  );
}

/** Some fields of a match, also those that it lacks. */
export const fieldsOf = (match: MatchRow, fields: readonly string[]): Partial<MatchRow> =>
  Object.fromEntries(fields.map((field) => [field, match[field as keyof MatchRow]]));

/** Notes what a change is about, so that another device's changes of the other fields are not undone with it. */
export function withUnsent(before: MatchRow, after: MatchRow): MatchRow {
  if (after.synced || !before.backed_up_at) return after;
  return { ...after, unsent: [...new Set([...(before.unsent ?? []), ...changedFields(before, after)])] };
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
  return row && matchRow(row);
}
