/*
 * Pins down the ITN arithmetic with worked values: the step of a singles or doubles match, its
 * weight by format, the limits of the scale, and the reading and writing of values as text.
 * Expected numbers are exact to three decimals, so a change in the order of rounding shows up
 * here. Forecast and replay are tested side by side because they treat the cap at 10 differently.
 */
import { describe, expect, test } from "vitest";
import {
  applyItnChange,
  fmtFormAnteil,
  fmtItnDelta,
  istKampflos,
  itnDoublesOutcome,
  itnOutcome,
  itnRechnung,
  itnWeight,
  parseItnInput,
  rechnungText,
  wirksameAenderung,
  zaehltAlsSieg,
} from "./itn";

describe("a singles match", () => {
  // Between equals the base step is 0.25 / 3.595, rounded to 0.07. One insecure side doubles its
  // own step to 0.14 and halves the opponent's to 0.035; weight scales both.
  test.each([
    ["equals", 5, 5, true, true, 1, -0.07, 0.07],
    ["an insecure winner moves double", 5, 5, false, true, 1, -0.14, 0.035],
    ["an insecure loser moves double", 5, 5, true, false, 1, -0.035, 0.14],
    ["two insecure ITNs cancel out", 5, 5, false, false, 1, -0.07, 0.07],
    ["a short format counts half", 5, 5, true, true, 0.5, -0.035, 0.035],
    ["an upset", 6, 5, true, true, 1, -0.232, 0.232],
    ["the favourite wins", 5, 6, true, true, 1, -0.003, 0.003],
    ["the clear favourite wins", 3, 7, true, true, 1, 0, 0],
  ])("%s", (_rule, winner, loser, winnerSecure, loserSecure, weight, winnerChange, loserChange) => {
    // For the clear favourite the winner's change must be 0 and not −0, which the matcher tells
    // apart; the code gets there by subtracting from zero.
    const outcome = itnOutcome(winner, loser, winnerSecure, loserSecure, weight);
    expect(outcome).toMatchObject({ winnerChange, loserChange });
  });

  test("stops at 10, and above 10 at the end of the scale", () => {
    // 10.05 is cut to 10 because the player started below it. Someone at 10.1 is already past the
    // cap and reaches 10.17, limited by 10.3 alone.
    expect(itnOutcome(9.98, 9.98, true, true, 1).loserNew).toBe(10);
    expect(itnOutcome(10.1, 10.1, true, true, 1).loserNew).toBe(10.17);
    expect(itnOutcome(10.28, 10.28, true, true, 1).loserNew).toBe(10.3);
    expect(itnOutcome(1.02, 1.02, true, true, 1).winnerNew).toBe(1);
    expect(wirksameAenderung(9.98, 0.07)).toBe(0.02);
    expect(applyItnChange(10.25, 0.1)).toBe(10.3);
    // A published step is replayed as it stands, so the same 9.98 passes 10 here.
    expect(applyItnChange(9.98, 0.07)).toBe(10.05);
  });
});

test("partners in doubles gain as much as their opponents lose", () => {
  // A quarter of the singles step: 0.07 becomes 0.0175, rounded to 0.018, and below 0.232 becomes
  // 0.058.
  expect(itnDoublesOutcome(5, 5, 1)).toEqual({ winnerChange: -0.018, loserChange: 0.018 });
  expect(itnDoublesOutcome(6, 5, 1)).toEqual({ winnerChange: -0.058, loserChange: 0.058 });
});

// Full weight needs every condition at once; a single deviation halves it. A tiebreak that is not
// named is taken to be at the set length.
test.each([
  ["best of three, tiebreak at six", { best_of: 3, games_per_set: 6, tiebreak_at: 6 }, 1],
  ["tiebreak not named", { best_of: 3, games_per_set: 6, tiebreak_at: null }, 1],
  ["tiebreak at five", { best_of: 3, games_per_set: 6, tiebreak_at: 5 }, 0.5],
  ["one set", { best_of: 1, games_per_set: 6 }, 0.5],
  ["short sets", { best_of: 3, games_per_set: 4 }, 0.5],
  ["sets from 2:2", { best_of: 3, games_per_set: 6, games_start: 2 }, 0.5],
  ["only tiebreaks", { best_of: 3, games_per_set: 6, nur_tiebreaks: true }, 0.5],
  ["on time", { best_of: 3, games_per_set: 6, whistle_mode: true }, 0.5],
])("weight of a match: %s", (_name, format, weight) => expect(itnWeight(format)).toBe(weight));

// The pattern is checked before conversion, since `Number` would read "0x5" as 5. Only the first
// comma becomes a point, so "5,5,5" fails. 10,31 and 0,9 are well formed but off the scale.
test.each([
  ["5,5", 5.5],
  [" 4.25 ", 4.25],
  ["10,3", 10.3],
  ["10,31", null],
  ["0,9", null],
  ["", null],
  ["abc", null],
  ["5,5,5", null],
  ["0x5", null],
])("typed ITN %j", (text, value) => expect(parseItnInput(text)).toBe(value));

test("changes carry their sign", () => {
  // The sign comes from the unrounded value, so 0.0001 shows a plus before zeros. The minus is the
  // typographic sign, not a hyphen.
  expect([0, -0.07, 0.0001].map(fmtItnDelta)).toEqual(["±0,000", "−0,070", "+0,000"]);
  expect(fmtFormAnteil(0.456)).toBe("+0,46");
});

test("a walkover is no win", () => {
  // Spaces and case do not matter.
  expect(["w.o.", "wo", " o.K. ", "Walkover"].every(istKampflos)).toBe(true);
  expect(["6:4 6:4", "", null, undefined].some(istKampflos)).toBe(false);
  expect(zaehltAlsSieg(true, "w.o.")).toBe(false);
  expect(zaehltAlsSieg(true, "6:4 6:4")).toBe(true);
});

describe("one federation step", () => {
  test("reads as a sum", () => {
    // 5.4 − 0.07 = 5.33, and a falling value means an improvement.
    const step = itnRechnung({ fed_rank: 5.4, fed_rank_delta: -0.07 })!;
    expect(step).toEqual({
      vorher: "5,400",
      delta: "−0,070",
      deltaWert: -0.07,
      nachher: "5,330",
      richtung: "besser",
    });
    expect(rechnungText(step, "ITN")).toBe("ITN 5,400 −0,070 = 5,330");
  });

  test("leaves out what the federation has not published", () => {
    expect(itnRechnung({ fed_rank: null, fed_rank_delta: null })).toBeNull();
    expect(rechnungText(itnRechnung({ fed_rank: 5.4 })!)).toBe("5,400");
    expect(rechnungText(itnRechnung({ fed_rank_delta: 0.1 })!)).toBe("+0,100");
    // Just under the tolerance of 0.0005, so it counts as no change.
    expect(itnRechnung({ fed_rank_delta: 0.00049 })?.richtung).toBe("gleich");
  });
});
