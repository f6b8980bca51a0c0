/*
 * Checks the entry lists of tournaments, the account's own entries and the calls to the
 * federation's player service. The tables live in a test backend that is emptied in part before
 * each test. In the middle block a stubbed `fetch` answers for the service with whatever `reply`
 * holds and notes each request in `asked`; the last test lets the backend itself answer. Memos and
 * the search cache outlive a single test, so they are cleared by hand.
 */
import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, account, insert } = await startSignedIn();
/**
 * Imported only after the test backend has started and the account is signed in.
 */
const app = {
  ...(await import("@/backend/memo")),
  ...(await import("./entries")),
  ...(await import("./mirror")),
  ...(await import("./player-service")),
};
afterAll(() => server.close());

beforeEach(async () => {
  server.faults.clear();
  app.leereAlleMemos();
  await server.db.exec(
    "truncate oetv_links, oetv_competitions, oetv_tournaments, oetv_tournament_registrations",
  );
});

/** A day from today, the way the backend writes one. */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);

/**
 * The last name repeats the player's id, so the expected lists can be read as ids.
 */
const entry = (player_id: string, more = {}) => ({
  tournament_id: "t1",
  competition: "Herren",
  player_id,
  lastname: player_id,
  ...more,
});

describe("the entry list of a tournament", () => {
  const list = async () =>
    (await app.listTournamentEntries("t1")).map(({ competition, unterschied, entries }) => [
      competition,
      unterschied,
      entries.map(app.entryName),
    ]);

  test("has the strongest first, and a pair once", async () => {
    // Both partners have a row of their own, each naming the other.
    const pair = (player_id: string, partner_id: string, fed_rank: number | null) =>
      entry(player_id, { competition: "Doppel", partner_id, partner_name: partner_id, fed_rank });
    await insert(
      "oetv_tournament_registrations",
      entry("unrated"),
      entry("weak", { fed_rank: 7 }),
      entry("strong", { fed_rank: 3, firstname: "Eva" }),
      entry("x", { lastname: null }),
    );
    await insert(
      "oetv_tournament_registrations",
      pair("A", "B", 4),
      pair("C", "D", 4.5),
      pair("B", "A", 6),
      pair("D", "C", 4.5),
      pair("E", "nowhere", 4.8),
    );
    // Pairs stand in the order of their mean: C and D at 4.5, E at 4.8 because the partner has no
    // row, A and B at (4 + 6) / 2 = 5. Players without a rating come after the rated ones.
    expect(await list()).toEqual([
      ["Doppel", null, ["C", "E", "A"]],
      ["Herren", null, ["Eva strong", "weak", "Unbekannt", "unrated"]],
    ]);
  });

  test("tells competitions of one name apart", async () => {
    await insert("oetv_tournaments", { tournament_id: "t1" });
    const competition = (competition_id: string, more: object) => ({
      competition_id,
      tournament_id: "t1",
      ...more,
    });
    // Each competition differs from the others in another way: a full range, a category with
    // spaces around it, and an upper end only. Number 4 gets no row at all.
    await insert(
      "oetv_competitions",
      competition("1", { fed_rank_from: 7, fed_rank_to: 5 }),
      competition("2", { category: " B " }),
      competition("3", { fed_rank_to: 4 }),
    );
    const ids = ["1", "2", "3", "4"];
    await insert(
      "oetv_tournament_registrations",
      ...ids.map((competition_id) => entry(`P${competition_id}`, { competition_id })),
    );
    // The range is written from low to high although the row has it as 7 to 5, and the category is
    // trimmed.
    expect(await list()).toEqual([
      ["Herren", null, ["P4"]],
      ["Herren", "B", ["P2"]],
      ["Herren", "ITN 5,000 – 7,000", ["P1"]],
      ["Herren", "ITN bis 4,000", ["P3"]],
    ]);
    // Without the competitions the four lists stay apart, only their details are lost. Without the
    // registrations there is nothing to show, so that error is passed on.
    server.faults.set("oetv_competitions", { code: "XX000" });
    expect(await list()).toHaveLength(4);
    server.faults.set("oetv_tournament_registrations", { code: "XX000" });
    await expect(list()).rejects.toMatchObject({ code: "XX000" });
  });
});

