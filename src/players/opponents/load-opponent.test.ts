/*
 * Runs the loading of opponents against a test backend with a signed-in user, and checks the pure
 * helpers behind it with hand-made rows. The loading tests insert rows, call the loader and then
 * make single tables fail, to tell missing data from data that could not be read. The remaining
 * tests cover which recordings duplicate an official match, which copy supplies a player's data
 * and when a copy is old.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { PlayerEntry } from "@/federation/oetv/entries";
import type { OetvMatchRow, OetvPlayerStatsRow } from "@/federation/types";
import type { MyMatch } from "@/matches/history/my-match";
import { aMyMatch } from "@/matches/history/my-match-builder";
import { aMatch, aPlayer } from "@/store/match-builder";
import { saveMatch } from "@/store/matches";

const { server, insert, account } = await startSignedIn();
/**
 * These modules are imported dynamically because static imports would be evaluated before
 * `startSignedIn` has run.
 */
const { discardOwnRows } = await import("@/federation/oetv/mirror");
const { loadOpponent, recordedBetween, recordedOnly } = await import("./load-opponent");
const { loadOpponentVergleich, spiegelVeraltet, stammdaten, vergleichNachziehen } = await import(
  "./load-player"
);
afterAll(() => server.close());
// Some tests end with a table still failing, which would otherwise carry over into the next one.
beforeEach(() => server.faults.clear());

test("a player with everything the user has to do with them", async () => {
  await insert("oetv_player_stats", { player_id: "NU1", firstname: "Ida", lastname: "Egger", fed_rank: 4.2 });
  const match = { match_key: "1", played_on: "2026-05-01", single: true, result: "6:1 6:2" };
  await insert("oetv_player_matches", {
    ...match,
    player_id: "NU1",
    opponent_id: "NU3",
    opponent_name: "Eva",
    won: true,
  });
  // One row for each part of the dossier: a singles win over NU1, a singles loss to NU3, whom NU1
  // also met, and a doubles in which Ida appears only by name as the opponent's partner.
  await insert(
    "oetv_matches",
    { ...match, user_id: account, opponent_id: "NU1", opponent_name: "Ida Egger", has_won: true },
    { ...match, match_key: "2", user_id: account, opponent_id: "NU3", opponent_name: "Eva", has_won: false },
    {
      ...match,
      match_key: "3",
      user_id: account,
      single: false,
      opponent_id: "NU4",
      has_won: false,
      opponent_double_partner: "Ida Egger",
    },
  );
  expect(await loadOpponent("NU1")).toMatchObject({
    name: "Ida Egger",
    itn: 4.2,
    h2h: { wins: 1, losses: 0 },
    doppel: { wins: 0, losses: 1 },
    common: { list: [{ pid: "NU3" }] },
    h2hLocal: null,
  });

  // The first load has already read the user's matches, and a kept copy would hide the failure set
  // next.
  discardOwnRows();
  server.faults.set("oetv_matches", { status: 500 });
  // Unreadable matches give null, not 0:0, and the player still loads.
  expect(await loadOpponent("NU1")).toMatchObject({ name: "Ida Egger", h2h: null, doppel: null });
});

test("duels that only the user recorded count, whichever of the two the user is", async () => {
  // `recordedBetween` recognises the user by this number, not by name.
  await insert("oetv_links", { user_id: account, nu_intern_nr: "NU0" });
  const me = { playerId: "NU0", name: "Lena Brandauer" };
  const ida = { playerId: "NU1", name: "Ida Egger" };
  const players = [aPlayer("A", me.name), aPlayer("B", ida.name)];
  await saveMatch(aMatch({ players, tracker_side: "A", winner_side: "A", status: "finished" }));
  discardOwnRows();
  expect(await recordedBetween(me, ida)).toEqual({ wins: 1, losses: 0 });
  expect(await recordedBetween(ida, me)).toEqual({ wins: 0, losses: 1 });
  // Neither of the two is the user, so there is no side to count from.
  expect(await recordedBetween(ida, { playerId: "NU3", name: "Eva" })).toBeNull();
});

