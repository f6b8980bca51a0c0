import { File, Paths } from "expo-file-system";
import { openDatabaseAsync } from "expo-sqlite";
import { copyWithout, statementsOf } from "./sqlite-statements";

export type SqlValue = string | number | null;

export type SqlStatements = {
  /** Runs one statement and tells how many rows it changed. */
  run(sql: string, values?: SqlValue[]): Promise<number>;
  first<Row>(sql: string, values?: SqlValue[]): Promise<Row | null>;
  all<Row>(sql: string, values?: SqlValue[]): Promise<Row[]>;
};

export type Clean = (copy: SqlStatements) => Promise<void>;

export type SqlConnection = SqlStatements & {
  /** Runs a script of several statements. */
  exec(script: string): Promise<void>;
  /** The address of a copy in a file of its own, from which `clean` has removed what is not to leave the device. */
  exportFile(clean: Clean): Promise<string>;
  close(): Promise<void>;
};

/** Opens a database by its file name and creates the file where it is missing. */
export async function openDatabase(name: string): Promise<SqlConnection> {
  const database = await openDatabaseAsync(name);
  return {
    ...statementsOf(database),
    exportFile: async (clean) => {
      const copy = await openDatabaseAsync(name, undefined, Paths.cache.uri);
      await copyWithout(database, copy, clean).finally(() => copy.closeAsync());
      return new File(Paths.cache, name).uri;
    },
  };
}
