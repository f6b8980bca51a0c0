/*
 * Checks against the demo backend that the block of upcoming matches shows the same win chance and
 * match format as the code behind a single match. The demo has to be running before the tested
 * modules are imported.
 */
import { afterAll, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";

/**
 * Static imports would be evaluated before this line, so the modules below are imported
 * dynamically once the demo has started.
 */
const { server, signIn } = await startDemo();
const { drawMatchByKey } = await import("@/federation/draw-matches");
const { chanceOfSide1 } = await import("@/oetv/draw/match-chance");
const { loadRatings } = await import("@/oetv/draw/ratings");
const { ladeTurnierModus } = await import("@/draw-matches/load-draw-tie");
const { loadUpcomingItn } = await import("./load-upcoming-matches");
const { loadAndKeep } = await import("@/loading/last-known");
afterAll(() => server.close());

test("a match has the same chance and the same format here and on its own page", async () => {
  await signIn("lena");
  // Without an announcement the matches played so far tell how long the sets are.
  await server.db.exec(`
    update oetv_tournaments set general_conditions = null, remarks = null, schedule_of_draw = null;
    update oetv_draw_matches set result = '4:2 4:1' where result is not null;
  `);
  const [block] = await loadUpcomingItn(loadAndKeep);
  const { tournamentId, partien, modus } = block!;
  // Takes a singles match, whose chance is compared with chanceOfSide1 below.
  const { key, chance } = partien.find(({ doppel }) => !doppel)!;

  const row = (await drawMatchByKey(tournamentId, key))!;
  const ratings = await loadRatings(row);
  // With an empty head-to-head the chances could agree even if one of the two ways left it out.
  expect(ratings.duelle).not.toEqual({ wins: 0, losses: 0 });
  const side = row.side1_names?.includes("Lena Brandauer") ? 1 : 2;
  const ofSide1 = chanceOfSide1(row, ratings, side)!;
  // The block gives the user's chance. If side 1 has 0.3 and the user is on side 2, 0.7 is
  // expected.
  expect(chance).toBeCloseTo(side === 1 ? ofSide1 : 1 - ofSide1, 9);
  expect(modus).toEqual((await ladeTurnierModus(tournamentId, false)).modus);
  // Sets of 4:2 and 4:1 are the one hint left after the update, so the format has to come out at
  // four games.
  expect(modus.games_per_set).toBe(4);
});
