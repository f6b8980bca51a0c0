import sqlite from "node-sqlite3-wasm";
import type { SqlConnection } from "./sqlite";

let folder: string | null = null;

/** Tests that need a file (a killed app, a second start) name its folder; without one it lives in memory. */
export function setDatabaseFolder(path: string | null): void {
  folder = path;
}

export async function openDatabase(name: string): Promise<SqlConnection> {
  const path = folder === null ? ":memory:" : `${folder}/${name}`;
  const database = new sqlite.Database(path);
  return {
    run: async (sql, values = []) => database.run(sql, values).changes,
    first: async <Row>(sql: string, values: unknown[] = []) =>
      database.get(sql, values as string[]) as Row | null,
    all: async <Row>(sql: string, values: unknown[] = []) => database.all(sql, values as string[]) as Row[],
    exec: async (script) => database.exec(script),
    exportFile: async () => `file://${path}`,
    close: async () => database.close(),
  };
}
