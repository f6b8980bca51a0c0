/*
 * Checks that scores, statistics, forecasts and ratings end up with the right side and the right
 * player.
 */
import { expect, test } from "vitest";
import { deriveStats } from "@/engine/stats";
import { shortLog, testRules } from "@/engine/test-log";
import { aMatch } from "@/store/match-builder";
import { prognoseRechnungen, schnappschussEigen, standEigen, verbandsWertungen } from "./sides";

test("the user comes first, whichever side was recorded first", () => {
  const match = aMatch({ tracker_side: "B", score_summary: "6:4" });
  // The first side wins two points and the second one. The user is on side B, so the snapshot
  // swaps them and the user's single point comes first.
  const snapshot = schnappschussEigen(deriveStats(testRules(), shortLog("112")), match, null);
  expect(snapshot).toMatchObject({ nameA: "Berta", nameB: "Anna", a: { pointsWon: 1 }, b: { pointsWon: 2 } });
  expect(snapshot.perSet[0]?.perPlayer.P1.pointsWon).toBe(1);
  expect(standEigen(match)).toBe("4:6");
});

test("the forecast needs a winner and a rating for everybody", () => {
  const [strong, weak] = [{ itn: 4 }, { itn: 6 }];
  // A lower ITN is the stronger one. Here the 4 loses to the 6, so the upper player gets worse and
  // the lower one better.
  const forecast = prognoseRechnungen([strong], [weak], "unten");
  expect([forecast?.oben[0]?.richtung, forecast?.unten[0]?.richtung]).toEqual(["schlechter", "besser"]);
  expect(prognoseRechnungen([strong], [weak], null)).toBeNull();
  expect(prognoseRechnungen([strong], [weak, weak], "oben")).toBeNull();
  expect(prognoseRechnungen([strong], [{ itn: null }], "oben")).toBeNull();
});

test("ratings are found by name, whatever the order", () => {
  const players = [
    { name: null, itn: 1, id: "x" },
    { name: "Ida", itn: null, id: "NU2" },
    { name: "ZOË", itn: 5, id: "NU1" },
  ];
  // The first name matches despite case and diaeresis. The second player is known but unrated, so
  // the 8 from the same place in the fallback fills in. The third has neither.
  expect(verbandsWertungen(["Zoe", "Ida", "Mia"], players, [9, 8])).toEqual([
    { itn: 5, id: "NU1" },
    { itn: 8, id: "NU2" },
    { itn: null, id: null },
  ]);
});
