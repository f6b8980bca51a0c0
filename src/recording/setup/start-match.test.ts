/*
 * Starts matches against a test backend and the app's own store, with only the location lookup
 * mocked here. Draw rows are inserted on the server and read through the app's loaders into a
 * draft, which then goes to `startMatch`; the tests look at the outcome and at the matches left in
 * the store. Server and database are shared by all tests, so each one begins with emptied tables
 * and no faults set.
 */
import { afterAll, beforeEach, describe, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { heuteLokal } from "@/i18n/formats";
import { aMatch, aPlayer } from "@/store/match-builder";
import { configFromRow } from "@/store/match-config";
import type { MatchRow } from "@/store/types";
import { startForm } from "./form-state";
import type { MatchDraft } from "./match-draft";
import type { SetupParams } from "./setup-params";
import { FUN } from "./setup-source";

vi.mock("@/recording/live/approx-location", () => ({ captureApproxLocation: async () => "Graz, AT" }));

const { server, insert, account } = await startSignedIn();
/**
 * Imported dynamically so that these modules are evaluated after `startSignedIn` has finished;
 * static imports would be evaluated before it.
 */
const app = {
  ...(await import("./start-match")),
  ...(await import("@/draw-matches/load-draw-tie")),
  ...(await import("@/draw-matches/load-glta-fixture")),
  ...(await import("@/store/match-service")),
  ...(await import("@/store/matches")),
  ...(await import("@/store/database")),
};
afterAll(() => server.close());

beforeEach(async () => {
  // A fault left over from one test would make the loads of the next one fail.
  server.faults.clear();
  await server.db.exec("truncate oetv_draw_matches, glta_draw_matches, glta_tournaments cascade");
  const db = await app.getDb();
  await db.run("DELETE FROM matches");
  // The raw DELETE goes past the store's own functions, so its cache has to be dropped as well.
  app.invalidateMatchCache();
});

/**
 * The last argument is where the setup screen passes whether an official draw is usable.
 */
const free = startForm({ opponent: "Eva" }, "Anna", false);

/**
 * A free fun match unless a test says otherwise. `form` is the shared `free`, so tests spread it
 * into a new object instead of changing it.
 */
const draft = (fields: Partial<MatchDraft> = {}): MatchDraft => ({
  form: free,
  quelle: "frei",
  konto: account,
  rating: FUN,
  trackerSide: "A",
  tie: null,
  glta: null,
  bewerb: null,
  division: null,
  ...fields,
});

const start = (fields: Partial<MatchDraft>, params: SetupParams = {}, trackLocation = false) =>
  app.startMatch(draft(fields), params, { trackLocation });

/**
 * A second stored match fails here, so a test that calls this also checks that nothing was
 * recorded twice.
 */
async function created(): Promise<MatchRow> {
  const [match, ...others] = await app.listMatches();
  expect(others).toEqual([]);
  return match!;
}

test("a free match starts with the names alone", async () => {
  const outcome = await start({});
  const match = await created();
  expect(outcome).toEqual({ art: "offen", ziel: { pathname: "/live/[id]", params: { id: match.id } } });
  expect(match).toMatchObject({
    status: "live",
    tracker_profile_id: account,
    tracker_side: "A",
    match_kind: "fun",
  });
  expect(match.players.map((player) => [player.side, player.display_name, player.is_guest])).toEqual([
    ["A", "Anna", false],
    ["B", "Eva", true],
  ]);
});

// Each row holds the rules laid over a best of one, then the phase the match must begin in and the
// stored tiebreak length.
test.each([
  ["a single set is played as one, whatever decides it", {}, "in_game", 10],
  ["a single match tiebreak has no games", { nur_tiebreaks: true }, "in_tiebreak", 7],
])("%s", async (_case, rules, phase, tiebreak_points) => {
  await start({ form: { ...free, config: { ...free.config, best_of: 1, ...rules } } });
  const match = await created();
  expect(match).toMatchObject({ best_of: 1, tiebreak_points });
  // The phase is computed from the saved row's config, so this shows how the stored rules play,
  // not just what the draft asked for.
  expect(await app.computeState(match.id, configFromRow(match))).toMatchObject({ phase });
});

test("a rated match cannot be played on time", async () => {
  const form = { ...free, config: { ...free.config, whistle_mode: true } };
  // "itn" as the kind means rated in whichever system, which is why a match rated for "lk" is
  // refused too.
  const rating = { match_kind: "itn", ratingSystem: "lk" } as const;
  expect(await start({ form, rating })).toEqual({ art: "hinweis", text: "setup.itnWhistleBlocked" });
  // The rules are checked before anything is created, so a refusal leaves no match behind.
  expect(await app.listMatches()).toEqual([]);
});

test("the place follows once it is known", async () => {
  await start({}, {}, true);
  const { id } = await created();
  // `startMatch` does not wait for the location, so the row may still be without a place when it
  // returns.
  await expect.poll(async () => (await app.getMatch(id))?.location_name).toBe("Graz, AT");
});

describe("new rules for a running match", () => {
  const running = aMatch({ id: "running", tracker_profile_id: account });

  test("start it anew and drop what was played", async () => {
    await app.saveMatch(running);
    await start({}, { vorlage: "running" });
    await expect.poll(() => app.getMatch("running")).toBeNull();
    // `created` allows one match only, so it can be called here only after the old one is gone.
    expect((await created()).status).toBe("live");
  });

  test("are refused where the match belongs to another draw match", async () => {
    await app.saveMatch(running);
    const params = { vorlage: "running", oetvTid: "t", oetvKey: "m" };
    // The draw match "t"/"m" has no recording, yet a template is named. `findExisting` throws on
    // that, before a match is created or the template discarded.
    await expect(start({ quelle: "oetv", tie: await loadedTie() }, params)).rejects.toThrow();
    expect(await created()).toEqual(running);
  });
});

const drawn = {
  tournament_id: "t",
  match_key: "m",
  side1_ids: ["NU1"],
  side1_names: ["Anna"],
  side2_ids: ["NU2"],
  side2_names: ["Eva"],
};

/**
 * Goes through the loader so that the draft holds a tie just as the app reads it, to be compared
 * later with a fresh read.
 */
async function loadedTie() {
  await insert("oetv_draw_matches", drawn);
  return app.ladeTie("t", "m");
}

describe("a match of an ÖTV draw", () => {
  const params = { oetvTid: "t", oetvKey: "m" };
  // Same account, same draw match and same players as `drawn`, so that it is found as the
  // recording of that match.
  const recorded = (fields: Partial<MatchRow>) =>
    aMatch({
      tracker_profile_id: account,
      oetv_tournament_id: "t",
      oetv_match_key: "m",
      players: [aPlayer("A", "Anna"), aPlayer("B", "Eva")],
      ...fields,
    });

  test("carries its players' numbers", async () => {
    await start({ quelle: "oetv", tie: await loadedTie() }, params);
    const match = await created();
    expect(match).toMatchObject({ oetv_tournament_id: "t", oetv_match_key: "m" });
    expect(match.players.map((player) => player.oetv_player_id)).toEqual(["NU1", "NU2"]);
  });

  test("does not start after the draw was changed", async () => {
    const tie = await loadedTie();
    // The draft keeps NU2 and Eva while the server now has NU3 and Ida, which is the difference
    // the check must notice.
    await server.db.exec("update oetv_draw_matches set side2_ids = '{NU3}', side2_names = '{Ida}'");
    expect(await start({ quelle: "oetv", tie }, params)).toEqual({ art: "geaendert" });
  });

  test("starts without a connection", async () => {
    const tie = await loadedTie();
    // The failed read counts as no answer, and the tie loaded before is used as it is.
    server.faults.set("oetv_draw_matches", { status: 500 });
    expect(await start({ quelle: "oetv", tie }, params)).toMatchObject({ art: "offen" });
  });

  test.each([
    ["finished", "/match/[id]"],
    ["live", "/live/[id]"],
  ] as const)("that is recorded already and %s opens %s", async (status, pathname) => {
    await app.saveMatch(recorded({ id: "mine", status }));
    const outcome = await start({ quelle: "oetv", tie: await loadedTie() }, params);
    expect(outcome).toEqual({ art: "offen", ziel: { pathname, params: { id: "mine" } } });
    // The recording is opened in place of a new one, so "mine" has to remain the only match.
    expect((await created()).id).toBe("mine");
  });
});

describe("a match of a GLTA draw", () => {
  // Both name the same fixture: `ref` with numbers, as the loader takes them, and `params` with
  // strings, as a route carries them.
  const ref = { tournamentGuid: "g", drawNo: 1, round: 1, matchIdx: 0 };
  const params = { gltaGuid: "g", gltaDraw: "1", gltaRound: "1", gltaMatch: "0" };

  async function loaded(): Promise<Partial<MatchDraft>> {
    // The tournament ends on the day the test runs. A fixed date would sooner or later lie in the
    // past and change whether the match can be recorded.
    await insert("glta_tournaments", { guid: "g", kind: "tournament", title: "Open", date_to: heuteLokal() });
    await insert("glta_draw_matches", {
      tournament_guid: "g",
      draw_no: 1,
      draw_label: "Women's Singles C",
      round: 1,
      match_idx: 0,
      side_top: { names: ["Anna"] },
      side_bottom: { names: ["Eva"] },
      sets: [],
    });
    const fixture = await app.loadGltaFixture(ref);
    return {
      quelle: "glta",
      glta: { ref, fixture: fixture!, ownSide: "A" },
      rating: { match_kind: "itn", ratingSystem: "glta" },
    };
  }

  test("takes its division from the draw", async () => {
    await start(await loaded(), params);
    // The division "c" comes from the draw's label, "Women's Singles C"; the draft itself carries
    // none.
    expect(await created()).toMatchObject({
      glta_fixture: ref,
      tournament: "Open",
      rating_system: "glta",
      ratings: { glta: { division: "c" } },
    });
  });

  test("starts without a connection, but not once it is played or gone", async () => {
    const known = await loaded();
    // The players stay the same, so this is not a changed pairing but a fixture that can no longer
    // be recorded.
    await server.db.exec("update glta_draw_matches set status = 'Walkover'");
    const refused = { art: "hinweis", text: "navA.fixtureUnavailable" };
    expect(await start(known, params)).toEqual(refused);
    await server.db.exec("delete from glta_draw_matches");
    expect(await start(known, params)).toEqual(refused);
    // The row is still deleted, but a failing read cannot tell that, so the fixture known from
    // before is enough to start.
    server.faults.set("glta_draw_matches_aktuell", { status: 500 });
    expect(await start(known, params)).toMatchObject({ art: "offen" });
  });
});
