/*
 * Checks which reasons make a recording count as partial and from which side its final score is
 * shown. The table drives `bewerteVollstaendigkeit` directly with scores, while the last two tests
 * go through `befundDerAkte` with real statistics and a match row.
 */
import { expect, test } from "vitest";
import { deriveStats } from "@/engine/stats";
import { shortLog, testRules } from "@/engine/test-log";
import { befundDerAkte, bewerteVollstaendigkeit } from "./completeness";

/**
 * The stored score equals the replayed one unless given, so "abweichungMitschrift" stays out of
 * the table. The reasons are joined with commas in their fixed order.
 */
const finding = (own: string, official: string | null, status = "finished", stored = own) =>
  bewerteVollstaendigkeit({
    status: status as "finished",
    erfasstePunkte: 80,
    nachgespielterStand: own,
    gespeicherterStand: stored,
    verbandsStand: official,
  }).gruende.join();

// With "6:4 2:1 ret." against "6:4" the begun set is dropped before comparing. An aborted match
// gets no such allowance, so "6:4" against "6:4 6:4" differs.
test.each([
  ["6:4 7:6(5)", "6:4 7:6(3)", "finished", ""],
  ["6:4 6:7 1:0", "6:4 6:7 [10:8]", "finished", ""],
  ["6:4 2:1 ret.", "6:4", "retired", "aufgabe"],
  ["6:4 2:1 ret.", "6:4 2:1 ret.", "retired", "aufgabe"],
  ["6:4 2:1", null, "live", "laufend"],
  ["6:4 5:7", "6:4 7:5", "finished", "abweichungVerband"],
  ["6:4", "6:4 6:4", "aborted", "abbruch,abweichungVerband"],
])("a recording of %s for a result of %s, %s: %s", (own, official, status, reasons) =>
  expect(finding(own, official, status)).toBe(reasons),
);

test("blanks are no difference, another score is one", () => {
  expect(finding("6:4 6:3", null, "finished", " 6:4  6:3")).toBe("");
  expect(finding("6:4 6:3", null, "finished", "6:4 6:2")).toBe("abweichungMitschrift");
});

test("the user on side B sees the difference from there", () => {
  const stats = deriveStats(testRules(), shortLog("1"));
  const m = { status: "finished", score_summary: "6:4 5:7", tracker_side: "B" } as const;
  const befund = (official: string) =>
    befundDerAkte({ m, stats, nachgespielterStand: null, verbandsErgebnisEigen: official });
  // Seen from side A the official "4:6 7:5" is "6:4 5:7", just what is stored, so nothing differs.
  expect(befund("4:6 7:5")).toMatchObject({ stufe: "vollstaendig", erfasstePunkte: 1, endStandEigen: null });
  expect(befund("4:6 3:6")).toMatchObject({
    stufe: "teilweise",
    endStand: "6:4 5:7",
    endStandEigen: "4:6 7:5",
  });
});

test("without points there is nothing to be complete", () => {
  const stats = deriveStats(testRules(), shortLog(""));
  const m = { status: "live", score_summary: null, tracker_side: "A" } as const;
  expect(befundDerAkte({ m, stats, nachgespielterStand: "0:0", verbandsErgebnisEigen: "6:4" })).toMatchObject(
    {
      stufe: null,
      gruende: [],
    },
  );
});
