/*
 * Tests the lookups for an opponent known by name, against a test backend with a signed-in
 * account. The first two tests work on matches built in memory, the last two insert rows and read
 * them through the loaders. All share one server and one account, so rows of an earlier test are
 * still there in a later one.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { mergeAll } from "@/matches/history/merge";
import type { MyMatch } from "@/matches/history/my-match";
import { recordOf } from "@/matches/history/scope";

/**
 * Static imports run before any statement of the module. The helpers that need the backend are
 * therefore imported dynamically, after this await.
 */
const { server, insert, account } = await startSignedIn();
const { itnChanceAgainst, loadKnownRatings, loadTourOutlook, matchesAgainst, numberOf } = await import(
  "./known-opponent"
);
const { upsertPerson } = await import("@/store/people");
afterAll(() => server.close());

/**
 * `more` is spread last, so a test names only the fields that matter to it and overrides the
 * defaults.
 */
const match = (source: MyMatch["source"], more: Partial<MyMatch> = {}) =>
  ({
    ...{ source, playedOn: "2026-05-01", single: true, won: true, opponents: ["Ida Egger"], partner: null },
    ...{ result: "6:1 6:2", walkover: false, event: null, matchKey: null },
    ...more,
  }) as MyMatch;

test("a match that is recorded and official counts once, one with the person as partner not at all", () => {
  const recorded = match("local", { akteId: "1", kind: "itn" });
  const partner = match("local", { single: false, opponents: ["Eva", "Mia"], partner: "Ida Egger" });
  // The official and the recorded singles have the same day, opponent and result, so one win
  // remains. In the doubles Ida is the partner and not among `opponents`.
  const matches = mergeAll([match("oetv", { matchKey: "1" })], [recorded, partner]);
  expect(recordOf(matchesAgainst(matches, "ida EGGER"))).toMatchObject({ wins: 1, losses: 0 });
  expect(matchesAgainst(matches, " ")).toEqual([]);
});

test("the federation's matches tell who is meant, unless two players have the name", () => {
  const numbered = (...opponentIds: string[]) => match("oetv", { opponentIds });
  // The repeated number collapses in a set, and the local match adds none.
  expect(numberOf([numbered("NU1"), numbered("NU1"), match("local")], "ida egger")).toBe("NU1");
  expect(numberOf([numbered("NU1"), numbered("NU2")], "Ida Egger")).toBeNull();
  // Names and numbers pair up by position: Ida stands second, and so does NU1.
  const doubles = match("oetv", { opponents: ["Eva", "Ida Egger"], opponentIds: ["NU3", "NU1"] });
  expect(numberOf([doubles], "Ida Egger")).toBe("NU1");
  const onTour = match("glta", { opponentIds: ["guid"] });
  expect(numberOf([onTour, doubles], "Ida Egger", "glta")).toBe("guid");
});

test("the chance takes the ratings on the device, then those of the federation", async () => {
  await upsertPerson("Anna", { itn: 5 });
  expect(itnChanceAgainst(await loadKnownRatings("Anna", "Ida Egger"), [])).toBeNull();

  await insert("oetv_player_stats", { player_id: "NU1", firstname: "Ida", lastname: "Egger", fed_rank: 6 });
  const other = "00000000-0000-4000-8000-000000000001";
  await server.db.query(
    "insert into auth.users (id, email, email_confirmed_at) values ($1, 'ida@example.org', now())",
    [other],
  );
  await server.db.query("update profiles set display_name = 'Ida Egger' where id = $1", [other]);
  await insert("oetv_links", { user_id: other, nu_intern_nr: "NU1", firstname: "Ida", lastname: "Egger" });
  const { leereIdentitaetsCache } = await import("@/backend/identity");
  // Identities looked up before these rows existed must not answer the next call.
  leereIdentitaetsCache();
  const ratings = await loadKnownRatings("Anna", "Ida Egger");
  expect(ratings).toMatchObject({ mine: { itn: 5 }, theirs: { itn: 6 }, player: { playerId: "NU1" } });
  const even = itnChanceAgainst(ratings, [])?.p ?? 0;
  expect(even).toBeGreaterThan(0.5);
  const lost = itnChanceAgainst(ratings, [match("oetv", { won: false })]);
  expect(lost?.p).toBeLessThan(even);
  // Matches of the tour are left out of the ITN head to head, so the chance stays exactly the
  // same.
  expect(itnChanceAgainst(ratings, [match("glta", { won: false })])?.p).toBe(even);
});

test("on the tour the points decide", async () => {
  const ida = { name: "Ida Egger", guid: null };
  expect(await loadTourOutlook(ida)).toBeNull();
  const rank = (profile_guid: string, name: string, points: number) => ({
    ...{ pub: 1, category: 1, category_label: "Singles", profile_guid, name, points },
  });
  await insert("glta_rankings", rank("me", "Anna", 100), rank("ida", "Ida Egger", 100));
  await server.db.query(
    "update profiles set glta_player_ref = 'me', glta_player_name = 'Anna' where id = $1",
    [account],
  );
  const { getMyGltaLink } = await import("@/federation/glta/link");
  // The call above ran while the account had no link to the tour. Its answer has to go before the
  // new link can show.
  getMyGltaLink.verwerfen();
  expect((await loadTourOutlook(ida))?.chance?.p).toBe(0.5);
});
