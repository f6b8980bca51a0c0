/*
 * Runs the store on real SQLite files, in a temporary folder of its own for each test. `start`
 * loads the modules afresh, so the next `getDb` opens the files as a new process would, and
 * `killed` copies those files at a chosen moment for a later start. With these the tests cover
 * creating and completing the schema, sharing and retrying the opening, and what transactions
 * leave behind after an error, a kill or a full disk.
 */
import { copyFile, mkdir, mkdtemp, readdir, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

let folder: string;

/** The app as it starts anew on the files in a folder. */
async function start(path: string) {
  // `./database` keeps its opened connection in a module variable; without the reset a second
  // start would get the first one back.
  vi.resetModules();
  const platform = await import("@/platform/sqlite.node");
  platform.setDatabaseFolder(path);
  return { ...(await import("./database")), platform };
}

/** What a killed app leaves behind: its files as they are at this moment. */
async function killed(): Promise<string> {
  // Lies inside the test's folder, so the cleanup after the test removes it too.
  const copy = join(folder, "after-kill");
  await mkdir(copy);
  // The prefix also takes in SQLite's side files such as the write-ahead log, without which the
  // copy could lack committed rows.
  const files = (await readdir(folder)).filter(
    (name) => name.startsWith("lobbit.db") && !name.endsWith("lock"),
  );
  await Promise.all(files.map((name) => copyFile(join(folder, name), join(copy, name))));
  return copy;
}

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), "lobbit-db-"));
});

afterEach(() => rm(folder, { recursive: true, force: true }));

const INSERT = "INSERT INTO meta (k, v) VALUES (?, ?)";

test("a first start makes the tables, and a later one keeps a newer version and every row", async () => {
  const first = await (await start(folder)).getDb();
  const parts = "SELECT name FROM sqlite_master WHERE name NOT LIKE 'sqlite_%' ORDER BY name";
  const made = await first.all<{ name: string }>(parts);
  expect(made.map((row) => row.name).sort()).toEqual(
    [
      ...["events", "logs", "matches", "meta", "people", "tournaments"],
      ...["ev_match", "ev_unsynced", "missing_logs", "unpack_log"],
    ].sort(),
  );
  expect(await first.first("PRAGMA user_version")).toEqual({ user_version: 3 });

  await first.run(INSERT, ["k", "v"]);
  // Phones that have had the app for long lack them.
  for (const newer of ["INDEX ev_unsynced", "TRIGGER unpack_log", "TABLE logs"])
    await first.run(`DROP ${newer}`);
  // Higher than the store's own 3. `prepare` writes the version when the stored one is lower, so 7
  // has to stay.
  await first.run("PRAGMA user_version = 7");
  const second = await (await start(folder)).getDb();
  expect(await second.first("SELECT v FROM meta")).toEqual({ v: "v" });
  expect(await second.first("PRAGMA user_version")).toEqual({ user_version: 7 });
  // The start has put back what was dropped, including the index `missing_logs`, which went with
  // its table.
  expect(await second.all(parts)).toEqual(made);
});

test("callers that arrive during the opening share it", async () => {
  const { getDb } = await start(folder);
  const answers = await Promise.all(Array.from({ length: 10 }, () => getDb()));
  expect(new Set(answers).size).toBe(1);
});

test("a failed opening reaches every caller, and the next call opens the file again", async () => {
  // The folder doesn't exist yet, which makes the opening fail.
  const blocked = join(folder, "not-yet");
  const { getDb } = await start(blocked);
  const answers = await Promise.allSettled([getDb(), getDb()]);
  expect(answers.map((answer) => answer.status)).toEqual(["rejected", "rejected"]);
  await mkdir(blocked);
  expect(await (await getDb()).all("SELECT * FROM matches")).toEqual([]);
});

test("what is written beside a transaction survives its rollback", async () => {
  const db = await (await start(folder)).getDb();
  const failing = db.transaction(async (statements) => {
    await statements.run(INSERT, ["inside", "1"]);
    // Holds the transaction open long enough for the other write to slip into it, if calls didn't
    // wait their turn.
    await new Promise((resolve) => setTimeout(resolve, 5));
    throw new Error("changed its mind");
  });
  const beside = db.run(INSERT, ["beside", "1"]);
  await expect(failing).rejects.toThrow("changed its mind");
  await beside;
  expect(await db.all("SELECT k FROM meta")).toEqual([{ k: "beside" }]);
});

test("an app that is killed inside a transaction finds only what was complete", async () => {
  const db = await (await start(folder)).getDb();
  await db.run(INSERT, ["before", "1"]);
  // The copy is taken before the COMMIT, which follows when this callback returns.
  const copy = await db.transaction(async (statements) => {
    // Large enough that the file itself is half changed, not only the memory.
    await statements.run(INSERT, ["half", "x".repeat(5_000_000)]);
    return killed();
  });
  const restarted = await (await start(copy)).getDb();
  expect(await restarted.all("SELECT k FROM meta")).toEqual([{ k: "before" }]);
});

test("a full disk is named, keeps what was there, and lets go once there is room", async () => {
  const db = await (await start(folder)).getDb();
  await db.run(INSERT, ["before", "1"]);
  const { page_count: pages } = (await db.first<{ page_count: number }>("PRAGMA page_count"))!;
  // Leaves room for two more pages, too few for the large row.
  await db.first(`PRAGMA max_page_count = ${pages + 2}`);
  const large = "x".repeat(100_000);
  const inTransaction = db.transaction((statements) => statements.run(INSERT, ["large", large]));
  await expect(inTransaction).rejects.toThrow(/full/);
  // Tried again outside a transaction: the failed one must not block the connection.
  await expect(db.run(INSERT, ["large", large])).rejects.toThrow(/full/);
  await db.first("PRAGMA max_page_count = 100000");
  // The key is the same as before, so this would fail if either attempt had left its row.
  await db.run(INSERT, ["large", large]);
  expect(await db.all("SELECT k FROM meta ORDER BY k")).toEqual([{ k: "before" }, { k: "large" }]);
});
