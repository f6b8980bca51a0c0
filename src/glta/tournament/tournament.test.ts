/*
 * Pins down how event labels, entries and winners are read, without rendering anything. The cases
 * cover the spellings and gaps that the pure helpers must cope with: abbreviations, missing
 * labels, accents, blank names and remarks in brackets.
 */
import { expect, test } from "vitest";
import type { GltaWinnerRow } from "@/federation/types";
import { bewerbTeile, disziplinenGlta } from "./event-label";
import { meineMeldungenGlta } from "./my-entries";
import { cleanName, winnerGroups } from "./winners";

test.each([
  ["Mixed Doubles Open", "doubles", "mixed", "OPEN"],
  ["WS B", "singles", "women", "B"],
  ["All Gender Singles", "singles", "ag", null],
  ["Men’s Doubles C", "doubles", "men", "C"],
  ["MD WS", "doubles", "men", null],
  ["Women's Singles D", "singles", "women", "D"],
  [null, null, null, null],
])("the label %s tells who plays", (label, disziplin, geschlecht, division) => {
  expect(bewerbTeile(label)).toEqual({ disziplin, geschlecht, division });
});

test("a tournament's disciplines are those of its events", () => {
  expect(disziplinenGlta(["MS A", "Players' party"])).toBe("einzel");
  expect(disziplinenGlta(["MS A", "MD A"])).toBe("beide");
  expect(disziplinenGlta([null])).toBeNull();
});

test("own entries are found by name, whatever its accents, with the partner", () => {
  // "ws" has no entry list in the map below, so it must be missing from the result rather than
  // appear empty.
  const events = ["ws", "wd", "xd"].map((href) => ({ href, label: href }));
  const entries = new Map([
    ["wd", [{ names: ["Eva Huber", "Ida Egger"] }, { names: ["Ana Petric", "mira  kovacic"] }]],
    ["xd", [{ names: ["Mira Kovačić"] }]],
  ]);
  // "mira  kovacic" matches despite its lower case, double space and missing accents. The "xd"
  // entry holds only the user, hence no partner.
  expect(meineMeldungenGlta(events, entries, "Mira Kovačić")).toEqual([
    { href: "wd", label: "wd", partner: "Ana Petric" },
    { href: "xd", label: "xd", partner: null },
  ]);
  // A blank own name must not match the blank name in the entry.
  expect(meineMeldungenGlta(events, new Map([["ws", [{ names: [""] }]]]), " ")).toEqual([]);
});

test("winners stand by discipline and gender, the best division first", () => {
  const rows = [
    ["1", "Closing party"],
    ["1", "Women's Doubles A"],
    ["1", "Men's Singles"],
    ["1", "Men's Singles B"],
    ["2", "Men's Singles Open"],
    ["1", "Men's Singles Open"],
  ].map(([place, event], row_idx) => ({ cells: [place], event, row_idx, players: ["Eva"] }) as GltaWinnerRow);
  // The appended copy of row 0 has no players and must drop out, or the last group would read [0,
  // 0].
  const groups = winnerGroups([...rows, { ...rows[0]!, players: [] }]);
  // Row 4 is missing because its place is "2". In men's singles, Open (5) comes before B (3), and
  // the row without a division (2) comes last.
  expect(groups.map(({ zeilen }) => zeilen.map(({ row_idx }) => row_idx))).toEqual([[5, 3, 2], [1], [0]]);
});

test("a winner's name goes without the remark behind it", () => {
  expect(["Eva Huber (AUT)", "Eva Huber [2] ", "Eva (Evi) Huber"].map(cleanName)).toEqual([
    "Eva Huber",
    "Eva Huber",
    "Eva (Evi) Huber",
  ]);
});
