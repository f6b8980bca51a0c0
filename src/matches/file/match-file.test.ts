/*
 * Tests MatchFile and the reopening of a finished match against the actual database and document
 * folder under Node. Each test starts with emptied tables and one finished, synced match, to which
 * record adds a point log where one is needed. The cases cover simultaneous changes, deletion,
 * photos when storing fails, taking back the end of a match, and news of a backup.
 */
import { readdir, rm } from "node:fs/promises";
import { join } from "node:path";
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { shortLog } from "@/engine/test-log";
import { documentFolder } from "@/platform/files.node";
import { getDb } from "@/store/database";
import { appendEventRow, getEvents } from "@/store/events";
import { aMatch, anEvent } from "@/store/match-builder";
import { deleteMatch, getMatch, markMatchSynced, saveMatch, updateMatch } from "@/store/matches";
import { getPerson } from "@/store/people";
import { MatchFile } from "./match-file";
import { korrekturArt, matchWiederOeffnen } from "./reopen";

/**
 * Appends the events one after another so that they are stored in the order of the script. The ids
 * of shortLog are kept, because the tests refer to events as e1 or e48.
 */
const record = async (script: string) => {
  for (const event of shortLog(script)) {
    const { seq } = event;
    await appendEventRow(anEvent("match", seq, { id: event.id, event: { ...event, matchId: "match" } }));
  }
};

/**
 * Starts out as synced, so that a test can see a change reset the mark.
 */
const ended = aMatch({
  status: "finished",
  whistle_mode: true,
  winner_side: "A",
  score_summary: "6:0 6:0",
  finished_at: "2025-05-03T09:00:00.000Z",
  synced: true,
});

/**
 * Waits for the first load, so the tests begin with a file that has read its match and not with
 * the state "loading".
 */
async function opened(): Promise<MatchFile> {
  const file = new MatchFile("match");
  await file.load();
  return file;
}

beforeEach(async () => {
  const db = await getDb();
  // The people go too, since a patch of a rating is also written to the player.
  for (const table of ["matches", "events", "people"]) await db.run(`DELETE FROM ${table}`);
  await saveMatch(ended);
});

afterAll(async () => rm(join(await documentFolder(), ".."), { recursive: true }));

test("changes made at the same time are all stored, beside those from elsewhere", async () => {
  await record("aaaaaa aaaaaa");
  const file = await opened();
  // None of these waits for the one before, and updateMatch does not go through the file's queue
  // at all. Two patches set the tournament, and the later one has to win.
  await Promise.all([
    file.patch({ tournament: "Meisterschaft" }),
    file.patch({ itn_b: 5.5, itn_applied: false }),
    updateMatch("match", (stored) => ({ ...stored, location_name: "Wien" })),
    file.annotate({ type: "annotation", targetEventId: "e1", annotationKind: "wing", value: "forehand" }),
    file.patch({ tournament: "Cup" }),
  ]);
  const match = await getMatch("match");
  expect(match).toMatchObject({ tournament: "Cup", itn_b: 5.5, location_name: "Wien", synced: false });
  expect(file.current().match).toEqual(match);
  // The annotation is part of this count; 49 would mean that it got lost among the changes to the
  // match.
  expect(await getEvents("match")).toHaveLength(50);
  expect(await getPerson("Berta")).toMatchObject({ itn: 5.5 });
});

test("a match that was deleted meanwhile stays deleted", async () => {
  const file = await opened();
  await deleteMatch("match");
  // Resolves without an error: a patch must neither bring the deleted row back nor fail, it only
  // turns the view to "gone".
  await file.patch({ tournament: "Cup" });
  expect(file.current().state).toBe("gone");
  expect(await getMatch("match")).toBeNull();
});

