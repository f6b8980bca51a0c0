/*
 * Checks when `auswertungen` reuses an evaluation, when it replays the log, and what it leaves
 * out. Object identity tells the two apart: `toBe` means that the kept evaluation was returned.
 */
import { expect, test } from "vitest";
import { shortLog } from "@/engine/test-log";
import { appendEventRow } from "@/store/events";
import { aMatch, anEvent } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import { auswertungen } from "./evaluations";

/**
 * Event ids carry the match id, so the logs of several matches do not share any.
 */
async function record(id: string, script: string): Promise<MatchRow> {
  for (const event of shortLog(script)) {
    await appendEventRow(anEvent(id, event.seq, { event: { ...event, id: `${id}-${event.seq}` } }));
  }
  return aMatch({ id });
}

const evaluationOf = async (match: MatchRow) => (await auswertungen([match])).get(match.id);

test("a log is replayed again only when it or the rules have changed", async () => {
  const match = await record("m", "a1");
  const before = await evaluationOf(match);
  expect(before).toMatchObject({ anzahl: 6, state: { pointsWon: { P1: 5 } }, persons: null });
  // The score summary belongs neither to the log nor to the rules, so the key is unchanged.
  expect(await evaluationOf({ ...match, score_summary: "1:0" })).toBe(before);

  await appendEventRow(anEvent("m", 6));
  expect(await evaluationOf(match)).toMatchObject({
    anzahl: 7,
    stats: { perPlayer: { P1: { pointsWon: 6 } } },
  });
  // Same log, other rules: the configuration is part of the key, so this forces a replay.
  expect((await evaluationOf({ ...match, nur_tiebreaks: true }))?.state.phase).toBe("in_tiebreak");
});

test("a log that makes no sense leaves the others alone", async () => {
  // "typed" has no events and is still evaluated, from an empty log.
  const matches = [await record("broken", "ff"), await record("fine", "1"), aMatch({ id: "typed" })];
  expect([...(await auswertungen(matches)).keys()]).toEqual(["fine", "typed"]);
});

test("the evaluations kept do not grow without end", async () => {
  const several = (name: string, count: number) =>
    Array.from({ length: count }, (_, i) => aMatch({ id: `${name}${i}` }));
  // 1000 and 600 together exceed the limit of 1500, so the second call empties the cache and "a0"
  // is computed anew, equal but another object.
  const [first, second] = [several("a", 1000), several("b", 600)];
  const before = await auswertungen(first);
  await auswertungen(second);
  const after = await auswertungen(first.slice(0, 1));
  expect(after.get("a0")).toEqual(before.get("a0"));
  expect(after.get("a0")).not.toBe(before.get("a0"));
});
