/*
 * Opens the database under Node with a synchronous SQLite in WASM, wrapped in async functions so
 * that a failing statement rejects its promise as it does on the other platforms. The folder
 * counts at the moment of opening: a later change leaves open connections where they are.
 */
import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import sqlite from "node-sqlite3-wasm";
import type { SqlConnection } from "./sqlite";

let folder: string | null = null;

/** Tests that need a file (a killed app, a second start) name its folder; without one it lives in memory. */
export function setDatabaseFolder(path: string | null): void {
  folder = path;
}

function connectionTo(path: string, name: string): SqlConnection {
  const database = new sqlite.Database(path);
  return {
    run: async (sql, values = []) => database.run(sql, values).changes,
    first: async <Row>(sql: string, values: unknown[] = []) =>
      database.get(sql, values as string[]) as Row | null,
    all: async <Row>(sql: string, values: unknown[] = []) => database.all(sql, values as string[]) as Row[],
    exec: async (script) => database.exec(script),
    exportFile: async (clean) => {
      const file = join(mkdtempSync(join(tmpdir(), "lobbit-export-")), name);
      // VACUUM INTO refuses a file that already has content, hence a new folder for each export.
      database.exec(`VACUUM INTO '${file}'`);
      const copy = connectionTo(file, name);
      // The copy is closed even if `clean` fails; the caller then gets the error and no address.
      await clean(copy).finally(copy.close);
      return pathToFileURL(file).href;
    },
    close: async () => database.close(),
  };
}

export const openDatabase = async (name: string): Promise<SqlConnection> =>
  connectionTo(folder === null ? ":memory:" : `${folder}/${name}`, name);