test("the old photo goes only when the match has the new one", async () => {
  // Only the handling of files is tested, so the module's own file serves as the picture.
  const taken = import.meta.url;
  const photos = async () => (await readdir(await documentFolder())).filter((name) => name.endsWith(".jpg"));
  const file = await opened();
  await file.setPhoto(taken);
  const first = (await getMatch("match"))?.photo_uri;
  expect(await photos()).toEqual([first]);

  // Makes updates of the table fail. setPhoto copies the picture before it writes the match, so
  // the new copy must be removed again while the old photo, still named by the match, stays.
  await (await getDb()).run(
    "CREATE TRIGGER full BEFORE UPDATE ON matches BEGIN SELECT RAISE(ABORT, 'full'); END",
  );
  vi.setSystemTime(Date.now() + 1000);
  await expect(file.setPhoto(taken)).rejects.toThrow();
  await expect(file.setPhoto(null)).rejects.toThrow();
  expect(await photos()).toEqual([first]);
  expect(file.current().photo).toContain(first);
  await (await getDb()).run("DROP TRIGGER full");

  await file.setPhoto(taken);
  // One file is left, the one the match names: the old photo was deleted after the write went
  // through.
  expect(await photos()).toEqual([(await getMatch("match"))?.photo_uri]);
  await file.setPhoto(null);
  expect(await photos()).toEqual([]);
  expect(file.current().photo).toBeNull();
});

// The last two columns are the kind of correction and the number of the event taken back. Each
// letter a or b is a game of four points, so "aaa r" has 12 points and the retirement is e13,
// while "ab w" has 8 and the whistle is e9.
test.each([
  ["a point", "aaaaaa aaaaaa", "punkt", 48],
  ["a retirement", "aaa r", "ende", 13],
  ["the whistle", "ab w", "ende", 9],
])(
  "reopening a match takes %s back and keeps what was changed meanwhile",
  async (_, script, kind, undone) => {
    await record(script);
    expect(await korrekturArt("match")).toBe(kind);
    // The call below still passes the older row without this tournament. "Cup" survives only if
    // reopening changes the stored row and does not write back the one passed in.
    await updateMatch("match", (stored) => ({ ...stored, tournament: "Cup" }));
    expect(await matchWiederOeffnen(ended)).toBe(true);
    const open = {
      status: "live",
      winner_side: null,
      score_summary: null,
      finished_at: null,
      tournament: "Cup",
    };
    expect(await getMatch("match")).toMatchObject({ ...open, synced: false });
    // The log is not shortened: the last step is taken back by a further event that names it.
    expect((await getEvents("match")).at(-1)?.event).toMatchObject({
      type: "undo",
      targetEventId: `e${undone}`,
    });
  },
);

test("a correction cut off by the end of the app takes nothing more back", async () => {
  await record("aaaa b");
  expect(await matchWiederOeffnen(ended)).toBe(true);
  const log = await getEvents("match");
  // Puts the finished row back while the undo stays in the log, as if the app had ended between
  // the two writes.
  await saveMatch(ended);
  expect(await matchWiederOeffnen(ended)).toBe(true);
  // The second call may only repair the row. Another undo here would cost the player one more
  // point.
  expect(await getEvents("match")).toEqual(log);
  expect(await getMatch("match")).toMatchObject({ status: "live", finished_at: null });
});

test("a result without points has nothing to take back", async () => {
  expect(await matchWiederOeffnen(ended)).toBe(false);
  // An empty script leaves no point to take back either, so the answer stays false and the row
  // untouched.
  await record("");
  expect(await matchWiederOeffnen(ended)).toBe(false);
  expect(await getMatch("match")).toEqual(ended);
});

test("an open file hears that its match was backed up meanwhile", async () => {
  await updateMatch("match", (stored) => ({ ...stored, synced: false }));
  const file = new MatchFile("match");
  const stop = file.follow();
  // follow loads in the background, hence the polling. The file must have seen false first, or its
  // first load could already read the synced row and the test would prove nothing.
  await expect.poll(() => file.current().match?.synced).toBe(false);
  await markMatchSynced("match");
  await expect.poll(() => file.current().match?.synced).toBe(true);
  stop();
});
