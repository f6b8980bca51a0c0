/*
 * Checks how a backup is written to the device: entries are split into blocks, unusable ones are
 * turned away, and each remaining match is stored with its log unless the device has it already.
 * Several tests then go on with the ordinary event functions, to show that a restored log behaves
 * like a recorded one. The tables are emptied before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { getDb } from "./database";
import { appendEventRow, eventStaende, getEvents, getEventsVieler, offeneMatchIds } from "./events";
import { storeLogs } from "./logs/missing-logs";
import { aMatch, anEvent } from "./match-builder";
import { getMatch, saveMatch } from "./matches";
import {
  type RestoreEntry,
  restoreBloecke,
  restoreEintragBrauchbar,
  schreibeRestoreBatch,
} from "./restore-batch";
import type { MatchRow } from "./types";

/**
 * Events take the places 0 to events - 1, so the next free place equals the number given here.
 */
const entry = (id: string, events: number, fields: Partial<MatchRow> = {}): RestoreEntry => ({
  match: aMatch({ id, synced: true, ...fields }),
  events: Array.from({ length: events }, (_, seq) => anEvent(id, seq, { synced: true })),
});

const entries = (count: number, events: number) =>
  Array.from({ length: count }, (_, index) => entry(`m${index}`, events));

beforeEach(async () => {
  const db = await getDb();
  // The test that creates this trigger does not drop it, so it would go on failing writes in later
  // tests.
  await db.run("DROP TRIGGER IF EXISTS failing");
  await db.run("DELETE FROM matches");
  await db.run("DELETE FROM events");
  await db.run("DELETE FROM logs");
});

// With 10 events each, 50 matches stay far below 2000 rows, so the number of matches ends the
// block. Two logs of 999 events still fit, a third does not. The log of 2500 is over the limit by
// itself and is not split, but shares its block with nobody.
test.each([
  ["at most 50 matches", entries(120, 10), [50, 50, 20]],
  ["at most 2000 rows", entries(5, 999), [2, 2, 1]],
  ["a longer log alone", [entry("a", 1), entry("b", 2500), entry("c", 1)], [1, 1, 1]],
  ["nothing", [], []],
])("blocks hold %s", (_rule, all, sizes) => {
  expect(restoreBloecke(all).map((block) => block.length)).toEqual(sizes);
});

test("restored matches come back as they were backed up", async () => {
  const doubled = entry("m1", 3, { score_summary: '6:4 "ret."', location_name: "Sankt Pölten 🎾" });
  // The id m1 comes twice. The first entry, with 3 events, is kept; the second counts neither as
  // created nor as unusable.
  const result = await schreibeRestoreBatch([doubled, entry("m2", 0), entry("m1", 5)]);
  expect(result).toEqual({ angelegt: 2, unbrauchbar: 0 });
  expect(await getMatch("m1")).toEqual(doubled.match);
  expect(await getEvents("m1")).toEqual(doubled.events);
});

test("a restored log goes on like any other", async () => {
  const restored = entry("m", 3);
  await schreibeRestoreBatch([restored, entry("other", 2)]);
  const next = anEvent("m", 3);
  // Places start at 0, so three events end at place 2: seq is the last place and anzahl the count.
  expect(await eventStaende(["m", "other"])).toEqual(
    new Map([
      ["m", { seq: 2, anzahl: 3 }],
      ["other", { seq: 1, anzahl: 2 }],
    ]),
  );
  // The place of its last event is taken.
  expect(await appendEventRow(anEvent("m", 2, { id: "late" }))).toBe(false);
  expect(await appendEventRow(next)).toBe(true);
  expect(await getEvents("m")).toEqual([...restored.events, next]);
  expect((await eventStaende(["m"])).get("m")).toEqual({ seq: 3, anzahl: 4 });
  // Only "m" has an event that was not sent yet, the one just added. The restored events are
  // marked as synced.
  expect(await offeneMatchIds()).toEqual(new Set(["m"]));
  expect((await getEventsVieler(["m", "other"])).get("other")).toHaveLength(2);
});

