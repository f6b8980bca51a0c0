/*
 * Runs the tournament list, the watch list and the stored choices against a test server with a
 * signed-in account. Rows go straight into the database, and the app's functions then read or
 * change them through the backend. `server.faults` makes the requests for one table fail. Tables
 * and faults are shared by the tests, so they are reset before each one.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, insert, account } = await startSignedIn();
/**
 * Imported dynamically after the sign-in has finished; static imports would be evaluated before
 * it.
 */
const app = {
  ...(await import("./tournaments")),
  ...(await import("./watch-list")),
  ...(await import("./preferences")),
};
afterAll(() => server.close());

beforeEach(async () => {
  server.faults.clear();
  await server.db.exec("truncate oetv_tournaments, oetv_tournament_favorites, oetv_links cascade");
});

const ADULTS = app.DEFAULT_CLASS_PREFS;
/**
 * Days are relative to the current UTC date, so that the tests do not age.
 */
const day = (offset: number) => new Date(Date.now() + offset * 86_400_000).toISOString().slice(0, 10);
const tour = (tournament_id: string, from: number | null, to: number | null, more = {}) => ({
  tournament_id,
  name: tournament_id,
  start_date: from === null ? null : day(from),
  end_date: to === null ? null : day(to),
  class_adult: true,
  class_senior: false,
  class_youth: false,
  class_kids: false,
  ...more,
});
const ids = ({ rows }: { rows: { tournament_id: string }[] }) => rows.map((row) => row.tournament_id);

test("what runs comes first, then what is to come; what is over has a list of its own", async () => {
  // "open end" began three days ago and names no end, so it is in neither list, like "no days";
  // "seniors" is left out by its class.
  await insert(
    "oetv_tournaments",
    tour("later", 9, 10),
    tour("today", 0, 1),
    tour("running", -3, 0),
    tour("open end", -3, null),
    tour("over", -5, -1),
    tour("long over", -9, -8),
    tour("no days", null, null),
    tour("seniors", 1, 1, { class_adult: false, class_senior: true }),
  );
  const upcoming = await app.listOetvTournaments(ADULTS);
  expect(ids(upcoming)).toEqual(["running", "today", "later"]);
  expect(upcoming.gesamt).toBe(3);
  expect(ids(await app.listOetvTournaments(ADULTS, { vorbei: true }))).toEqual(["over", "long over"]);
  // Seniors would add a fourth tournament, but the limit cuts the list after the two earliest.
  expect(ids(await app.listOetvTournaments({ ...ADULTS, senior: true }, { limit: 2 }))).toEqual([
    "running",
    "today",
  ]);
  const none = { adult: false, senior: false, youth: false, kids: false };
  expect(await app.listOetvTournaments(none)).toEqual({ rows: [], gesamt: 0 });
});

// Quotes, commas, brackets, `%` and the backslash can carry meaning in a filter or a pattern. Were
// "x,name.ilike.*" read as a second condition, it would find both rows instead of none.
test("a typed search is only ever text", async () => {
  await insert(
    "oetv_tournaments",
    tour("a", 1, 1, { name: 'Cup "50%", (Herren)' }),
    tour("b", 1, 1, { name: "Cup 500", location_city: "Graz" }),
  );
  const found = async (search: string) => ids(await app.listOetvTournaments(ADULTS, { search }));
  expect(await found(' 50%", (h')).toEqual(["a"]);
  expect(await found("graz")).toEqual(["b"]);
  expect(await found("x,name.ilike.*")).toEqual([]);
  expect(await found("\\")).toEqual([]);
});

test("a failed query fails the list", async () => {
  server.faults.set("oetv_tournaments", { status: 500 });
  await expect(app.listOetvTournaments(ADULTS)).rejects.toBeTruthy();
});

test("the watch list tells other screens of a change once it is stored", async () => {
  await insert("oetv_tournaments", tour("t", 1, 1));
  const calls: number[] = [];
  // Each call records the count for "gemerkt" at that moment, so the list shows both how often the
  // listener ran and what it saw.
  const stop = app.merklisteAbonnieren(() => calls.push(app.merklisteStand("gemerkt")));
  await app.toggleFavoriteTournament("t", true, "gemerkt");
  // Marking the same tournament twice succeeds and still leaves it in the list once.
  await app.toggleFavoriteTournament("t", true);
  expect((await app.listFavoriteTournaments()).map((row) => row.tournament_id)).toEqual(["t"]);

  server.faults.set("oetv_tournament_favorites", { status: 500 });
  await expect(app.toggleFavoriteTournament("t", false)).rejects.toBeTruthy();
  server.faults.clear();
  await app.toggleFavoriteTournament("t", false);
  stop();
  // The change made under the name "gemerkt" leaves that name's own count at 0; the two without a
  // name raise it to 1 and 2. The failed removal made no call.
  expect(calls).toEqual([0, 1, 2]);
  expect(await app.listFavoriteTournamentIds()).toEqual([]);
});

// Before there is a link, all choices are defaults. With one, the null for adults still reads as
// the default true, and the stored youth choice survives the change to seniors.
test("choices that were never made are the defaults, and one change leaves the others", async () => {
  expect(await app.getClassPrefs()).toEqual(ADULTS);
  await insert("oetv_links", {
    user_id: account,
    nu_intern_nr: "NU1",
    show_class_adult: null,
    show_class_youth: true,
  });
  await app.setClassPrefs({ senior: true });
  await app.setAlertPrefs({ deadlines: false });
  expect(await app.getClassPrefs()).toMatchObject({ adult: true, senior: true, youth: true });
  expect(await app.getAlertPrefs()).toEqual({ newTournaments: true, deadlines: false });
});
