/*
 * Runs findDrawPlace against a test database that holds one tournament and one draw match, Anna
 * against Berta. Each case first changes that state through its own step, then asks with a base
 * request that it overrides in part, and expects either the place or null.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { aMatch } from "@/store/match-builder";
import type { DrawRequest } from "./draw-place";

const { server, insert } = await startSignedIn();
/**
 * Imported dynamically, because static imports would be evaluated before the test backend has
 * started.
 */
const { findDrawPlace } = await import("./draw-place");
const { publishRecording } = await import("@/federation/recordings");
afterAll(() => server.close());

const anchor = { tournamentId: "t", matchKey: "m" };
const PLACE = { ...anchor, name: "Sommercup" };
const DAY = "2026-06-14";
const LATER = "2026-12-01";
/**
 * Needs no condition, as beforeEach leaves a single draw match in the table.
 */
const decide = () => server.db.exec("update oetv_draw_matches set result = '6:1 6:1', winner_side = 1");
const publish = () =>
  publishRecording({
    ...anchor,
    recorderName: null,
    scoreSummary: null,
    winnerSide: null,
    payload: { match: aMatch() },
  });

// Starts each case from an undecided, unpublished draw match; otherwise the result set by one case
// would decide the next.
beforeEach(async () => {
  await server.db.exec("truncate oetv_tournaments, oetv_draw_matches, oetv_match_recordings cascade");
  await insert("oetv_tournaments", { tournament_id: "t", name: "Sommercup" });
  const names = { side1_names: ["Anna"], side2_names: ["Berta"] };
  const scheduled = `${DAY}T10:00:00+02:00`;
  await insert("oetv_draw_matches", { tournament_id: "t", match_key: "m", scheduled, ...names });
});

// The planned day is 2026-06-14. A request for 2026-12-01 finds the match while it is open, but
// not once it has a result. With a tie the match is looked up by its key, so that the day no
// longer counts.
test.each<[string, Partial<DrawRequest>, before: () => unknown, typeof PLACE | null]>([
  ["played on the day of its draw match can be shown there", {}, decide, PLACE],
  ["may have been played on another day than was planned", { playedOn: LATER }, () => {}, PLACE],
  ["against somebody met in an earlier draw is another one", { playedOn: LATER }, decide, null],
  ["made for the draw match belongs there whatever the day", { playedOn: LATER, tie: anchor }, decide, PLACE],
  ["with a partner is not the singles of the draw", { sideA: ["Anna", "Ida"] }, () => {}, null],
  ["is published once", {}, publish, null],
])("a match %s", async (_case, asked, before, place) => {
  await before();
  const request = { sideA: ["Anna"], sideB: ["Berta"], playedOn: `${DAY}T09:30:00.000Z`, tie: null };
  expect(await findDrawPlace({ ...request, ...asked })).toEqual(place);
});
