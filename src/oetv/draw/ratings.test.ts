/*
 * Compares the chance shown for a played singles match before and after all matches from its day
 * onwards are deleted from the demo backend. Equal values show that neither the match itself nor
 * anything later flows into the number.
 */
import { afterAll, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import type { OetvDrawMatchRow } from "@/federation/types";

/**
 * The modules below are imported dynamically so that they load when the demo server is already up.
 */
const { server, signIn } = await startDemo();
const { backend } = await import("@/backend/client");
const { leereAlleMemos } = await import("@/backend/memo");
const { chanceOfSide1 } = await import("./match-chance");
const { loadRatings } = await import("./ratings");
afterAll(() => server.close());

test("the chance in a played match is the one from before it", async () => {
  await signIn("lena");
  const { data } = await backend
    .from("oetv_draw_matches")
    .select("*")
    .contains("side1_names", ["Lena Brandauer"])
    .not("result", "is", null)
    .like("competition", "%Einzel%")
    .order("scheduled", { ascending: false })
    .limit(1)
    .single<OetvDrawMatchRow>();
  const chance = async () => chanceOfSide1(data!, await loadRatings(data!), 1);
  const shown = await chance();
  // Two nulls would also be equal at the end, so the first chance has to exist.
  expect(shown).not.toBeNull();

  const day = data!.scheduled!.slice(0, 10);
  for (const table of ["oetv_matches", "oetv_player_matches"]) {
    await server.db.query(`delete from ${table} where played_on >= $1`, [day]);
  }
  // A memoised read from before the deletion would let the second chance pass without testing
  // anything.
  leereAlleMemos();
  expect(await chance()).toBe(shown);
});
