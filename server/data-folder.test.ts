/*
 * Runs the backend on a temporary folder and checks what is still there after a kill, a regular
 * close and a change of the tables. Each test gets its own folder through the shared variable
 * `folder` and opens it more than once. Whoever holds the folder must have closed it or died
 * before the next start, which is otherwise refused. Only the kill needs a second process; the
 * other tests start the backend in their own.
 */
import { type ChildProcess, spawn } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { afterEach, beforeEach, expect, test } from "vitest";
import { startBackend } from "./backend";
import { signIn } from "./testing";

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), "lobbit-"));
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

/**
 * Runs through `--eval` in the child. The paths come from the environment, so none has to be
 * quoted inside the code, and `startProcess` waits for the printed line.
 */
const START = `
  require(process.env.BACKEND).startBackend({ dataDir: process.env.FOLDER })
    .then(({ url }) => console.log("running at " + url));`;

/** The backend as a process of its own, which can be killed. */
async function startProcess(): Promise<{ process: ChildProcess; url: string }> {
  const BACKEND = fileURLToPath(new URL("backend.ts", import.meta.url));
  const child = spawn(process.execPath, ["--import", "tsx", "--eval", START], {
    env: { ...process.env, BACKEND, FOLDER: folder },
  });
  // Settles once: after the URL has come, the later exit no longer matters. An exit before that
  // rejects with everything printed so far, which shows why the start failed.
  return new Promise((resolve, reject) => {
    let output = "";
    const read = (chunk: Buffer) => {
      output += chunk;
      const url = /running at (\S+)/.exec(output)?.[1];
      if (url) resolve({ process: child, url });
    };
    child.stdout.on("data", read);
    child.stderr.on("data", read);
    child.once("exit", () => reject(new Error(output)));
  });
}

const end = (child: ChildProcess, signal: NodeJS.Signals) =>
  new Promise((resolve) => {
    // Listens before the signal goes out, so the exit cannot be missed.
    child.once("exit", resolve);
    child.kill(signal);
  });

test("a kill in the middle of writes loses nothing that was answered", async () => {
  const { process: child, url } = await startProcess();
  const confirmed: string[] = [];
  const write = async (source: string) => {
    const response = await fetch(`${url}/rest/v1/crash_reports`, {
      method: "POST",
      body: JSON.stringify({ source, report: "x".repeat(5000) }),
    });
    // Only a 201 counts as a promise. A write that the kill cut off may be in the table or not,
    // and the comparison at the end ignores it.
    if (response.status === 201) confirmed.push(source);
  };
  // These loops have no end of their own: each stops when its `fetch` fails after the kill. Names
  // such as `2-17` are unique, so they can be compared as a set.
  const writers = [1, 2, 3].map(async (writer) => {
    for (let n = 0; ; n++) await write(`${writer}-${n}`);
  });
  // Attached before the kill, so that the failing writers are never unhandled rejections.
  const stopped = Promise.allSettled(writers);
  await expect.poll(() => confirmed.length).toBeGreaterThan(50);
  await end(child, "SIGKILL");
  await stopped;

  const backend = await startBackend({ dataDir: folder });
  const { rows } = await backend.db.query<{ source: string }>("select source from crash_reports");
  await backend.close();
  const kept = new Set(rows.map((row) => row.source));
  expect(confirmed.filter((source) => !kept.has(source))).toEqual([]);
});

test("a folder in use is refused, and free again after the end", async () => {
  const first = await startBackend({ dataDir: folder });
  await expect(startBackend({ dataDir: folder })).rejects.toThrow("in use");
  await first.close();
  await (await startBackend({ dataDir: folder })).close();
});

test("accounts, sessions and files outlive a restart and a change of the tables", async () => {
  let backend = await startBackend({ dataDir: folder });
  const { client, id } = await signIn(backend, "anna@example.org", "Anna");
  const { data: session } = await client.auth.getSession();
  await client.storage.from("match-photos").upload(`${id}/a.jpg`, new Uint8Array([1, 2, 255]), {
    contentType: "image/jpeg",
  });
  // As if an older version of the tables had written this folder, when clubs could have longer names.
  await backend.db.exec("drop trigger refuse on profiles; update profiles set home_club = repeat('x', 1000)");
  // `openCurrent` compares this comment with `schemaVersion()`; "older" differs, so the rows move
  // into a new database. There `bio` is not among the common columns and stays null.
  await backend.db.exec("alter table profiles drop column bio; comment on schema public is 'older'");
  await backend.close();

  backend = await startBackend({ dataDir: folder });
  const ask = (path: string) =>
    fetch(backend.url + path, { headers: { authorization: `Bearer ${session.session?.access_token}` } });
  // The token was issued before the restart, so it is accepted only if the signing key came back
  // from the folder. The long club shows that rows are copied without the triggers.
  expect(await (await ask("/rest/v1/profiles?select=display_name,bio,home_club")).json()).toEqual([
    { display_name: "Anna", bio: null, home_club: "x".repeat(1000) },
  ]);
  expect((await ask("/auth/v1/user")).status).toBe(200);
  const photo = await ask(`/storage/v1/object/public/match-photos/${id}/a.jpg`);
  expect([...new Uint8Array(await photo.arrayBuffer())]).toEqual([1, 2, 255]);
  await backend.close();
});
