/*
 * Checks against the demo backend that the tour statistics agree with the official record.
 */
import { afterAll, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";

const { server, signIn } = await startDemo();
/**
 * Loaded only after the demo has started, because static imports would be evaluated before it.
 */
const { loadOfficialRecord } = await import("@/oetv/me/load-official");
const { loadTourStats } = await import("./load-tour-stats");
afterAll(() => server.close());

test("form and official ITN are today's, as on the page of the own ÖTV record", async () => {
  await signIn("viktor");
  const { stats } = await loadTourStats();
  const official = await loadOfficialRecord();
  expect(stats.formAktuell).toEqual(official?.form);
  expect(stats.form).toEqual(official?.formCurve);

  // The federation has not combined the matches of his last day yet.
  await signIn("jakob");
  // The newest rating point must carry the official ITN from the player's standing.
  const { ownItn, stats: jakob } = await loadTourStats();
  expect(jakob.formAlsWertung.at(-1)?.amtlich).toBe(ownItn);
});
