/*
 * Checks against a test backend how a draw match is put together from several tables and which ITN
 * its players get. One server serves all tests; its tables and faults are cleared before each, so
 * a test inserts just the rows it relies on.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { istDoppel } from "./draw-tie";

const { server, insert } = await startSignedIn();
const app = { ...(await import("./load-draw-tie")), ...(await import("./match-itn")) };
afterAll(() => server.close());

beforeEach(async () => {
  server.faults.clear();
  await server.db.exec(
    "truncate oetv_tournaments, oetv_draw_matches, oetv_tournament_registrations, oetv_player_matches, oetv_player_stats cascade",
  );
});

/**
 * Side 2 has a single player on purpose: two names on one side are enough for `istDoppel`.
 */
const doubles = {
  tournament_id: "t",
  match_key: "m",
  competition: "Damen Doppel",
  round_info: "Finale",
  side1_ids: ["NU1", "NU2"],
  side1_names: ["Anna", "Berta"],
  side2_ids: ["NU3"],
  side2_names: ["Carla"],
};

test("a draw match comes with its tournament's name and format", async () => {
  await insert("oetv_draw_matches", doubles);
  await insert("oetv_tournaments", {
    tournament_id: "t",
    name: "Open",
    remarks: "Gespielt wird auf zwei Gewinnsätze, Sätze bis 4.",
  });
  const tie = await app.ladeTie("t", "m");
  expect(tie).toMatchObject({
    tournamentName: "Open",
    roundInfo: "Finale",
    sideA: { ids: ["NU1", "NU2"], names: ["Anna", "Berta"] },
    sideB: { ids: ["NU3"], names: ["Carla"] },
    modus: { herkunft: "ausschreibung", modus: { games_per_set: 4 } },
  });
  expect(istDoppel(tie!)).toBe(true);
  expect(await app.ladeTie("t", "other")).toBeNull();
});

test("a draw match can be recorded while nothing else is known of the tournament", async () => {
  await insert("oetv_draw_matches", doubles);
  // Only the tournament's own row fails here. The loader reads no error from that query and goes
  // on with empty data, so the name is null and the format falls back to the standard; an error on
  // the match itself would be thrown.
  server.faults.set("oetv_tournaments", { status: 500 });
  expect(await app.ladeTie("t", "m")).toMatchObject({
    tournamentName: null,
    modus: { herkunft: "standard", modus: { scoring_mode: "no_ad" } },
  });
});

test("the ITN before the match counts before the one entered, and that before today's", async () => {
  const stats = (player_id: string, fed_rank: number) => ({ player_id, fed_rank });
  const entry = { tournament_id: "t", competition: "Damen" };
  await insert("oetv_player_stats", stats("NU1", 5), stats("NU2", 5), stats("NU3", 5));
  await insert(
    "oetv_tournament_registrations",
    { ...entry, player_id: "NU1", fed_rank: 5.5 },
    { ...entry, player_id: "NU2", fed_rank: 5.5 },
    { ...entry, competition: "Damen B", player_id: "NU3", fed_rank: 9 },
  );
  const match = { player_id: "NU1", match_key: "1", result: "6:4 6:4", fed_rank: 6, fed_rank_delta: -0.1 };
  await insert(
    "oetv_player_matches",
    { ...match, played_on: "2025-05-01" },
    { ...match, match_key: "2", played_on: "2025-05-03", fed_rank: 5.9 },
  );
  // Each player stands for one source. NU1 has played matches and gets 5.9, ahead of the 5.5
  // entered and the 5 in the stats. NU2 has no match and gets the 5.5. The entry of NU3 belongs to
  // "Damen B", so its 9 is passed over for the 5. An id without any row and the empty id get no
  // entry.
  const itn = await app.itnFuerPartie("t", "Damen", ["NU1", "NU2", "NU3", "x", ""], "2025-05-03T10:00");
  expect([...itn]).toEqual([
    ["NU1", 5.9],
    ["NU2", 5.5],
    ["NU3", 5],
  ]);
});
