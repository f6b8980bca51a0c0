/*
 * Checks the chance models from single formulas up to the full singles model and its breakdown
 * into terms. Most expected numbers are the sigmoid of a sum of weighted differences, so changing
 * a weight shows up here. The later tests take matches already played and compare what the ratings
 * expected with what happened.
 */
import { describe, expect, test } from "vitest";
import {
  doppelChance,
  formVorsprungChance,
  istCoup,
  itnChance,
  itnSiegchance,
  kItn,
  modellGuete,
  partieErwartung,
  winChance,
} from "./win-chance";

describe("the win chance", () => {
  const ratings = { myItn: 5, theirItn: 6 };

  // The level of 5.5 lies on the flat part of the slope, so one point of ITN is a logit of 1.57.
  test("of the ratings alone", () => {
    const chance = winChance(ratings)!;
    expect(chance.p).toBeCloseTo(0.828, 3);
    expect(chance).toMatchObject({ confidence: "ok", formShift: 0 });
  });

  // One known form is enough, since the other side counts as 0. The logit grows by 0.348, which
  // lifts 82.8 to 87.2 percent.
  test("with form", () => {
    const chance = winChance({ ...ratings, myGs: 0.1 })!;
    expect(chance.p).toBeCloseTo(0.872, 3);
    expect(chance).toMatchObject({ confidence: "good", formShift: 4.4, beitraege: { form: 4.4 } });
  });

  test("with everything that is known", () => {
    const chance = winChance({
      ...ratings,
      myGs: 0.1,
      myBirthyear: 1990,
      theirBirthyear: 1980,
      h2h: { wins: 3, losses: 0 },
      common: { myUeber: 0.2, theirUeber: -0.1, nMin: 2 },
    })!;
    expect(chance.p).toBeCloseTo(0.925, 3);
    expect(chance.formShift).toBe(9.8);
    // Each contribution is what the full chance loses without that term. Near 1 the curve
    // flattens, so they sum to 7.4 and not to the `formShift` of 9.8.
    expect(chance.beitraege).toEqual({ form: 2.8, alter: 1.6, duelle: 2.4, gemeinsam: 0.6 });
    const logits = chance.terme.map(({ basis, logit, n }) => [basis, Number(logit.toFixed(3)), n]);
    // Three duels won count as two because the surplus is capped, but `n` keeps all three. Two
    // common opponents of the three needed for full weight give 0.45 * 0.3 * 2 / 3 = 0.09.
    expect(logits).toEqual([
      ["itn", 1.57, 0],
      ["form", 0.348, 0],
      ["alter", 0.21, 0],
      ["duelle", 0.3, 3],
      ["gemeinsam", 0.09, 2],
    ]);
  });

  test("ignores duels and common opponents that do not exist", () => {
    const nothing = { h2h: { wins: 0, losses: 0 }, common: { myUeber: 1, theirUeber: 0, nMin: 0 } };
    expect(winChance({ ...ratings, ...nothing })!.terme).toHaveLength(1);
  });

  // One missing ITN is enough to switch to points. Only their ratio matters: 0.66 * ln 2 = 0.457.
  test("falls back to GLTA points", () => {
    const points = { myItn: 5, myGltaPoints: 2000, theirGltaPoints: 1000 };
    expect(winChance(points)!.p).toBeCloseTo(0.612, 3);
    expect(winChance({ ...points, theirGltaPoints: null })).toBeNull();
  });

  // The own rating also moves the level and with it the slope. Within six points that effect is at
  // most 0.48 / 2 * 6 = 1.44 per point, less than the smallest slope of 1.57; with wider gaps it
  // could win.
  test("never falls with a better rating, between players up to six ITN apart", () => {
    for (let theirs = 1; theirs <= 10.3; theirs += 0.1) {
      let worse = 0;
      for (let mine = Math.min(10.3, theirs + 6); mine >= Math.max(1, theirs - 6); mine -= 0.05) {
        const p = itnSiegchance(mine, theirs);
        expect(p).toBeGreaterThanOrEqual(worse);
        expect(p + itnSiegchance(theirs, mine)).toBeCloseTo(1, 12);
        worse = p;
      }
    }
  });
});

// Levels are clamped to 2 and 10, so 1 and 11 repeat their neighbours. Level 4 gives 1.57 + 0.47 *
// 1.5 = 2.275.
test.each([
  [1, 3.215],
  [2, 3.215],
  [4, 2.275],
  [5.5, 1.57],
  [8.5, 1.57],
  [9, 1.81],
  [10, 2.29],
  [11, 2.29],
])("a point of ITN weighs at level %f", (level, slope) => expect(kItn(level)).toBeCloseTo(slope, 10));

test("simple chances", () => {
  expect(itnChance(5, 6)).toBeCloseTo(0.823, 3);
  expect(itnSiegchance(2, 3)).toBeCloseTo(0.952, 3);
  expect(itnSiegchance(9.5, 10.3)).toBeCloseTo(0.857, 3);
  expect(doppelChance({ meanMine: 5, meanTheirs: 5.5, dformMine: 0.05 })).toBeCloseTo(0.712, 3);
  expect(formVorsprungChance(20)).toBeCloseTo(0.667, 3);
  // Without the clamp of the logit at 30 this would round to exactly 1.
  expect(itnChance(1, 1000)).toBeLessThan(1);
});

describe("the expectation of a played match", () => {
  const row = { has_won: true, result: "6:4 6:4", single: true, itn_before: 6, opponent_itn: 5.5 };

  test("comes from the ratings before it", () => {
    expect(partieErwartung(row)).toBeCloseTo(0.317, 3);
    // Doubles compare means, here 5.5 on both sides. Without the fourth rating there is no mean,
    // hence null.
    const doubles = { ...row, single: false, partner_itn: 5 };
    expect(partieErwartung({ ...doubles, opponent_double_partner_itn: 5.5 })).toBe(0.5);
    expect(partieErwartung(doubles)).toBeNull();
    expect(partieErwartung({ ...row, result: "w.o." })).toBeNull();
  });

  // Nine singles and a doubles are one single short. The tenth was won at an expectation of 0.317,
  // so it is a miss, as are the four losses expected to be wins.
  test("is checked against at least ten singles", () => {
    const won = Array(5).fill({ ...row, itn_before: 5, opponent_itn: 6 });
    const lost = Array(4).fill({ ...row, has_won: false, itn_before: 5, opponent_itn: 6 });
    expect(modellGuete([...won, ...lost, { ...row, single: false }])).toBeNull();
    const quality = modellGuete([...won, ...lost, row]);
    expect(quality).toMatchObject({ n: 10, korrekt: 5, quote: 0.5, siegeErwartet: 9 });
  });
});

// The threshold itself is no upset, and neither is a win whose chance is unknown.
test.each([
  [true, 0.29, true],
  [true, 0.3, false],
  [false, 0.1, false],
  [true, null, false],
])("won %s against a chance of %s is an upset: %s", (won, chance, upset) =>
  expect(istCoup(won, chance)).toBe(upset),
);
