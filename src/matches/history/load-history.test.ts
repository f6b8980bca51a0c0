/*
 * Runs the whole loading path against a test server that holds one ÖTV match and one GLTA match,
 * with two recordings on the device, one of them of the ÖTV match. The tests make a named request
 * fail or wait and compare the list as short text lines. They share the stored data, while faults
 * and memos are cleared before each. The last test ends the session, so tests that need the
 * account must come before it.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { MyMatch } from "./my-match";

const { server, account, insert } = await startSignedIn();
const app = {
  ...(await import("@/backend/account")),
  ...(await import("@/backend/memo")),
  ...(await import("@/store/matches")),
  ...(await import("./load-history")),
};
afterAll(() => server.close());

beforeEach(() => {
  server.faults.clear();
  // An answer remembered from the test before could keep a fault from showing.
  app.leereAlleMemos();
});

/**
 * The user is on side B and the score is written from side A, so 4:6 6:7(5) reads 6:4 7:6(5) in
 * the list.
 */
const recording = (id: string, opponent: string, day: string) =>
  aMatch({
    id,
    tracker_profile_id: account,
    status: "finished",
    match_kind: "itn",
    winner_side: "B",
    tracker_side: "B",
    score_summary: "4:6 6:7(5)",
    finished_at: `${day}T15:00:00.000Z`,
    players: [aPlayer("A", opponent), aPlayer("B", "Anna")],
  });

await server.db.query("update profiles set glta_player_ref = 'g', glta_player_name = 'Anna' where id = $1", [
  account,
]);
await insert("oetv_matches", {
  user_id: account,
  match_key: "m",
  played_on: "2025-05-03",
  tournament: "Open",
  result: "6:4 7:6(5)",
  has_won: true,
  opponent_name: { firstname: "Zoë", lastname: "Müller" },
});
await insert("glta_tournaments", {
  guid: "t",
  kind: "tournament",
  date_from: "2025-06-01",
  date_to: "2025-06-02",
});
// The user's side is the bottom one, found although its name is in lower case here. The set 6:3
// therefore reads 3:6 in the list.
await insert("glta_draw_matches", {
  tournament_guid: "t",
  draw_no: 1,
  round: 1,
  match_idx: 0,
  side_top: { names: ["Eva"], won: true },
  side_bottom: { names: ["anna"] },
  sets: [{ top: 6, bottom: 3 }],
});
await app.saveMatch(recording("same", "Zoe Muller", "2025-05-03"));
await app.saveMatch(recording("other", "Ida", "2025-05-20"));

/**
 * The ÖTV result is stored as 7:6(5) but listed without the tiebreak points, which a recording
 * keeps.
 */
const OETV = "oetv 2025-05-03 Zoë Müller 6:4 7:6";
const GLTA = "glta 2025-06-01 Eva 3:6";
const RECORDED = "local 2025-05-03 Zoe Muller 6:4 7:6(5)";
const OTHER = "local 2025-05-20 Ida 6:4 7:6(5)";

const lines = (matches: readonly MyMatch[]) =>
  matches.map(({ source, playedOn, opponents, result }) =>
    [source, playedOn, ...opponents, result].join(" "),
  );

async function load() {
  const { matches, quellenFehler } = await app.loadAllMyMatches();
  return {
    list: lines(matches),
    failed: Object.entries(quellenFehler).flatMap(([name, is]) => (is ? name : [])),
  };
}

test("both federations and the device make one list", async () => {
  expect(await load()).toEqual({ list: [GLTA, OTHER, OETV], failed: [] });
});

// Without the ÖTV answer the recording of that match stands for itself. Without the tournaments
// the GLTA match has no day and goes to the end. Failing titles flag the GLTA although its match
// is there.
test.each([
  ["oetv_matches", ["oetv"], [GLTA, OTHER, RECORDED]],
  ["glta_matches_for_name", ["glta"], [OTHER, OETV]],
  ["mein_profil_links", ["glta"], [OTHER, OETV]],
  ["glta_tournaments", ["glta"], [OTHER, OETV, "glta  Eva 3:6"]],
  ["glta_titles_for_name", ["glta"], [GLTA, OTHER, OETV]],
  ["rest", ["oetv", "glta"], [OTHER, RECORDED]],
])("when %s fails, the list says so and is whole again afterwards", async (name, failed, list) => {
  server.faults.set(name, { status: 500 });
  expect(await load()).toEqual({ list, failed });
  expect(app.letzteQuellenlage()).toMatchObject({ local: false, oetv: failed.includes("oetv") });
  server.faults.clear();
  expect(await load()).toEqual({ list: [GLTA, OTHER, OETV], failed: [] });
});

test("the matches on the device do not wait for a slow connection", async () => {
  // 900 ms is longer than the 600 ms for which the list waits, so the device's matches are handed
  // over first.
  server.faults.set("oetv_matches", { delayMs: 900 });
  const shown: string[][] = [];
  const { matches } = await app.loadAllMyMatches((onDevice) => shown.push(lines(onDevice)));
  expect(shown).toEqual([[OTHER, RECORDED]]);
  expect(lines(matches)).toEqual([GLTA, OTHER, OETV]);
});

test("an answer for somebody who has signed out meanwhile is dropped", async () => {
  server.faults.set("oetv_matches", { delayMs: 200, times: 1 });
  // Not awaited, so that the session ends while the answer is still due. The load then finds
  // another account and starts over, which leaves only what is on the device.
  const loading = load();
  await app.endSession();
  expect((await loading).list).toEqual([OTHER, RECORDED]);
});
