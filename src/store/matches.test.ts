/*
 * Checks how stored matches and the one list in memory stay in step. Tests write through
 * saveMatch, updateMatch or deleteMatch, or damage a row with raw SQL, then compare fresh reads
 * with cachedMatches and matchCacheStand. Several start calls without awaiting them, because the
 * order in which reads and writes overlap is what they are about.
 */
import { beforeEach, expect, test } from "vitest";
import { getDb } from "./database";
import { appendEventRow, getEvents } from "./events";
import { aMatch, anEvent } from "./match-builder";
import {
  cachedMatches,
  deleteMatch,
  getMatch,
  listAllMatches,
  listMatches,
  matchCacheStand,
  saveMatch,
  updateMatch,
} from "./matches";
import { showMatchesOf } from "./viewer";

const ids = (matches: { id: string }[] | null) => matches?.map((match) => match.id);

beforeEach(async () => {
  // These raw deletes do not pass through invalidateMatchCache. A list kept from the previous test
  // is dropped by the saveMatch with which each test begins.
  const db = await getDb();
  await db.run("DELETE FROM matches");
  await db.run("DELETE FROM events");
  showMatchesOf(null);
});

test("a match comes back with every field, those of other parts of the app included", async () => {
  const match = {
    ...aMatch({ discipline: "doubles", first_servers: { A: 1, B: 0 } }),
    somebody_elses: [1, "ü"],
  };
  await saveMatch(match);
  expect(await getMatch("match")).toEqual(match);
  expect(await getMatch("another")).toBeNull();
});

test("a changed match keeps its place in the list", async () => {
  await saveMatch(aMatch({ id: "older", created_at: "2025-05-01T08:00:00.000Z" }));
  await saveMatch(aMatch({ id: "newer", created_at: "2025-05-02T08:00:00.000Z" }));
  // The upsert leaves the created_at column as first inserted, and the list is ordered by that
  // column. Otherwise May 9 would move this match ahead of May 2.
  await saveMatch(aMatch({ id: "older", created_at: "2025-05-09T08:00:00.000Z", status: "finished" }));
  const [newer, older] = await listMatches();
  expect(ids([newer!, older!])).toEqual(["newer", "older"]);
  expect(older?.status).toBe("finished");
});

test("a list is read once until the next write, and belongs to whoever asked", async () => {
  await saveMatch(aMatch());
  expect(cachedMatches()).toBeNull();
  // The second call joins the read that the first began. Each caller gets an array of its own, so
  // the pop does not reach the other, but the records in them are the same objects.
  const [first, second] = await Promise.all([listMatches(), listMatches()]);
  first.pop();
  expect(ids(second)).toEqual(["match"]);
  expect(second[0]).toBe(cachedMatches()?.[0]);
  const stand = matchCacheStand();
  await appendEventRow(anEvent("match", 0));
  expect(cachedMatches()).toBeNull();
  expect(matchCacheStand()).toBe(stand + 1);
});

test("a list that a write overtook is not kept", async () => {
  await saveMatch(aMatch({ id: "first" }));
  const overtaken = listMatches();
  // If the write ends first, the read sees a changed generation and does not keep its list; if the
  // read ends first, the write clears what it kept. Either way the cache is empty.
  const saving = saveMatch(aMatch({ id: "second" }));
  expect(ids(await overtaken)).toEqual(["first"]);
  await saving;
  expect(cachedMatches()).toBeNull();
  expect(ids(await listMatches())).toHaveLength(2);
});

test("a match deleted while the list is loading does not come back with it", async () => {
  await saveMatch(aMatch());
  await appendEventRow(anEvent("match", 0));
  const loading = listMatches();
  await deleteMatch("match");
  await loading;
  expect(await listMatches()).toEqual([]);
  expect(await getEvents("match")).toEqual([]);
});

test("players that no screen could show are mended when read", async () => {
  // The number becomes "7", the null entry is dropped and the missing name becomes an empty text.
  // The stored row keeps the odd values, as the mending happens on reading.
  const odd = [{ side: "A", player_id: "1", display_name: 7 }, null, { side: "B", player_id: "2" }];
  await saveMatch(aMatch({ id: "odd", players: odd as never }));
  expect((await listMatches())[0]?.players.map((player) => player.display_name)).toEqual(["7", ""]);
});

test("a damaged row is missing alone", async () => {
  await saveMatch(aMatch({ id: "sound" }));
  await saveMatch(aMatch({ id: "damaged" }));
  // The cut-off JSON makes the parser throw. The list catches that per row, while getMatch passes
  // it on to its caller.
  await (await getDb()).run("UPDATE matches SET data = '{\"id\":' WHERE id = 'damaged'");
  expect(ids(await listMatches())).toEqual(["sound"]);
  await expect(getMatch("damaged")).rejects.toThrow();
});

test("changes at the same time build on each other, and a deleted match stays deleted", async () => {
  await saveMatch(aMatch());
  await Promise.all([
    updateMatch("match", (stored) => ({ ...stored, location_name: "Wien" })),
    updateMatch("match", (stored) => ({ ...stored, photo_uri: "photo.jpg" })),
  ]);
  expect(await getMatch("match")).toMatchObject({ location_name: "Wien", photo_uri: "photo.jpg" });
  // The deletion comes first, so the update finds no row and writes nothing. Writing without that
  // look would insert the match again.
  const [, late] = await Promise.all([
    deleteMatch("match"),
    updateMatch("match", (stored) => ({ ...stored, synced: true })),
  ]);
  expect(late).toBeNull();
  expect(await getMatch("match")).toBeNull();
});

test("screens see guest matches and the signed-in account's, the sync sees all", async () => {
  await saveMatch(aMatch({ id: "guest" }));
  await saveMatch(aMatch({ id: "anna", tracker_profile_id: "anna" }));
  await saveMatch(aMatch({ id: "berta", tracker_profile_id: "berta" }));
  showMatchesOf("anna");
  expect(ids(await listMatches())?.sort()).toEqual(["anna", "guest"]);
  expect(ids(cachedMatches())?.sort()).toEqual(["anna", "guest"]);
  expect([(await getMatch("anna"))?.id, await getMatch("berta")]).toEqual(["anna", null]);
  expect(await listAllMatches()).toHaveLength(3);
  const stand = matchCacheStand();
  showMatchesOf(null);
  // The cache holds the matches of all accounts and is filtered on each call, so switching the
  // viewer needs no new read. The stand must still grow, or screens would keep the old selection.
  expect(ids(cachedMatches())).toEqual(["guest"]);
  expect(matchCacheStand()).toBeGreaterThan(stand);
});
