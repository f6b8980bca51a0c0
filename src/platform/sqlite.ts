import { defaultDatabaseDirectory, openDatabaseAsync } from "expo-sqlite";
import { statementsOf } from "./sqlite-statements";

export type SqlValue = string | number | null;

export type SqlStatements = {
  /** Runs one statement and tells how many rows it changed. */
  run(sql: string, values?: SqlValue[]): Promise<number>;
  first<Row>(sql: string, values?: SqlValue[]): Promise<Row | null>;
  all<Row>(sql: string, values?: SqlValue[]): Promise<Row[]>;
};

export type SqlConnection = SqlStatements & {
  /** Runs a script of several statements. */
  exec(script: string): Promise<void>;
  /** The address of a file that holds everything written so far. */
  exportFile(): Promise<string>;
  close(): Promise<void>;
};

/** Opens a database by its file name and creates the file where it is missing. */
export async function openDatabase(name: string): Promise<SqlConnection> {
  const database = await openDatabaseAsync(name);
  return {
    ...statementsOf(database),
    exportFile: async () => {
      await database.execAsync("PRAGMA wal_checkpoint(TRUNCATE)");
      return `file://${defaultDatabaseDirectory}/${name}`;
    },
  };
}
