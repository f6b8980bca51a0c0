/*
 * Runs the two standing loaders against a test server with a database, signed in as one account.
 * Each test starts from the same link and matches, adds rows of its own, and imitates a broken
 * source with a fault of status 503. The loaders' answers are memoised, so a test empties the
 * memos before it loads the same standing again under changed conditions.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, account, insert } = await startSignedIn();
/**
 * Imported dynamically, because static imports would be evaluated before startSignedIn has run.
 */
const { leereAlleMemos } = await import("@/backend/memo");
const { currentYear, gltaStandLaden, itnStandLaden } = await import("./standing");
afterAll(() => server.close());

/**
 * The fixtures follow the clock, so that they lie on both sides of the current January.
 */
const year = currentYear();

beforeEach(async () => {
  server.faults.clear();
  leereAlleMemos();
  await server.db.exec(
    "truncate oetv_links, oetv_standings, oetv_matches, glta_rankings, glta_draw_matches, glta_tournaments cascade",
  );
  await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1", firstname: "Lena", lastname: "Maier" });
  const rated = { user_id: account, result: "6:4 6:4", has_won: true, single: true };
  // December takes the ITN from 6 to 5, January from 5 to 4.75. Just the January match counts for
  // the change, hence -0.25 and not -1.25.
  await insert(
    "oetv_matches",
    { ...rated, match_key: "a", played_on: `${year - 1}-12-30`, itn_before: 6, itn_delta: -1, itn_after: 5 },
    {
      ...rated,
      match_key: "b",
      played_on: `${year}-01-02`,
      itn_before: 5,
      itn_delta: -0.25,
      itn_after: 4.75,
    },
  );
});

test("the change since January comes from the matches, the ITN from the newest standing", async () => {
  expect(await itnStandLaden()).toEqual({
    name: "Lena Maier",
    itn: 4.75,
    seitStart: -0.25,
    jahr: currentYear(),
  });
  leereAlleMemos();
  await insert("oetv_standings", { user_id: account, captured_on: `${year}-01-03`, itn: 4.7 });
  expect(await itnStandLaden()).toMatchObject({ itn: 4.7, seitStart: -0.25 });
});

test("one source is enough; without any there is no standing", async () => {
  await insert("oetv_standings", { user_id: account, captured_on: `${year}-01-03`, itn: 4.7 });
  // The matches are in the table but cannot be read, so the change is null, not 0.
  server.faults.set("oetv_matches", { status: 503 });
  expect(await itnStandLaden()).toMatchObject({ itn: 4.7, seitStart: null });
  leereAlleMemos();
  server.faults.set("oetv_standings", { status: 503 });
  await expect(itnStandLaden()).rejects.toBeTruthy();
});

test("the GLTA division is the ranking's, else the one last entered in", async () => {
  await server.db.exec("update profiles set glta_player_name = 'Lena Maier', glta_player_ref = 'g1'");
  const ranked = { pub: 1, profile_guid: "g1", points: 20, name: "Lena Maier" };
  await insert(
    "glta_rankings",
    { ...ranked, category: 1, category_label: "Women Singles", level: " D " },
    { ...ranked, category: 2, category_label: "Women Doubles", level: "?" },
  );
  await insert("glta_draw_matches", {
    tournament_guid: "t",
    draw_no: 1,
    draw_label: "Doubles C",
    round: 1,
    match_idx: 0,
    sets: [],
    side_top: { names: ["Lena Maier"] },
  });
  // " D " is read as "d" despite its spaces; "?" gives no division, so doubles falls back to the
  // draw "Doubles C".
  expect(await gltaStandLaden()).toEqual({ name: "Lena Maier", division: "d", divisionDoppel: "c" });

  leereAlleMemos();
  server.faults.set("glta_rankings", { status: 503 });
  server.faults.set("glta_matches_for_name", { status: 503 });
  await expect(gltaStandLaden()).rejects.toBeTruthy();
});
