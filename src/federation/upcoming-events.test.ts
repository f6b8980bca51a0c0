/*
 * Runs upNextEvents against a test backend with a signed-in account: each test inserts rows into
 * the federation tables and compares the merged list that comes back. The player id NU1 and the
 * GLTA name in the profile tie those rows to the user. Days are counted from today, so what is
 * over and what is coming stays the same whenever the tests run. Tables, memos and faults are
 * shared by the tests, which is why they are reset before each one.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, account, insert } = await startSignedIn();
/**
 * These modules are imported dynamically because a static import would be evaluated before
 * startSignedIn has run.
 */
const { leereAlleMemos } = await import("@/backend/memo");
const { upNextEvents } = await import("./upcoming-events");
afterAll(() => server.close());

// Faults go first, so that one set by the previous test cannot reach this one. The memos must go
// as well, or rows of the previous test could still be served after the tables are emptied. The
// cascade also empties tables that refer to the listed ones by foreign key.
beforeEach(async () => {
  server.faults.clear();
  leereAlleMemos();
  await server.db.exec(
    `truncate oetv_links, oetv_registrations, oetv_tournaments, oetv_draw_matches, oetv_tournament_registrations,
      glta_tournaments, glta_draw_matches cascade`,
  );
  // Spelled with ë here, while one GLTA entry below has a plain e and must still be found.
  await server.db.exec("update profiles set glta_player_name = 'Zoë Maier'");
  // NU1 is the id by which entry lists and draws recognise the user.
  await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1" });
});

/** A day from today, the way the backend writes one. */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10);

/**
 * The request number doubles as the tournament's name, so names() shows which registrations came
 * through. Fields in more win over the defaults.
 */
const registration = (request_nr: string, more = {}) => ({
  user_id: account,
  request_nr,
  tournament: request_nr,
  competition: "Herren",
  start_date: inDays(5),
  ...more,
});
const entry = (tournament_id: string, player_id: string, more = {}) => ({
  tournament_id,
  competition: "Herren",
  player_id,
  ...more,
});
const names = async () => (await upNextEvents()).map((event) => event.name);

// The two names differ in capitals and a leading blank and the start days by one, yet one event is
// expected. The registration's data wins: its spelling and day 5 stay, and the tournament only
// fills the gaps, here its id and the end on day 8.
test("a registration and the entry list tell of one event together", async () => {
  await insert("oetv_tournaments", {
    tournament_id: "t1",
    name: " STADTCUP",
    start_date: inDays(6),
    end_date: inDays(8),
  });
  await insert("oetv_registrations", registration("Stadtcup", { city: "Wien" }));
  // The doubles field has three rows but a size of 2, because NU1 and NU2 name each other as
  // partners and count as one pair. Its best value is the lower of 6 and 4.
  const pair = { competition: "Offenes DOPPEL", fed_rank: 6 };
  await insert(
    "oetv_tournament_registrations",
    entry("t1", "NU1", { ...pair, partner_id: "NU2", partner_name: "Eva" }),
    entry("t1", "NU2", { ...pair, partner_id: "NU1", partner_name: "Anna" }),
    entry("t1", "NU3", { ...pair, fed_rank: 4 }),
  );
  // Without a fed_rank in the singles the best value stays null, while the size is still counted
  // as 2.
  await insert("oetv_tournament_registrations", entry("t1", "NU1"), entry("t1", "NU4"));
  expect(await upNextEvents()).toEqual([
    {
      quelle: "oetv",
      tournamentId: "t1",
      name: "Stadtcup",
      startDate: inDays(5),
      endDate: inDays(8),
      city: "Wien",
      federation: null,
      registrationEnd: null,
      daysToStart: expect.any(Number),
      bewerbe: [
        { name: "Herren", partner: null, fieldSize: 2, fieldBestItn: null },
        { name: "Offenes DOPPEL", partner: "Eva", fieldSize: 2, fieldBestItn: 4 },
      ],
      ansetzung: null,
    },
  ]);
});

// The end day decides what is over: an event that ends today stays, one that ended yesterday goes.
// The undated one is inserted first but comes last, since a missing day sorts as 9999-99-99.
test("what is over or withdrawn is not coming; the rest is in the order of its days", async () => {
  await insert(
    "oetv_registrations",
    registration("undated", { start_date: null }),
    registration("later", { start_date: inDays(9) }),
    registration("today", { start_date: inDays(-3), end_date: inDays(0) }),
    registration("over", { start_date: inDays(-3), end_date: inDays(-1) }),
    registration("withdrawn", { active: false }),
  );
  expect(await names()).toEqual(["today", "later", "undated"]);
});

// A shared name is not enough to merge. Day 2 has a registration and an entry and gives one event,
// day 9 has only a registration, day 16 only an entry, and the edition of five days ago is
// dropped. The ids are compared because the names are all the same.
test("a tournament that is played again and again is another one each time", async () => {
  const edition = (request_nr: string, days: number) => {
    const day = { start_date: inDays(days), end_date: inDays(days) };
    return registration(request_nr, { tournament: "Weekly", ...day });
  };
  const tournament = (tournament_id: string, days: number) => ({
    tournament_id,
    name: "Weekly",
    start_date: inDays(days),
  });
  await insert("oetv_tournaments", tournament("t2", 2), tournament("t9", 9), tournament("t16", 16));
  await insert("oetv_registrations", edition("over", -5), edition("next", 2), edition("last", 9));
  await insert("oetv_tournament_registrations", entry("t2", "NU1"), entry("t16", "NU1"));
  expect((await upNextEvents()).map(({ tournamentId }) => tournamentId)).toEqual(["t2", "t9", "t16"]);
});