test("a player who cannot be asked for is not one who does not exist", async () => {
  expect(await loadOpponent("NU9")).toBeNull();
  // Now the name is missing while one source gave no answer, so "unknown" would be a guess and the
  // load fails instead.
  server.faults.set("oetv_player_stats", { status: 500 });
  await expect(loadOpponent("NU9")).rejects.toThrow();
});

test("a compared player is fetched again once the copy is old", async () => {
  const synced = (player_id: string, synced_at: string) => ({ player_id, lastname: player_id, synced_at });
  await insert("oetv_player_stats", synced("NU5", new Date().toISOString()), synced("NU6", "2020-01-01"));
  const fresh = await loadOpponentVergleich("NU5");
  // `toBe` shows that a fresh copy comes back as the same object, without a second load.
  expect(await vergleichNachziehen("NU5", fresh)).toBe(fresh);
  // Without the federation's answer the copy has to do, and is better than nobody.
  const old = await loadOpponentVergleich("NU6");
  expect(await vergleichNachziehen("NU6", old)).toBe(old);
  // With nothing loaded yet, an answer from the mirror is reason enough to load. That builds a new
  // object, hence `toEqual`.
  expect(await vergleichNachziehen("NU6", null)).toEqual(old);
  await insert("oetv_licences", { player_id: "NU6", licence_nr: "L-6" });
  expect(await vergleichNachziehen("NU6", old)).toMatchObject({ name: "NU6", gltaMatches: [] });
  expect(spiegelVeraltet((await loadOpponentVergleich("NU6"))?.stats ?? null)).toBe(false);
});

test("a recording of an official match is the same match", () => {
  const recorded = (playedOn: string, single = true) =>
    ({ playedOn, single, opponents: ["ida egger"] }) as MyMatch;
  const official = [{ played_on: "2026-05-01", opponent_name: "Ida Egger" }] as OetvMatchRow[];
  const list = [recorded("2026-05-01"), recorded("2026-05-02"), recorded("2026-05-03", false)];
  // The first recording shares day and folded name with the official match, and the third is a
  // doubles. Only the second is left.
  expect(recordedOnly(list, official)).toEqual([list[1]]);

  // The federation may date a match of its draws a day earlier.
  const dated = { ...official[0]!, tournament: "Maiturnier", result: "6:4 6:4", has_won: true };
  const drawn = aMyMatch({ ...recorded("2026-05-02"), source: "local", isDrawn: true });
  // Day and name alone would keep this one, as 05-02 is not 05-01. A drawn match is also compared
  // with the official matches of its event, and that finds it.
  expect(recordedOnly([drawn], [dated])).toEqual([]);
});

test("the newest copy tells the rating, the next entry the club", () => {
  const entry = {
    lastname: "Egger",
    club_name: "TC Graz",
    fed_rank: 4,
    synced_at: "2026-05-02",
  } as PlayerEntry;
  const stats = {
    lastname: "E.",
    fed_rank: 5,
    birthyear: 1990,
    synced_at: "2026-05-01",
  } as OetvPlayerStatsRow;
  expect(stammdaten([entry], stats, 2026)).toMatchObject({ name: "Egger", club: "TC Graz", itn: 4 });
  // On equal dates the rating of `stats` wins: it stands before the entries in the list, and the
  // sort is stable.
  expect(stammdaten([entry], { ...stats, synced_at: "2026-05-02" }, 2026)?.itn).toBe(5);
  expect(stammdaten([], { ...stats, lastname: " " })).toBeNull();
});

test("a copy is old after five and a half hours", () => {
  const now = Date.parse("2026-05-01T12:00:00Z");
  const age = (synced_at: string | null) => spiegelVeraltet({ synced_at }, now);
  // 06:30 to 12:00 is exactly 5.5 hours and still fresh, because the limit itself is not exceeded;
  // one second more is old. A missing or unreadable date counts as old, so the player gets
  // fetched.
  expect([age("2026-05-01T06:30:00Z"), age("2026-05-01T06:29:59Z"), age(null), age("?")]).toEqual([
    false,
    true,
    true,
    true,
  ]);
});
