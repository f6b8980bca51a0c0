/*
 * Checks what becomes of matches, logs and tournaments on a device that several accounts have
 * used: what is purged, detached, hidden or exported. The tests save records for anna, berta and
 * nobody, act for one account and read back what is left. The tables are emptied before each test,
 * but the account set by showMatchesOf is not reset, so a test added after those that set it
 * starts with berta as the viewer.
 */
import { basename, dirname } from "node:path";
import { fileURLToPath } from "node:url";
import { beforeEach, expect, test } from "vitest";
import { openDatabase, setDatabaseFolder } from "@/platform/sqlite.node";
import { getDb } from "./database";
import { appendEventRow, getEvents } from "./events";
import { aMatch, anEvent } from "./match-builder";
import { getMatch, listAllMatches, saveMatch } from "./matches";
import {
  entkoppleMatchesVon,
  exportRecords,
  purgeMatchesOfOtherAccounts,
  purgeTournamentsOfOtherAccounts,
} from "./ownership";
import type { Tournament } from "./tournament";
import { getTournament, listTournaments, saveTournament, updateTournament } from "./tournaments";
import { showMatchesOf } from "./viewer";

/**
 * The defaults describe a backed-up tournament without an owner. The given fields are spread last
 * and win, so a test names only what matters to it.
 */
const aTournament = (fields: Partial<Tournament>): Tournament => ({
  id: "t",
  name: "Stadtmeisterschaft",
  status: "active",
  events: [],
  owner_profile_id: null,
  created_at: "2025-05-03T08:00:00.000Z",
  synced: true,
  ...fields,
});

beforeEach(async () => {
  const db = await getDb();
  // A table name cannot be bound as an SQL parameter, so it is put into the text.
  for (const table of ["matches", "events", "tournaments"]) await db.run(`DELETE FROM ${table}`);
});

test("another account's matches go only when the backend has all of them", async () => {
  // Another account and synced: with these two fields alone a match may be purged. The records
  // below differ from that in one respect each, apart from the first, which is the one to go.
  const berta = { tracker_profile_id: "berta", synced: true };
  await saveMatch(aMatch({ id: "backed up", ...berta }));
  await appendEventRow(anEvent("backed up", 0, { synced: true }));
  // Backed up once while it was live; the points since then exist only here.
  await saveMatch(aMatch({ id: "live", ...berta }));
  await appendEventRow(anEvent("live", 0, { synced: true }));
  await appendEventRow(anEvent("live", 1));
  await saveMatch(aMatch({ id: "never sent", ...berta, synced: false }));
  await saveMatch(aMatch({ id: "photographed", ...berta, photo_uri: "photo.jpg" }));
  // Without a tracker the comparison in the query is NULL <> 'anna', which gives NULL and not
  // true. That is what keeps guest matches from being purged.
  await saveMatch(aMatch({ id: "guest", synced: true }));
  await saveMatch(aMatch({ id: "own", tracker_profile_id: "anna", synced: true }));
  await saveMatch(aMatch({ id: "damaged", ...berta }));
  // With invalid JSON the owner reads as NULL, so this row is passed over like a guest's and does
  // not make the purge fail.
  await (await getDb()).run("UPDATE matches SET data = '{' WHERE id = 'damaged'");

  // One row deleted means that the damaged one is still in the table, although the list below does
  // not show it.
  expect(await purgeMatchesOfOtherAccounts("anna")).toBe(1);
  expect((await listAllMatches()).map((match) => match.id).sort()).toEqual([
    "guest",
    "live",
    "never sent",
    "own",
    "photographed",
  ]);
  expect(await getEvents("live")).toHaveLength(2);
  expect(await getEvents("backed up")).toEqual([]);
});

test("the matches of a deleted account become guest matches that are sent again", async () => {
  const match = aMatch({ id: "anna", tracker_profile_id: "anna", synced: true });
  await saveMatch(match);
  await saveMatch(aMatch({ id: "berta", tracker_profile_id: "berta", synced: true }));
  expect(await entkoppleMatchesVon("anna")).toBe(1);
  // Comparing the whole match shows that only the owner and the flag were changed inside the
  // stored JSON.
  expect(await getMatch("anna")).toEqual({ ...match, tracker_profile_id: null, synced: false });
  expect(await getMatch("berta")).toMatchObject({ tracker_profile_id: "berta", synced: true });
  // The flag is kept twice, in the JSON and in a column. This query looks at the column, which
  // json_set does not touch and the update must set by itself.
  const open = await (await getDb()).all("SELECT id FROM matches WHERE synced = 0");
  expect(open).toEqual([{ id: "anna" }]);
});

