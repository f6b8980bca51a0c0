/*
 * Tests how favourites become rows, both from lists handed in and from rows that a test backend
 * serves. The tests share one signed-in server, so rows, stars and faults set by one remain for
 * the next unless they are cleared.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";
import { fmtDateTime } from "@/i18n/formats";
import type { Favorite } from "./favorite";

const { server, insert } = await startSignedIn();
/**
 * Imported dynamically because static imports would be evaluated before startSignedIn has run.
 */
const { FENSTER, favoritePlayers, favoriteResults, favoriteUpcoming } = await import("./pulse");
const { addFavorite } = await import("./favorites");
afterAll(() => server.close());

const favorite = (ref_key: string, ref_type: Favorite["ref_type"] = "oetv"): Favorite => ({
  ...{ ref_type, ref_key, display_name: null, created_at: "2026-01-01", synced: true },
});
/**
 * The cast allows the fields that these tests don't need to be left out. Values in more come last
 * and so replace the defaults.
 */
const result = (refKey: string, more: Partial<FavoriteResult> = {}) =>
  ({
    source: "oetv",
    refKey,
    playerName: refKey,
    tournament: "Cup",
    playedOn: "2026-05-01",
    ...more,
  }) as FavoriteResult;
const upcoming = (refKey: string, whenAt: string) => ({ source: "oetv", refKey, whenAt }) as FavoriteUpcoming;

test("who plays next stands first, then who played last", async () => {
  // "new" has its last result at Cup on 2026-06-01. Of its five results, the win and the loss at
  // Cup in 2026 count; the one with won null, the one at "Other" and the one from 2025 do not,
  // which leaves 1:1.
  const rows = await favoritePlayers(
    ["old", "new", "late", "soon"].map((key) => favorite(key)),
    {
      results: Promise.resolve([
        result("new", { playedOn: "2026-06-01", won: true }),
        result("new", { won: false }),
        result("new", { won: null }),
        result("new", { won: true, tournament: "Other" }),
        result("new", { won: true, playedOn: "2025-05-31" }),
        result("old"),
      ]),
      naechste: Promise.resolve([upcoming("soon", "2026-07-01"), upcoming("late", "2026-07-02")]),
    },
  );
  // "soon" and "late" have a next match and are ordered by its date. The other two follow by last
  // result, 2026-06-01 before 2026-05-01.
  expect(rows.map(({ refKey }) => refKey)).toEqual(["soon", "late", "new", "old"]);
  expect(rows[2]?.eventRecord).toEqual({ won: 1, lost: 1 });
  expect(rows[0]).toMatchObject({ last: null, resultsLoaded: true, resultsComplete: true });
});

test("results that fill the window, or that failed, say nothing about who has none", async () => {
  // The window is filled by "a" alone, so "b" may have older results beyond it. The length equals
  // FENSTER and is not below it, hence resultsComplete is false.
  const full = Promise.resolve(Array.from({ length: FENSTER }, () => result("a")));
  const naechste = Promise.reject(new Error("down"));
  expect(await favoritePlayers([favorite("b")], { results: full, naechste })).toMatchObject([
    { resultsLoaded: true, resultsComplete: false, next: null },
  ]);
  // The same fault shows in two ways: favoritePlayers turns it into resultsLoaded false, while
  // favoriteResults passes it on by rejecting.
  server.faults.set("favorite_recent_results", { status: 500 });
  expect(await favoritePlayers([favorite("b")])).toMatchObject([{ resultsLoaded: false, last: null }]);
  await expect(favoriteResults()).rejects.toBeTruthy();
  // Without this the next test would still get status 500 for its results.
  server.faults.clear();
});

test("the backend's rows of the account's own favourites, also of one starred just now", async () => {
  await insert("oetv_player_stats", { player_id: "NU1", firstname: "Ida", lastname: "Egger", fed_rank: 4.2 });
  const match = { player_id: "NU1", event: "Cup", opponent_name: "Eva Huber", won: true, result: "6:1 6:2" };
  // Matches 2 and 3 fall on the same day, so the descending match_ref makes 3 the last one. Match
  // 4 belongs to NU2, who is not starred, and stays out of the record.
  await insert(
    "oetv_player_matches",
    { ...match, match_key: "1", played_on: "2026-05-01" },
    { ...match, match_key: "2", played_on: "2026-05-02" },
    { ...match, match_key: "3", played_on: "2026-05-02", won: false },
    { ...match, match_key: "4", played_on: "2026-05-03", player_id: "NU2" },
  );
  await addFavorite("oetv", "NU1");
  // One row is expected for two favourites, because a local one is no federation player and gets
  // none.
  expect(await favoritePlayers([favorite("NU1"), favorite("Ida", "local")])).toMatchObject([
    {
      name: "Ida Egger",
      standing: "ITN 4,200",
      last: { won: false, opponents: ["Eva Huber"], matchRef: "3" },
      eventRecord: { won: 2, lost: 1 },
    },
  ]);
});

test("a match of the tour begins at the time of day that its draw tells, if it tells one", async () => {
  const day = "2099-07-01";
  await insert("glta_tournaments", { guid: "g", title: "Lake Open", date_from: day, date_to: day });
  const sides = { side_top: { names: ["Mira Kovač"] }, side_bottom: { names: ["Ana Novak"] } };
  // The index gives the round, so " 9:30" is R3 and sorts first. A text that is no plain time of
  // day, like "not before 5 pm", is treated like null: both end up at 23:59, behind the matches
  // with a known time.
  const times = ["16:00", "4:05 P.M.", " 9:30", "not before 5 pm", null];
  const match = { ...sides, tournament_guid: "g", draw_no: 1, match_idx: 0, sets: [], played_on: day };
  await insert(
    "glta_draw_matches",
    ...times.map((start_time, i) => ({ ...match, round: i + 1, start_time })),
  );
  await addFavorite("glta", "g1", "Mira Kovač");
  // The account still has the oetv favourite of the test before, so other sources are filtered
  // out.
  const upcoming = (await favoriteUpcoming()).filter(({ source }) => source === "glta");
  expect(upcoming.map(({ roundInfo, whenAt }) => [roundInfo, fmtDateTime(whenAt, "de")])).toEqual([
    ["R3", "01.07.2099, 09:30"],
    ["R1", "01.07.2099, 16:00"],
    ["R2", "01.07.2099, 16:05"],
    ["R4", "01.07.2099, 23:59"],
    ["R5", "01.07.2099, 23:59"],
  ]);
});