test("a player's entries are those of tournaments that are not over, next one first", async () => {
  // A tournament that ends today is not over yet, and one without an end date goes by its start
  // nine days ahead.
  await insert(
    "oetv_tournaments",
    { tournament_id: "later", start_date: inDays(9), end_date: null },
    { tournament_id: "running", start_date: inDays(-2), end_date: inDays(0) },
    { tournament_id: "over", start_date: inDays(-9), end_date: inDays(-2) },
  );
  const ids = ["over", "unknown", "later", "running"];
  await insert(
    "oetv_tournament_registrations",
    ...ids.map((tournament_id) => entry("NU1", { tournament_id })),
  );
  // No player is linked yet, so there are no own entries. That missing link is now remembered,
  // which is why the memos are cleared after the insert.
  expect(await app.myEntries()).toEqual([]);
  await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1" });
  app.leereAlleMemos();
  expect((await app.myEntries()).map((row) => row.tournament_id)).toEqual(["running", "later", "unknown"]);
  // The ids include the tournament that is over. Both sides are sorted because their order does
  // not matter here.
  expect((await app.gemeldeteTurnierIds("NU1")).sort()).toEqual([...ids].sort());
});

describe("the federation's player service", () => {
  const realFetch = fetch;
  const asked: object[] = [];
  let reply: { status?: number; body?: object; cut?: boolean };

  beforeEach(() => {
    // Emptied in place, as the stub keeps writing to this same array.
    asked.length = 0;
    reply = {};
    // The search cache is a map of its own beside the memos; a name found in one test would
    // otherwise go unasked in the next.
    app.leereSuchCache();
    vi.stubGlobal("fetch", async (request: RequestInfo | URL, options?: RequestInit) => {
      // Everything else, such as reading tables, still goes to the test backend.
      if (!String(request).endsWith("/functions/v1/oetv-player")) return realFetch(request, options);
      asked.push(JSON.parse(String(options?.body)));
      // An error without a status stands for a request that got no answer.
      if (reply.cut) throw new TypeError("fetch failed");
      return Response.json(reply.body ?? {}, { status: reply.status ?? 200 });
    });
  });
  afterEach(() => vi.stubGlobal("fetch", realFetch));

  test("finds players, and asks once for the same names", async () => {
    // A rating sent as text is not taken for a number and becomes null. Hits without a player id
    // are dropped.
    reply.body = {
      players: [{ playerId: "NU1", fed_nickname: "WTV", fed_rank: "6" }, { playerId: "" }, null],
    };
    const found = await app.searchOetvPlayers(" Maier ", "A");
    expect(found).toEqual({
      art: "treffer",
      hits: [
        {
          playerId: "NU1",
          firstname: null,
          lastname: null,
          clubName: null,
          federation: "WTV",
          itn: null,
          birthYear: null,
        },
      ],
    });
    // Names are trimmed before they become the key, so this is the same search and gives the same
    // object.
    expect(await app.searchOetvPlayers("Maier", "A")).toBe(found);
    // One of the two names needs at least two letters; below that nothing is asked.
    expect(await app.searchOetvPlayers("M", "A")).toEqual({ art: "treffer", hits: [] });
    expect(asked).toEqual([{ lastname: "Maier", firstname: "A" }]);
  });

  test("keeps the newest 200 searches, those of this account only", async () => {
    reply.body = { players: [] };
    // This makes 201 searches, one more than fit, so the last one pushes out "Name 0".
    for (let i = 0; i <= app.SUCHCACHE_MAX; i++) await app.searchOetvPlayers(`Name ${i}`);
    asked.length = 0;
    // "Name 1" has to come first: asking for "Name 0" again would push it out in turn.
    await app.searchOetvPlayers("Name 1");
    await app.searchOetvPlayers("Name 0");
    expect(asked).toHaveLength(1);
  });

  test.each([
    [{ status: 401 }, "keinKonto"],
    [{ status: 500 }, "stoerung"],
    [{ cut: true }, "stoerung"],
    [{ body: { players: "none" } }, "stoerung"],
  ])("a search answered with %j is %s and is not kept", async (answer, art) => {
    reply = answer;
    expect(await app.searchOetvPlayers("Maier")).toEqual({ art });
    // The same name now gets a proper answer, which it could not if the failure had been kept.
    reply = { body: { players: [] } };
    expect(await app.searchOetvPlayers("Maier")).toEqual({ art: "treffer", hits: [] });
  });

  test("an aborted search counts as that even when its answer arrived", async () => {
    reply.body = { players: [] };
    const abort = new AbortController();
    const search = app.searchOetvPlayers("Maier", "", { signal: abort.signal });
    // The signal is looked at before the reply, so the empty list does not count as a result.
    abort.abort();
    expect(await search).toEqual({ art: "abgebrochen" });
  });

  test("fetches a player once for all who wait, and only with a proper number", async () => {
    reply.body = { source: "portal" };
    // The second call joins the first while that is still running, because the trimmed ids are
    // equal.
    expect(await Promise.all([app.ensureOetvPlayer(" NU7 "), app.ensureOetvPlayer("NU7")])).toEqual([
      "portal",
      "portal",
    ]);
    // A finished request is forgotten, so the same player is asked for again.
    reply = { status: 503 };
    expect(await app.ensureOetvPlayer("NU7")).toBe("unavailable");
    // None of these is "NU" followed by digits, so they never reach the service.
    for (const id of ["nu7", "NU", "7a"]) expect(await app.ensureOetvPlayer(id)).toBe("unavailable");
    expect(asked).toEqual([{ playerId: "NU7" }, { playerId: "NU7" }]);
  });

  test.each([
    [{ status: 401 }, "needsAccount"],
    [{ status: 403 }, "mismatch"],
    [{ status: 404 }, "notfound"],
    [{ status: 429 }, "blocked"],
    [{ status: 500 }, "error"],
    [{ body: {} }, "error"],
  ])("a link answered with %j is refused: %s", async (answer, reason) => {
    // 500 has no reason of its own, and an empty body with status 200 does not say `linked`; both
    // end as "error".
    reply = answer;
    expect(await app.linkOetvPlayer("NU1", " 4711 ")).toEqual({ ok: false, reason });
    const request = { playerId: "NU1", licenceNr: "4711" };
    // A request refused for its session is sent once more with a renewed one.
    expect(asked).toEqual(reason === "needsAccount" ? [request, request] : [request]);
  });

  test("a link or a refresh makes the own data load afresh", async () => {
    const nu = async () => (await app.getMyOetvLink())?.nu_intern_nr;
    expect(await nu()).toBeUndefined();
    await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1" });
    // The missing link is still remembered, so the new row does not show until linking succeeds.
    expect(await nu()).toBeUndefined();
    reply.body = { linked: true, name: "Eva Huber" };
    expect(await app.linkOetvPlayer("NU1", "4711")).toEqual({
      ok: true,
      name: "Eva Huber",
      club: null,
      federation: null,
    });
    expect(await nu()).toBe("NU1");
    await server.db.exec("update oetv_links set nu_intern_nr = 'NU3'");
    reply = { status: 403 };
    await app.linkOetvPlayer("NU3", "4711");
    // A refusal with a status is a clear answer that nothing was linked, so the remembered NU1
    // stays although the table already says NU3.
    expect(await nu()).toBe("NU1");
    // The backend may have heard what it could not answer.
    reply = { cut: true };
    await app.linkOetvPlayer("NU3", "4711");
    expect(await nu()).toBe("NU3");
    await server.db.exec("update oetv_links set nu_intern_nr = 'NU2'");
    // A refresh drops the remembered rows whatever the reply, unlike a refused link.
    reply = { status: 500 };
    expect(await app.refreshOetvData()).toEqual({ ok: false, matches: 0 });
    expect(await nu()).toBe("NU2");
  });
});

// No stub here: search, link and refresh run through the test backend, which compares the licence
// number with its own table.
test("the licence number links the account with its player", async () => {
  await insert("oetv_player_stats", { player_id: "NU9", firstname: "Eva", lastname: "Huber", fed_rank: 5.1 });
  await insert("oetv_licences", { player_id: "NU9", licence_nr: "4711" });
  expect(await app.searchOetvPlayers("hub")).toMatchObject({ hits: [{ playerId: "NU9", itn: 5.1 }] });
  // The wrong number is refused first, so the link below can only come from the right one.
  expect(await app.linkOetvPlayer("NU9", "4712")).toEqual({ ok: false, reason: "mismatch" });
  expect(await app.linkOetvPlayer("NU9", "4711")).toMatchObject({ ok: true, name: "Eva Huber" });
  expect(await app.getMyOetvLink()).toMatchObject({ nu_intern_nr: "NU9" });
  expect(await app.ensureOetvPlayer("NU9")).toBe("portal");
  expect(await app.refreshOetvData()).toMatchObject({ ok: true });
});
