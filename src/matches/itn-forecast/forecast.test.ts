/*
 * Checks the forecast through the text a user would read: each outcome becomes lines of name,
 * change and new ITN, formatted with the same helpers as on the tile.
 */
import { expect, test } from "vitest";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { aPlayer } from "@/store/match-builder";
import { type ForecastPlayer, itnForecast, linesOfPeople } from "./forecast";

const player = (name: string, itn: number | null, secure = true): ForecastPlayer => ({ name, itn, secure });

/**
 * Gives the win of A first, then the win of B, each with A's players on top. A missing forecast
 * stays null.
 */
const lines = (a: ForecastPlayer[], b: ForecastPlayer[], weight = 1) => {
  const forecast = itnForecast({ A: a, B: b }, weight);
  return (
    forecast &&
    [forecast.A, forecast.B].map((outcome) =>
      outcome.lines.map(({ name, change, itn }) => [name, fmtItnDelta(change), fmtItn(itn)].join(" ")),
    )
  );
};

test("in singles both players move, whoever wins", () => {
  expect(lines([player("Anna", 5)], [player("Eva", 5)])).toEqual([
    ["Anna −0,070 4,930", "Eva +0,070 5,070"],
    ["Anna +0,070 5,070", "Eva −0,070 4,930"],
  ]);
  // Half of 0.070 is 0.035: the secure Anna moves half of that, 0.0175, shown as 0,018, and the
  // insecure Eva twice that.
  expect(lines([player("Anna", 5)], [player("Eva", 5, false)], 0.5)?.[0]).toEqual([
    "Anna −0,018 4,982",
    "Eva +0,070 5,070",
  ]);
});

test("the scale holds the new value, not the change", () => {
  // 1.02 − 0.070 would be 0.95, so the new value stops at 1.
  expect(lines([player("Anna", 1.02)], [player("Eva", 1.02)])?.[0]?.[0]).toBe("Anna −0,070 1,000");
  expect(lines([player("Anna", 9.98)], [player("Eva", 9.98)])?.[0]?.[1]).toBe("Eva +0,070 10,000");
});

test("in doubles the means of the pairs decide, and secure values play no part", () => {
  // Both pairs average 5, (4 + 6) / 2 and (5 + 5) / 2, so they count as equal.
  const pairs: [ForecastPlayer[], ForecastPlayer[]] = [
    [player("Anna", 4), player("Eva", 6, false)],
    [player("Ida", 5), player("Mia", 5)],
  ];
  expect(lines(...pairs)?.[0]).toEqual([
    "Anna −0,018 3,982",
    "Eva −0,018 5,982",
    "Ida +0,018 5,018",
    "Mia +0,018 5,018",
  ]);
  expect(itnForecast({ A: pairs[0], B: pairs[1] }, 1)?.B.names).toBe("Ida / Mia");
});

test("one missing ITN leaves no forecast", () => {
  expect(lines([player("Anna", 5)], [player("Eva", null)])).toBeNull();
});

test("a place without a player does not become a person", () => {
  const players = [aPlayer("A", "Anna"), aPlayer("B", "Ida"), aPlayer("B", "Mia")];
  // A2 is a letter name: it counts in the forecast, but no player is called so.
  const sides = { A: [player("Anna", 5), player("A2", 5)], B: [player("Ida", 5), player("Mia", 5)] };
  const outcome = itnForecast(sides, 1)!.A;
  expect(linesOfPeople({ players }, outcome).map(({ name }) => name)).toEqual(["Anna", "Ida", "Mia"]);
});