test("a log that is still to come takes no event, and comes once", async () => {
  // Null says that a log exists but has not arrived, whereas an empty list is a log without
  // points.
  await schreibeRestoreBatch([{ ...entry("m", 0), events: null }]);
  await expect(appendEventRow(anEvent("m", 0))).rejects.toThrow("not here yet");
  // The match is left out of the result instead of getting an empty list, so a caller can tell a
  // missing log from an empty one.
  expect((await getEventsVieler(["m"])).has("m")).toBe(false);
  const { match, events } = entry("m", 2, { status: "finished", score_summary: "6:0 6:0" });
  await storeLogs([{ match_id: "m", match, log: JSON.stringify(events) }]);
  // The log is here by now, so this second delivery changes nothing. Otherwise the empty list
  // would wipe out both events and the plain match would undo the final score.
  await storeLogs([{ match_id: "m", match: aMatch({ id: "m" }), log: "[]" }]);
  expect(await getEvents("m")).toEqual(events);
  expect(await getMatch("m")).toMatchObject({ status: "finished", score_summary: "6:0 6:0" });
});

test("what is on the device wins, with its shorter log", async () => {
  await saveMatch(aMatch({ id: "m", location_name: "here" }));
  await appendEventRow(anEvent("m", 0));
  // The backup has five events against one here, but a longer log does not win. Match and log are
  // both left as they are, and the entry is not counted as unusable.
  expect(await schreibeRestoreBatch([entry("m", 5)])).toEqual({ angelegt: 0, unbrauchbar: 0 });
  expect((await getMatch("m"))?.location_name).toBe("here");
  expect(await getEvents("m")).toHaveLength(1);
});

// Each case spoils a sound entry in a single place, so that fault alone can be the reason for the
// rejection.
test.each<[string, (sound: RestoreEntry) => unknown]>([
  ["no match", (sound) => ({ ...sound, match: null })],
  ["an empty id", (sound) => ({ ...sound, match: { ...sound.match, id: "" } })],
  ["no creation time", (sound) => ({ ...sound, match: { ...sound.match, created_at: undefined } })],
  ["no log", (sound) => ({ ...sound, events: undefined })],
  ["another match's event", (sound) => ({ ...sound, events: [...sound.events, anEvent("other", 9)] })],
  ["an event without content", (sound) => ({ ...sound, events: [{ ...sound.events[0], event: null }] })],
  ["a place that is no number", (sound) => ({ ...sound, events: [{ ...sound.events[0], seq: "0" }] })],
])("an entry with %s is rejected alone", async (_fault, damage) => {
  const damaged = damage(entry("damaged", 2)) as RestoreEntry;
  expect(restoreEintragBrauchbar(damaged)).toBe(false);
  // The damaged entry comes first and is counted, and the sound one after it is still written.
  expect(await schreibeRestoreBatch([damaged, entry("sound", 2)])).toEqual({ angelegt: 1, unbrauchbar: 1 });
});

test("a backup without players does not hold back the others", async () => {
  const { players: _, ...match } = aMatch({ id: "bare" });
  const bare = { match: match as MatchRow, events: [] };
  expect(await schreibeRestoreBatch([entry("m1", 1), bare])).toEqual({ angelegt: 2, unbrauchbar: 0 });
  // The missing players are read back as an empty list, so callers can go through them without a
  // check.
  expect((await getMatch("bare"))?.players).toEqual([]);
});

test("a failed block leaves nothing behind, the others are written, and the failure is told", async () => {
  const db = await getDb();
  // The trigger fails the write of one log in the middle of the second block. ABORT takes back
  // only the statement that failed, so the rest of the block has to be undone by its transaction.
  await db.run(`CREATE TRIGGER failing BEFORE INSERT ON logs WHEN new.match_id = 'm60'
    BEGIN SELECT RAISE(ABORT, 'no more room'); END`);
  const all = entries(120, 2);
  const ids = all.map(({ match }) => match.id);
  await expect(schreibeRestoreBatch(all)).rejects.toThrow("no more room");
  // The blocks are m0 to m49, m50 to m99 and m100 to m119. The second is lost, which leaves 50 +
  // 20 = 70, so the last block was written although the one before it had failed.
  expect(await db.first("SELECT COUNT(*) AS matches FROM matches")).toEqual({ matches: 70 });
  expect((await eventStaende(ids)).size).toBe(70);
  // The trigger does not concern m50, but it shares the block with m60 and goes with it.
  expect(await getMatch("m50")).toBeNull();
});
