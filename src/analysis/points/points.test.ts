/*
 * Checks how finished matches become trend series, from choosing the matches to reducing them to
 * figures, filtering and averaging. Matches are built with the store's builders and evaluations
 * are hand-made partial objects, so no recording is replayed. The later tests skip that conversion
 * and feed reduced matches straight to the filter and the series. Several cases sit exactly on a
 * threshold and pin down on which side of it the boundary value falls.
 */
import { describe, expect, test } from "vitest";
import { emptyPlayerStats } from "@/engine/stats";
import type { MatchEvaluation } from "@/matches/evaluation/types";
import { aMatch, aPlayer } from "@/store/match-builder";
import {
  geltenderMetaFilter,
  type MetaMatch,
  type MetaMetric,
  metaAuswahl,
  metaFilterVerfuegbar,
  metaKandidaten,
  metaMatch,
  metaReihe,
} from "./points";

/**
 * Passes every condition for a candidate; a test overrides one field at a time to make a match
 * drop out.
 */
const rated = { status: "finished", match_kind: "itn", tracker_side: "B" } as const;

/**
 * Days past the end of January roll over into the following months, so day(61) is a valid date in
 * March.
 */
const day = (n: number) => new Date(Date.UTC(2026, 0, n)).toISOString();

test("the 60 newest finished matches that are rated and the user's own can say something", () => {
  // One match more than the limit, oldest first, so both the cut and the reversed order show.
  const own = Array.from({ length: 61 }, (_, i) =>
    aMatch({ ...rated, id: `m${i}`, finished_at: day(i + 1) }),
  );
  const others = [
    aMatch({ ...rated, match_kind: "fun" }),
    aMatch({ ...rated, tracker_side: null }),
    aMatch({ ...rated, status: "live" }),
  ];
  const found = metaKandidaten([...others, ...own]).map(({ id }) => id);
  expect(found).toHaveLength(60);
  // m60 is the newest; m0, the oldest of the 61, is the one cut off.
  expect([found[0], found.at(-1)]).toEqual(["m60", "m1"]);
});

test("a match says what the user did in it, if its points were recorded", () => {
  const match = aMatch({
    ...rated,
    rating_system: "glta",
    finished_at: "2026-05-01T15:00:00.000Z",
    players: [aPlayer("A", " Eva "), aPlayer("A", ""), aPlayer("B", "Ich")],
  });
  // Aces count as winners and double faults as errors, so the expected figures are 3 + 1 = 4 and 2
  // + 2 = 4.
  const mine = {
    ...emptyPlayerStats(),
    pointsPlayed: 9,
    winners: 3,
    aces: 1,
    unforcedErrors: 2,
    doubleFaults: 2,
  };
  // The user is on side B and therefore P2. The cast allows leaving out whatever metaMatch does
  // not read.
  const evaluation = (P2 = mine) =>
    ({ stats: { perPlayer: { P1: emptyPlayerStats(), P2 }, perSet: [] } }) as unknown as MatchEvaluation;
  expect(metaMatch(match, evaluation())).toMatchObject({
    datum: "2026-05-01",
    welt: "glta",
    gegner: "Eva",
    winner: 4,
    fehler: 4,
  });
  // Statistics without a single point played count as not recorded, just like a missing
  // evaluation.
  expect(metaMatch(match, evaluation(emptyPlayerStats()))).toBeNull();
  expect(metaMatch(match, undefined)).toBeNull();
});

const played = (more: Partial<MetaMatch>) =>
  ({ id: "a", datum: "2026-01-01", welt: "itn", gegner: null, ...more }) as MetaMatch;

test("the filter follows the matches until the user chooses one that has any", () => {
  const itn = metaFilterVerfuegbar([played({})]);
  const both = metaFilterVerfuegbar([played({}), played({ welt: "glta" })]);
  expect(itn).toEqual({ itn: true, glta: false, beide: false });
  expect([geltenderMetaFilter(null, both), geltenderMetaFilter("glta", both)]).toEqual(["beide", "glta"]);
  // A choice without matches gives way to the filter that has some.
  expect(geltenderMetaFilter("glta", itn)).toBe("itn");
  expect(geltenderMetaFilter(null, metaFilterVerfuegbar([]))).toBe("beide");

  // Two matches share a day, so their ids decide the order; the December match comes first by
  // date.
  const matches = [played({ id: "c" }), played({ id: "b" }), played({ id: "d", datum: "2025-12-31" })];
  expect(metaAuswahl(matches, "itn").map(({ id }) => id)).toEqual(["d", "b", "c"]);
});

describe("a series", () => {
  // Puts the same number into several fields, so one list of values serves counts and first serves
  // alike. With a total of 100, the value is also the percentage.
  const series = (metric: MetaMetric, ...values: number[]) =>
    metaReihe(
      values.map((value) =>
        played({ winner: value, fehler: value, ersterAufschlagIn: value, ersterAufschlagGesamt: 100 }),
      ),
      metric,
    );

  // Rises are half against half: 10, 10, 11, 10 rises by 0.5 and is even, while 10, 10, 11, 11
  // rises by exactly 1 and already counts. For percentages, a drop of 3 counts and one of 2 does
  // not.
  test.each([
    ["winner", [10, 10, 12, 12], "besser"],
    ["fehler", [10, 10, 12, 12], "schlechter"],
    ["winner", [10, 10, 11, 10], "gleich"],
    ["winner", [10, 10, 11, 11], "besser"],
    ["ersterAufschlag", [60, 60, 57, 57], "schlechter"],
    ["ersterAufschlag", [60, 60, 58, 58], "gleich"],
    ["winner", [10, 12, 14], null],
  ] as const)("of %s %j is %s", (metric, values, trend) =>
    expect(series(metric, ...values).trend).toBe(trend),
  );

  test("has a gap where a match has no value", () => {
    const serves = [
      played({ ersterAufschlagIn: 1, ersterAufschlagGesamt: 2 }),
      played({ ersterAufschlagIn: 0, ersterAufschlagGesamt: 0 }),
    ];
    expect(metaReihe(serves, "ersterAufschlag")).toMatchObject({
      punkte: [{ wert: 50 }, { wert: null }],
      belegt: 1,
      letzter: 50,
      zeigeLinie: false,
    });
  });

  test("averages counts to a tenth and knows which value is the best", () => {
    // The mean is 10.25, which rounds to 10.3; the best error count is the lowest.
    expect(series("fehler", 10, 10, 10, 11)).toMatchObject({ schnitt: 10.3, bester: 10, letzter: 11 });
    expect(series("winner")).toMatchObject({ schnitt: null, bester: null, letzter: null, belegt: 0 });
  });
});
