/*
 * Runs the GLTA readers against one test backend that the whole run shares. Each test inserts
 * rows, calls the app's own functions and compares what they return. Entries in server.faults make
 * a named table or server function fail, answer with an error code or look missing, which shows
 * whether a reader passes an error on or falls back. Memos and faults outlive a single test, so
 * the hook before each test resets them together with the tables.
 */
import { afterAll, beforeEach, describe, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

/**
 * The backend has to be up before the app modules load, so those modules are imported dynamically
 * below; static imports would be evaluated before this line runs.
 */
const { server, account, insert } = await startSignedIn();
const app = {
  ...(await import("@/backend/memo")),
  ...(await import("@/backend/fallback")),
  ...(await import("./tournaments")),
  ...(await import("./draw-matches")),
  ...(await import("./fixtures")),
  ...(await import("./players")),
  ...(await import("./link")),
  ...(await import("./cached-loaders")),
};
afterAll(() => server.close());

// Table profiles is not emptied here, because the signed-in account has its row there. The tests
// of the account's own player reset its link columns themselves.
beforeEach(async () => {
  server.faults.clear();
  app.leereAlleMemos();
  app.vergissFehlendeServerObjekte();
  await server.db.exec(
    "truncate glta_tournaments, glta_events, glta_entries, glta_winners, glta_draw_matches, glta_rankings, glta_members",
  );
});

/**
 * One set on a match marks it as played. Several tests depend on that difference, so a match
 * without sets counts as still open.
 */
const set = { top: 6, bottom: 4, won_by: "top" };

/** "Ann/Bea - Cat" plays one pair against one player. */
const match = (tournament_guid: string, draw_no: number, match_idx: number, pairing: string, more = {}) => {
  // A pairing without " - " yields one side only and leaves side_bottom undefined, so such a
  // caller must pass side_bottom in more. Since more is spread last, it also overrides round and
  // sets.
  const [side_top, side_bottom] = pairing.split(" - ").map((names) => ({ names: names.split("/") }));
  return { tournament_guid, draw_no, round: 1, match_idx, side_top, side_bottom, sets: [], ...more };
};

describe("the calendar", () => {
  test("is complete beyond a page, undated tournaments last", async () => {
    // The undated tournament is inserted first, so its last place must come from the sorting. The
    // camp is of another kind and is left out, which gives 1000 + 1 = 1001 rows.
    const tournament = (guid: string, date_from: string | null, kind = "tournament") => ({
      guid,
      kind,
      date_from,
    });
    await insert(
      "glta_tournaments",
      tournament("undated", null),
      tournament("camp", "2024-01-01", "camp"),
      ...Array.from({ length: 1000 }, (_, i) => tournament(`t${i}`, "2024-05-01")),
    );
    const rows = await app.listGltaTournaments();
    expect(rows).toHaveLength(1001);
    expect(rows.at(-1)?.guid).toBe("undated");
  });

  test("fails as a whole when a page fails, and is then asked for again", async () => {
    // Exactly 1000 rows fill the first page, so the reader has to ask for a second one, and that
    // request is the one that fails.
    const rows = Array.from({ length: 1000 }, (_, i) => ({ guid: `t${i}`, kind: "tournament" }));
    await insert("glta_tournaments", ...rows);
    server.faults.set("glta_tournaments", { fromPage: 2, status: 500 });
    await expect(app.listGltaTournaments()).rejects.toMatchObject({ code: "XX000" });
    await expect(app.ladeGltaTurniere()).rejects.toMatchObject({ code: "XX000" });
    server.faults.clear();
    // No memo is emptied between the failure and this call, so the count shows that a rejected
    // read is not kept as the answer.
    expect(await app.listGltaTournaments()).toHaveLength(1000);
  });
});

describe("a draw", () => {
  test("lacks what a newer draw replaced before it was played, on any backend", async () => {
    const superseded_at = "2024-05-02T08:00:00Z";
    // In draw 1, match 0 was replaced unplayed and drops out, while match 1 was replaced but has a
    // set and stays. Match 3 exists as a current and as a replaced row and must come out once. The
    // row of draw 2 must not leak in.
    await insert(
      "glta_draw_matches",
      match("t", 1, 2, "Ann - Bea"),
      match("t", 1, 0, "Cat - Dee", { superseded_at }),
      match("t", 1, 1, "Eve - Fay", { superseded_at, sets: [set] }),
      match("t", 1, 3, "Gia - Ida", { sets: [set] }),
      match("t", 1, 3, "Gia - Ida", { superseded_at, sets: [set] }),
      match("t", 2, 0, "Ann - Fay"),
    );
    const places = async () => (await app.getGltaDraw("t", 1)).map((row) => row.match_idx);
    expect(await places()).toEqual([1, 2, 3]);
    // With this object missing the reader has to reach the same places another way. Only a missing
    // object is bridged like that: the error XX000 further down must reach the caller.
    server.faults.set("glta_draw_matches_aktuell", { missing: true });
    expect(await places()).toEqual([1, 2, 3]);
    expect(await app.getGltaDraw("t", 9)).toEqual([]);
    server.faults.set("glta_draw_matches", { code: "XX000" });
    await expect(places()).rejects.toMatchObject({ code: "XX000" });
  });

  test("is listed once, with its consolation after it", async () => {
    const draw_label = "Women&#39;s Doubles B";
    await insert(
      "glta_draw_matches",
      match("t", 4, 0, "Ann - Bea"),
      match("t", 100_003, 0, "Ann - Bea"),
      match("t", 3, 0, "Ann - Bea"),
      match("t", 3, 1, "Ann - Bea", { draw_label }),
    );
    // Draw 100_003 is the consolation of draw 3 and therefore stands before draw 4, although its
    // number is the largest. Draw 3 has two rows but one place, and the label found on just one of
    // them is used with its HTML entity decoded.
    expect(await app.listGltaDraws("t")).toEqual([
      { no: 3, label: "Women's Doubles B" },
      { no: 100_003, label: null },
      { no: 4, label: null },
    ]);
  });

  test("tells the partner of a player who has only one", async () => {
    await insert(
      "glta_draw_matches",
      match("t", 1, 0, "Zoë Maier/Ann - Cat/Dee"),
      match("t", 1, 1, "Cat/Dee - ANN/Zoe Maier"),
      match("t", 1, 2, "Cat/Eve - Fay/Gil"),
    );
    // Zoe's partner is written Ann in one row and ANN in the other, which still counts as one
    // person, and either spelling may be returned. Cat played with both Dee and Eve, so no partner
    // can be told.
    expect(await app.gltaDoppelpartner("t", 1, "zoe maier")).toEqual([expect.stringMatching(/ann/i)]);
    expect(await app.gltaDoppelpartner("t", 1, "Cat")).toEqual([]);
    expect(await app.gltaDoppelpartner("t", null, "Cat")).toEqual([]);
  });
});

describe("the events of a tournament", () => {
  const event = (href: string, label: string, draw_nos: number[] | null = null) => ({
    href,
    label,
    draw_nos,
  });
  // Flattens the result for comparison: each event's link maps to the numbers of its draws, and
  // rest holds the draws that no event owns.
  const assigned = (events: ReturnType<typeof event>[], ...draws: [no: number, label: string | null][]) => {
    const result = app.ordneDrawsZu(
      events,
      draws.map(([no, label]) => ({ no, label })),
    );
    const numbers = [...result.jeBewerb].map(([href, list]) => [href, list.map(({ no }) => no)]);
    return { ...Object.fromEntries(numbers), rest: result.rest.map(({ no }) => no) };
  };

  test("stand in the federation's order", () => {
    // Numbers are compared as numbers, so 2 comes before 10, and the parameter's case does not
    // matter. "?event=x" has no digits and counts as unnumbered; among those the link's text
    // decides.
    const links = ["?z", "?a=1&EVENT=10", "?event=2", "?event=x"];
    expect(app.sortiereBewerbe(links.map((href) => ({ href }))).map(({ href }) => href)).toEqual([
      "?event=2",
      "?a=1&EVENT=10",
      "?event=x",
      "?z",
    ]);
  });

  test("own the draws they number, consolation included, each once", () => {
    // Both events number draw 3, and the first one keeps it. 100_003 follows draw 3 to event a
    // without being listed there, and draw 5 is claimed by nobody.
    const events = [event("a", "A", [3]), event("b", "B", [3, 4])];
    expect(assigned(events, [3, null], [100_003, null], [4, null], [5, null])).toEqual({
      a: [3, 100_003],
      b: [4],
      rest: [5],
    });
  });

  test("own the draws of their name where they number none", () => {
    // The second label has no letters, and it must not attract draw 3, which has no label at all.
    const events = [event("a", "Men's Singles – A"), event("none", " – ")];
    // The consolation's name alone is not enough: 100_001 goes with draw 1, whereas draw 2 bears
    // the same label and stays in the rest.
    const consolation = "Men's Singles A - Consolation ";
    expect(
      assigned(events, [1, "MEN'S SINGLES A"], [100_001, consolation], [2, consolation], [3, null]),
    ).toEqual({
      a: [1, 100_001],
      rest: [2, 3],
    });
  });

  test("count pairs and players who look for one", () => {
    const entries = [{ names: ["Ann", "Bea"] }, { names: ["Cat"] }];
    expect(app.meldezahl(entries, false)).toEqual({ zeilen: 2, paare: 1, solo: 1, doppel: true });
    // Only Cat's entry is left, so there is no pair, yet doppel is true because the caller says
    // that there is a doubles event.
    expect(app.meldezahl(entries.slice(1), true)).toMatchObject({ solo: 1, doppel: true });
  });
});

test("the next matches are those of tournaments that are not over, earliest first", async () => {
  // The day is passed in, so the result does not depend on the clock. "over" ended one day
  // earlier, and "running" spans this day.
  const heute = "2024-05-10";
  await insert(
    "glta_tournaments",
    { guid: "over", kind: "tournament", date_from: "2024-05-01", date_to: "2024-05-09" },
    { guid: "running", kind: "tournament", date_from: "2024-05-08", date_to: "2024-05-12" },
    { guid: "later", kind: "tournament", title: "Vienna Open", date_from: "2024-05-13" },
    { guid: "undated", kind: "tournament" },
  );
  await insert(
    "glta_draw_matches",
    match("over", 1, 0, "Ann - Bea"),
    match("later", 1, 0, "Cat - Ann"),
    match("running", 2, 0, "Ann - Bea", { round: 2 }),
    match("running", 4, 0, "Ann - Bea", { played_on: "2024-05-11", start_time: "4:00 PM" }),
    match("running", 5, 0, "Ann - Bea", { played_on: "2024-05-11", start_time: "10:00" }),
    match("running", 3, 0, "Ann - Bea"),
    match("running", 3, 1, "Ann - Bea", { sets: [set] }),
    match("running", 3, 2, "Ann", { side_bottom: { names: [], bye: true } }),
    match("undated", 1, 0, "Ann - Bea"),
  );
  // The name is given in another case and with an accent, and still finds Ann. The played match,
  // the bye and the match of the undated tournament must not appear.
  const fixtures = await app.gltaAnsetzungen({ name: "ánn", guid: null }, heute);
  // Draws 3 and 2 have no day of their own and stand by round, 1 before 2. Draws 5 and 4 share a
  // day, so the time decides: 10:00 before 16:00.
  expect(fixtures.map(({ tournamentGuid, drawNo }) => [tournamentGuid, drawNo])).toEqual([
    ["running", 3],
    ["running", 2],
    ["running", 5],
    ["running", 4],
    ["later", 1],
  ]);
  expect(fixtures[3]).toMatchObject({ tag: "2024-05-11", zeit: "16:00" });
  // This match has no day of its own and takes the first day of its tournament. Ann stands on the
  // bottom side here, so the opponent is read from the top.
  expect(fixtures[4]).toMatchObject({
    tournamentTitle: "Vienna Open",
    tag: "2024-05-13",
    opponents: ["Cat"],
  });
});

describe("players", () => {
  const ranked = (name: string, points: number | null) => ({
    pub: 1,
    category: 1,
    profile_guid: name,
    name,
    points,
  });

  test("are found literally on a backend without the search", async () => {
    // If the percent sign worked as a wildcard, "Anna 1000" would be found as well. The player
    // without points comes after the one with 5.
    await insert("glta_rankings", ranked("Ann 100%", 5), ranked("Anna 1000", 9), ranked("100% Bea", null));
    server.faults.set("glta_search_players", { missing: true });
    const found = await app.searchGltaPlayers(" 100% ");
    expect(found.map((row) => row.name)).toEqual(["Ann 100%", "100% Bea"]);
    server.faults.set("glta_search_players", { code: "XX000" });
    await expect(app.searchGltaPlayers("ann")).rejects.toMatchObject({ code: "XX000" });
  });

  test("are known by name", async () => {
    expect(await app.gltaRankingsVorhanden()).toBe(false);
    await insert("glta_rankings", ranked("Zoë Maier", null));
    // The first answer was false, so a negative answer must not be kept once rankings exist.
    expect(await app.gltaRankingsVorhanden()).toBe(true);
    expect(await app.gltaProfileForName(" zoe maier ")).toMatchObject({
      profileGuid: "Zoë Maier",
      points: null,
    });
    expect(await app.gltaProfileForName("Nobody")).toBeNull();
    // Now two profiles share the name once accents are ignored, and null is returned rather than
    // one of them.
    await insert("glta_rankings", { ...ranked("Zoe Maier", 5), category: 2 });
    expect(await app.gltaProfileForName("Zoë Maier")).toBeNull();
    server.faults.set("glta_profile_for_name", { code: "XX000" });
    // A blank name gives null even while the server function is set to fail.
    expect(await app.gltaProfileForName("  ")).toBeNull();
  });

  test("meet in singles and in doubles, and only singles compare them", async () => {
    await insert("glta_draw_matches", match("t", 1, 0, "Ann - Bea"), match("t", 2, 0, "Ann/Cat - Bea/Dee"));
    // Ann and Bea also face each other in draw 2, but with partners, so only the singles of draw 1
    // may count.
    expect(await app.gltaH2h({ name: "bea", guid: null }, { name: "ann", guid: null })).toMatchObject([
      { draw_no: 1 },
    ]);
  });

  test("stay loaded until another one is shown", async () => {
    const load = async (name: string) => (await app.ladeGltaDraws({ name, guid: null })).length;
    await insert("glta_draw_matches", match("t", 1, 0, "Ann - Bea"));
    expect(await load("Ann")).toBe(1);
    await insert("glta_draw_matches", match("t", 1, 1, "Ann - Bea"));
    expect(await load("Ann")).toBe(1);
    // Loading Bea displaces Ann's draws. Ann's second load therefore still shows 1 match, and her
    // third, after Bea's, sees both.
    expect(await load("Bea")).toBe(2);
    expect(await load("Ann")).toBe(2);
  });
});

describe("the account's own player", () => {
  const member = { member_id: "4711", name: "Anna Maier", profile_guid: "g1", country: "Austria" };
  const anna = { glta_player_ref: "g1", glta_player_name: " Anna Maier " };
  const nobody = { glta_player_ref: null, glta_player_name: null };

  beforeEach(async () => {
    // The account's row has to survive, so only its link is cleared.
    await server.db.exec("update profiles set glta_player_ref = null, glta_player_name = null");
    await insert("glta_members", member);
  });

  test("is linked with name and member number, and unlinked again", async () => {
    expect(await app.hasGltaAccess()).toBe(false);
    expect(await app.gltaLinkVerify("anna maier", "4711")).toMatchObject({ profile_guid: "g1" });
    // Blanks around the member number are accepted, and the name is stored without those it was
    // given with.
    await app.setMyGltaLink(anna, { memberId: " 4711 " });
    expect(await app.getMyGltaLink()).toEqual({ glta_player_ref: "g1", glta_player_name: "Anna Maier" });
    expect(await app.hasGltaAccess()).toBe(true);
    expect(await app.listLinkedProfiles()).toMatchObject([{ id: account, glta_player_ref: "g1" }]);
    await app.setMyGltaLink(nobody);
    expect(await app.getMyGltaLink()).toEqual(nobody);
  });

  test("stays unlinked without a proof", async () => {
    // An empty, a blank and a wrong number are all refused in the same way, and the link stays
    // unset afterwards.
    for (const memberId of ["", " ", "4712"]) {
      const refusal = await app.setMyGltaLink(anna, { memberId }).catch((error) => error);
      expect(app.gltaLinkSonderfall(refusal)).toBe("noMatch");
    }
    expect(await app.getMyGltaLink()).toEqual(nobody);
  });

  test("is known also when only the answer to the link was lost", async () => {
    // This puts a negative answer in place before linking. The link is then stored although its
    // reply is cut off, so that earlier answer must not outlive the failed call.
    expect(await app.hasGltaAccess()).toBe(false);
    server.faults.set("glta_verknuepfen", { cut: "after" });
    await expect(app.setMyGltaLink(anna, { memberId: "4711" })).rejects.toMatchObject({ code: "" });
    expect(await app.hasGltaAccess()).toBe(true);
  });

  test("that could not be read is told apart from none", async () => {
    server.faults.set("mein_profil_links", { code: "XX000" });
    await expect(app.getMyGltaLink()).rejects.toMatchObject({ code: "XX000" });
    // Null alone would be ambiguous here: with fehler.glta set the link is unknown, whereas the
    // oetv link is known to be absent. The loader reports this instead of rejecting.
    expect(await app.ladeVerknuepfung()).toEqual({
      oetv: null,
      glta: null,
      fehler: { oetv: false, glta: true },
    });
  });
});

// Status 429 and PT429 are enough by themselves. Otherwise the wording decides, whether it stands
// in message, details or hint, so 42501 can mean tooMany, expired or nothing special. A value that
// is not an object must be survived too.
test.each([
  [{ status: 429, code: "X" }, "tooMany"],
  [{ code: "PT429" }, "tooMany"],
  [{ code: "P0001", message: "Zu viele Versuche" }, "tooMany"],
  [{ code: "42501", details: "rate-limit" }, "tooMany"],
  [{ code: "42501", hint: "Nicht nachgewiesen" }, "expired"],
  [{ code: "42501", message: "no" }, null],
  [{ code: "23505" }, null],
  ["broken", null],
])("linking refused with %j: %s", (error, problem) => expect(app.gltaLinkSonderfall(error)).toBe(problem));