// The wanted tournament is inserted after 10,000 others, so a lookup that read just the first part
// of the calendar would miss it.
test("a registration finds its tournament in a calendar of any length", async () => {
  const others = Array.from({ length: 10_000 }, (_, i) => ({
    tournament_id: `other ${i}`,
    name: `Other ${i}`,
    start_date: inDays(-20),
  }));
  await insert("oetv_tournaments", ...others, { tournament_id: "t1", name: "Cup", start_date: inDays(5) });
  await insert("oetv_registrations", registration("Cup"));
  expect(await upNextEvents()).toMatchObject([{ tournamentId: "t1" }]);
});

// The registration starts on day 5, which is 40 days from the tournament at -35 and 10 days from
// the one at 15, so the latter is taken.
test("the tournament of a registration is the nearest of its name, and brings the next match", async () => {
  const draw = (match_key: string, scheduled: string, more = {}) => ({
    tournament_id: "near",
    match_key,
    competition: "Herren",
    scheduled,
    side1_ids: ["NU1"],
    side1_names: ["Anna"],
    side2_ids: ["NU2"],
    side2_names: ["Eva"],
    ...more,
  });
  await insert(
    "oetv_tournaments",
    { tournament_id: "far", name: "Cup", start_date: inDays(-35) },
    { tournament_id: "near", name: "Cup", start_date: inDays(15) },
  );
  await insert("oetv_registrations", registration("Cup"));
  // The match on day 16 is expected although it is inserted after the one on day 17, and there the
  // user is on the second side, so the opponent comes from the first. The two on day 15 do not
  // count: one is superseded, the other is played without NU1.
  await insert(
    "oetv_draw_matches",
    draw("second", inDays(17)),
    draw("first", inDays(16), {
      side1_ids: ["NU3"],
      side1_names: ["Mia"],
      side2_ids: ["NU1"],
      court_name: "Court 2",
    }),
    draw("replaced", inDays(15), { superseded_at: inDays(0) }),
    draw("others", inDays(15), { side1_ids: ["NU3"] }),
  );
  expect(await upNextEvents()).toMatchObject([
    { tournamentId: "near", ansetzung: { gegner: "Mia", platz: "Court 2", nurTag: false } },
  ]);
  // The earliest match now has an opponent without a name. The event then shows no match at all,
  // not the later one on day 16.
  await insert("oetv_draw_matches", draw("zeroth", inDays(15), { side2_names: [] }));
  expect(await upNextEvents()).toMatchObject([{ tournamentId: "near", ansetzung: null }]);
});

test("GLTA entries and matches make events too", async () => {
  const tournament = (guid: string, days: number) => ({
    guid,
    title: guid,
    kind: "tournament",
    city: "Wien",
    country: "Austria",
    date_from: inDays(days),
    date_to: inDays(days + 1),
  });
  // The second tournament began yesterday and ends today, so it still counts; the third ended
  // eight days ago and is dropped despite its entry.
  await insert("glta_tournaments", tournament("entered", 3), tournament("drawn", -1), tournament("over", -9));
  // The number in draw_nos links a draw to its competition, which is how the match in draw 2 gets
  // the label of its event.
  await insert(
    "glta_events",
    { tournament_guid: "entered", href: "e", label: "Doubles B" },
    { tournament_guid: "drawn", href: "d", label: "Singles C", draw_nos: [2] },
    { tournament_guid: "over", href: "o" },
  );
  await insert(
    "glta_entries",
    { tournament_guid: "entered", event_href: "e", row_idx: 0, names: ["Ann", "Zoe Maier"] },
    { tournament_guid: "entered", event_href: "e", row_idx: 1, names: ["Bea", "Cat"] },
    { tournament_guid: "over", event_href: "o", row_idx: 0, names: ["Zoë Maier"] },
  );
  // This match has no day or time, so it is expected on today's date with nurTag set. The user has
  // no entry in this tournament; the draw alone makes the event.
  await insert("glta_draw_matches", {
    tournament_guid: "drawn",
    draw_no: 2,
    round: 1,
    match_idx: 0,
    side_top: { names: ["Zoë Maier"] },
    side_bottom: { names: ["Dee"] },
    sets: [],
  });
  expect(await upNextEvents()).toMatchObject([
    { name: "drawn", ansetzung: { gegner: "Dee", zeit: inDays(0), nurTag: true, competition: "Singles C" } },
    {
      name: "entered",
      city: "Wien, Austria",
      bewerbe: [{ name: "Doubles B", partner: "Ann", fieldSize: 2 }],
    },
  ]);
});

// Two failing sources are passed over while a registration is left to show. Once that source fails
// too, the list would be empty and the error is thrown.
test("a source that fails leaves the others, and is no empty list", async () => {
  await insert("oetv_registrations", registration("Cup"));
  server.faults.set("glta_entries", { code: "XX000" });
  server.faults.set("oetv_tournament_registrations", { code: "XX000" });
  expect(await names()).toEqual(["Cup"]);
  server.faults.set("oetv_registrations", { code: "XX000" });
  await expect(names()).rejects.toMatchObject({ code: "XX000" });
  // With the faults gone and no rows, the empty list is a true answer. The memos are not emptied
  // in between, so a failure kept in one would show up here.
  server.faults.clear();
  await server.db.exec("truncate oetv_registrations");
  expect(await names()).toEqual([]);
});
