import type { SQLiteDatabase, SQLiteExecuteAsyncResult } from "expo-sqlite";
import type { Clean, SqlConnection, SqlValue } from "./sqlite";

/** The part of a connection that is the same on the phone and in the browser. */
export function statementsOf(database: SQLiteDatabase): Omit<SqlConnection, "exportFile"> {
  async function execute<Row, Answer>(
    sql: string,
    values: SqlValue[],
    answer: (result: SQLiteExecuteAsyncResult<Row>) => Promise<Answer>,
  ): Promise<Answer> {
    const statement = await database.prepareAsync(sql);
    try {
      return await answer(await statement.executeAsync<Row>(values));
    } finally {
      // After a failure this fails as well and, unlike the library's shortcuts, must not hide why.
      await statement.finalizeAsync().catch(() => {});
    }
  }

  return {
    run: (sql, values = []) => execute(sql, values, async (result) => result.changes),
    first: <Row>(sql: string, values: SqlValue[] = []) =>
      execute<Row, Row | null>(sql, values, (result) => result.getFirstAsync()),
    all: <Row>(sql: string, values: SqlValue[] = []) =>
      execute<Row, Row[]>(sql, values, (result) => result.getAllAsync()),
    exec: (script) => database.execAsync(script),
    close: () => database.closeAsync(),
  };
}

/** Fills `copy` with a database, without what `clean` removes from it. */
export async function copyWithout(
  database: SQLiteDatabase,
  copy: SQLiteDatabase,
  clean: Clean,
): Promise<void> {
  const { backupDatabaseAsync } = await import("expo-sqlite");
  await backupDatabaseAsync({ sourceDatabase: database, destDatabase: copy });
  await clean(statementsOf(copy));
  // What was removed is still in the file until it is written anew, and in WAL mode a part of it is in another file.
  await copy.execAsync("VACUUM; PRAGMA journal_mode = DELETE");
}
