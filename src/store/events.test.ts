/*
 * Checks how event logs are stored and read back, against one database that all these tests share
 * and that is emptied of matches and events before each. Rows go in through `appendEventRow` and
 * `saveMatch` and are read singly, in blocks of ids, or by what is still unsynced. The cases
 * centre on conflicts, order, block borders and damaged rows.
 */
import { beforeEach, expect, test } from "vitest";
import { getDb } from "./database";
import {
  appendEventRow,
  eventStaende,
  getEvents,
  getEventsVieler,
  hatEvents,
  markEventsSynced,
  offeneMatchIds,
  unsyncedEvents,
} from "./events";
import { aMatch, anEvent } from "./match-builder";
import { markMatchSynced, saveMatch, unsyncedMatches } from "./matches";

beforeEach(async () => {
  const db = await getDb();
  await db.run("DELETE FROM matches");
  await db.run("DELETE FROM events");
});

test("of two events for one place in the log exactly one is stored", async () => {
  await appendEventRow(anEvent("m", 0));
  // Both inserts are under way together; the first in the queue takes the place, and the unique
  // pair of match and `seq` turns the second away.
  const race = await Promise.all([
    appendEventRow(anEvent("m", 1, { id: "one" })),
    appendEventRow(anEvent("m", 1, { id: "two" })),
  ]);
  expect(race).toEqual([true, false]);
  // Place 2 is free, but the id is taken, and that alone is enough to refuse the event.
  expect(await appendEventRow(anEvent("m", 2, { id: "one" }))).toBe(false);
  expect((await getEvents("m")).map((row) => row.id)).toEqual(["m-0", "one"]);
});

test("a log comes back in order and as it was entered", async () => {
  const log = [0, 1, 2].map((seq) => anEvent("m", seq));
  for (const row of [log[2]!, log[0]!, log[1]!]) await appendEventRow(row);
  expect(await getEvents("m")).toEqual(log);
  // `hatEvents` looks the ids up in `matches`, so without these rows even "m" would be missing
  // from the answer.
  for (const id of ["m", "other"]) await saveMatch(aMatch({ id }));
  expect(await hatEvents(["m", "other"])).toEqual(new Set(["m"]));
});

test("the logs of many matches come in one go, each under its match", async () => {
  // With 500 ids to a block this makes blocks of 500, 500 and 201, and the three logs fall into
  // one each.
  const matches = Array.from({ length: 1201 }, (_, index) => `m${index}`);
  for (const id of ["m0", "m700", "m1200"]) {
    await appendEventRow(anEvent(id, 0));
    await appendEventRow(anEvent(id, 1));
  }
  // Named twice, in two different questions to the database.
  const logs = await getEventsVieler([...matches, "m0"]);
  expect(logs.size).toBe(1201);
  expect(logs.get("m1")).toEqual([]);
  expect(["m0", "m700", "m1200"].map((id) => logs.get(id)?.map((row) => row.seq))).toEqual([
    [0, 1],
    [0, 1],
    [0, 1],
  ]);
  // Matches without events are absent here, whereas `getEventsVieler` gives them an empty log.
  expect(await eventStaende(matches)).toEqual(
    new Map(["m0", "m700", "m1200"].map((id) => [id, { seq: 1, anzahl: 2 }])),
  );
});

test("one damaged event leaves the other matches' logs readable", async () => {
  await appendEventRow(anEvent("sound", 0));
  await appendEventRow(anEvent("damaged", 0));
  await appendEventRow(anEvent("damaged", 1));
  await (await getDb()).run("UPDATE events SET event = '{' WHERE id = 'damaged-0'");
  const logs = await getEventsVieler(["sound", "damaged"]);
  // The intact second event of "damaged" is dropped as well, since a log with a gap would give a
  // wrong score.
  expect([logs.get("sound")?.length, logs.get("damaged")?.length]).toEqual([1, 0]);
});

test("a match is open for the backup while its row or any event is missing there", async () => {
  await saveMatch(aMatch({ id: "row", synced: false }));
  await saveMatch(aMatch({ id: "log", synced: true }));
  await saveMatch(aMatch({ id: "done", synced: true }));
  await appendEventRow(anEvent("log", 0, { synced: true }));
  await appendEventRow(anEvent("log", 1));
  await appendEventRow(anEvent("done", 0));
  await markEventsSynced(["done-0"]);
  expect(await offeneMatchIds()).toEqual(new Set(["row", "log"]));
  // This one looks at the match rows alone, so "log", whose row is synced, isn't among them.
  expect((await unsyncedMatches()).map((match) => match.id)).toEqual(["row"]);
  expect((await unsyncedEvents("log")).map((row) => row.seq)).toEqual([1]);
  await markMatchSynced("row");
  expect(await offeneMatchIds()).toEqual(new Set(["log"]));
});
