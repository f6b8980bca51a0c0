/*
 * Pins down the rules behind the comparison: which discipline is compared and when there is a
 * chance, how a player's form is put into words, and who is suggested in the picker. The functions
 * get plain rows made here, cast to their types with just the needed fields.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import type { Favorite } from "@/social/favorites/favorite";
import type { OpponentSummary } from "../opponents/load-player";
import { comparisonOf } from "./comparison";
import { formAuskunft } from "./form-answer";
import { vorschlaegeAus } from "./suggestions";

/**
 * Each flag adds one won match, true for singles and false for doubles. `player("NU1", 4, true,
 * false)` has one of each.
 */
const player = (playerId: string, itn: number | null, ...singles: boolean[]) =>
  ({
    ...{ playerId, name: playerId, itn, birthyear: null, form: null },
    history: singles.map(
      (single) => ({ single, played_on: "2026-05-01", won: true, result: "6:1 6:1" }) as OetvPlayerMatchRow,
    ),
  }) as OpponentSummary;

test("players are compared in what both have played, and only singles have a chance", () => {
  const both = player("NU1", 4, true, false);
  const doublesOnly = player("NU2", 5, false);
  expect(comparisonOf(both, both, "alle").disziplin).toBe("einzel");
  // Compared with themselves, a player is equal in everything, which must give exactly one half.
  expect(comparisonOf(both, both, "einzel").chance?.p).toBe(0.5);
  // Singles were asked for, but one of the two has none, so the comparison moves to doubles.
  expect(comparisonOf(both, doublesOnly, "einzel")).toMatchObject({ disziplin: "doppel", chance: null });
  expect(comparisonOf(both, player("NU3", null, true), "einzel").chance).toBeNull();

  const recorded = { wins: 3, losses: 0 };
  const withRecorded = comparisonOf(both, both, "einzel", recorded);
  // The very same object has to come back, not one that merely looks alike.
  expect(withRecorded.selbstGezaehlt).toBe(recorded);
  expect(withRecorded.chance?.p).toBeGreaterThan(0.5);
  expect(comparisonOf(both, both, "doppel", recorded).selbstGezaehlt).toBeNull();
});

test.each([
  [0, null, 5, { art: "unbekannt" }],
  [4, null, 5, { art: "zuWenig" }],
  [9, { anzeige: 0 }, 5, { art: "wieWertung" }],
  [9, { anzeige: 10 }, null, { art: "ohneWertung" }],
])("%i matches, form %j and ITN %j tell %j", (played, form, itn, answer) => {
  expect(formAuskunft(played, form, itn)).toEqual(answer);
});

test("remembered players are suggested before those met, each of them once", () => {
  const favorites = [
    { ref_type: "oetv", ref_key: "NU1", display_name: "Ida" },
    { ref_type: "local", ref_key: "Eva", display_name: "Eva" },
    { ref_type: "oetv", ref_key: "NU5", display_name: null },
  ] as Favorite[];
  const met = (opponent_id: string | null, opponent_name: string, single = true) =>
    ({ opponent_id, opponent_name, single }) as OetvMatchRow;
  // Ida keeps the name she was remembered by, and Zoë loses the spaces around hers. The opponent
  // without a number and the one met in doubles drop out, as do the local favourite and the one
  // without a name.
  const matches = [met("NU2", " Zoë "), met("NU1", "Ida Egger"), met(null, "Eva"), met("NU3", "Mia", false)];
  expect(vorschlaegeAus(favorites, matches)).toEqual([
    { id: "NU1", name: "Ida", favorit: true },
    { id: "NU2", name: "Zoë", favorit: false },
  ]);
  const many = Array.from({ length: 40 }, (_, i) => met(`NU${i}`, "X"));
  expect(vorschlaegeAus([], many)).toHaveLength(30);
});