test("another account's tournaments go once they are backed up", async () => {
  await saveTournament(aTournament({ id: "backed up", owner_profile_id: "berta" }));
  await saveTournament(aTournament({ id: "never sent", owner_profile_id: "berta", synced: false }));
  await saveTournament(aTournament({ id: "nobody's" }));
  await saveTournament(aTournament({ id: "own", owner_profile_id: "anna" }));
  expect(await purgeTournamentsOfOtherAccounts("anna")).toBe(1);
  expect((await listTournaments()).map((tournament) => tournament.id).sort()).toEqual([
    "never sent",
    "nobody's",
    "own",
  ]);
});

test("tournaments come newest first, and changes at the same time build on each other", async () => {
  await saveTournament(aTournament({ id: "old", created_at: "2024-01-01T00:00:00.000Z" }));
  await saveTournament(aTournament({ id: "new" }));
  await saveTournament(aTournament({ id: "old", created_at: "2026-01-01T00:00:00.000Z" }));
  // The second save gave "old" a date in 2026, yet "new" from 2025 still comes first. Saving a
  // tournament again does not move it in the list.
  expect((await listTournaments()).map((tournament) => tournament.id)).toEqual(["new", "old"]);
  // Both changes are under way at once. If each started from the same stored tournament, the later
  // write would drop the other's field.
  await Promise.all([
    updateTournament("new", (stored) => ({ ...stored, location_name: "Graz" })),
    updateTournament("new", (stored) => ({ ...stored, status: "finished" })),
  ]);
  expect(await getTournament("new")).toMatchObject({ location_name: "Graz", status: "finished" });
  expect(await updateTournament("missing", (stored) => stored)).toBeNull();
});

test("nobody sees the tournaments that another account has left on the device", async () => {
  await saveTournament(aTournament({ id: "never sent", owner_profile_id: "berta", synced: false }));
  await saveTournament(aTournament({ id: "nobody's" }));
  showMatchesOf("anna");
  expect((await listTournaments()).map((tournament) => tournament.id)).toEqual(["nobody's"]);
  expect(await getTournament("never sent")).toBeNull();
  showMatchesOf("berta");
  // The tournament was hidden from anna, not deleted, so it is there again for its owner.
  expect(await getTournament("never sent")).not.toBeNull();
});

test("what is taken along holds nothing of accounts that used the device before", async () => {
  await saveMatch(aMatch({ id: "hers", tracker_profile_id: "berta", location_name: "Graz" }));
  await appendEventRow(anEvent("hers", 0));
  await saveMatch(aMatch({ id: "own", tracker_profile_id: "anna" }));
  await saveMatch(aMatch({ id: "guest" }));
  await saveTournament(aTournament({ id: "hers", owner_profile_id: "berta", location_name: "Graz" }));
  await saveTournament(aTournament({ id: "own", owner_profile_id: "anna" }));
  showMatchesOf("anna");
  const file = fileURLToPath(await exportRecords());
  // The export gives one file address, while a database is opened by its name within a folder, so
  // the path is split in two.
  setDatabaseFolder(dirname(file));
  const copy = await openDatabase(basename(file));
  const held =
    "SELECT id FROM matches UNION ALL SELECT match_id FROM events UNION ALL SELECT id FROM tournaments";
  // The two "own" are a match and a tournament; UNION ALL keeps both. No third one comes from the
  // events, because the log of "hers" left the copy together with its match.
  expect(await copy.all(held)).toEqual([{ id: "guest" }, { id: "own" }, { id: "own" }]);
  expect(await getMatch("hers")).toBeNull();
  // Records are removed from the copy alone. On the device berta's match was merely hidden, and
  // she can still read it.
  showMatchesOf("berta");
  expect(await getMatch("hers")).not.toBeNull();
});
