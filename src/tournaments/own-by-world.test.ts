/*
 * Checks how eigeneTurniereNachWelt splits tournaments by the rating systems of their events.
 */
import { expect, test } from "vitest";
import type { Tournament, TournamentEvent } from "@/store/tournament";
import { eigeneTurniereNachWelt } from "./own-by-world";

/**
 * Fills just the fields that the split reads, hence the cast.
 */
const tournament = (id: string, ...systems: TournamentEvent["rating_system"][]) =>
  ({ id, events: systems.map((rating_system) => ({ rating_system })) }) as Tournament;

test("a world lists its own events, and what belongs to neither world stands apart in both", () => {
  const all = [
    tournament("both", "glta", "itn"),
    tournament("itn", "itn"),
    tournament("lk", "lk"),
    tournament("none"),
  ];
  // "both" must come back without its itn event, not merely be listed.
  const glta = eigeneTurniereNachWelt(all, "glta");
  expect(glta.welt).toEqual([tournament("both", "glta")]);
  expect(glta.neutral.map(({ id }) => id)).toEqual(["lk", "none"]);
  expect(eigeneTurniereNachWelt(all, "itn").welt.map(({ id }) => id)).toEqual(["both", "itn"]);
});
