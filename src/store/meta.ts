import type { SqlStatements } from "@/platform/sqlite";
import { getDb } from "./database";

async function read(db: SqlStatements, key: string): Promise<string | null> {
  return (await db.first<{ v: string }>("SELECT v FROM meta WHERE k = ?", [key]))?.v ?? null;
}

async function write(db: SqlStatements, key: string, value: string): Promise<void> {
  await db.run("INSERT INTO meta (k, v) VALUES (?, ?) ON CONFLICT (k) DO UPDATE SET v = excluded.v", [
    key,
    value,
  ]);
}

export const getMeta = async (key: string): Promise<string | null> => read(await getDb(), key);

export const setMeta = async (key: string, value: string): Promise<void> => write(await getDb(), key, value);

/** A change of one value, made on what is stored at that moment. */
export type MetaEdit = { key: string; change: (stored: string | null) => string };

/** Makes a change within a transaction that is under way. */
export const editMeta = async (db: SqlStatements, { key, change }: MetaEdit): Promise<void> =>
  write(db, key, change(await read(db, key)));

/** Changes a value on what is stored at that moment, so that two changes at once both count. */
export async function updateMeta(key: string, change: MetaEdit["change"]): Promise<void> {
  await (await getDb()).transaction((db) => editMeta(db, { key, change }));
}
