/*
 * Checks the wording of a player's appearances in German and English, and how a list of places is
 * split into two columns.
 */
import { expect, test } from "vitest";
import type { Language } from "@/i18n/language";
import { type TextKey, type TextParams, translate } from "@/i18n/translate";
import { ausListenSpieler } from "../league/strength/squad-analysis";
import { aListRow } from "../league/strength/test-season";
import { appearanceText, halves } from "./squad-lines";

// In the first case none of three appearances was in the group, so the play-off text wins although
// a position is known.
test.each<[Language, number, number, number | null, string]>([
  ["de", 3, 0, 2, "3× · Play-off"],
  ["de", 2, 2, 2, "2× · 2er"],
  ["en", 2, 2, 2, "2× · #2"],
  ["de", 2, 1, null, "2×"],
])("appearances %s %i %i %s", (lang, einsaetze, inGruppe, haeufigstePosition, text) => {
  const player = { ...ausListenSpieler(aListRow("A", 1)), einsaetze, inGruppe, haeufigstePosition };
  expect(appearanceText(player, (key: TextKey, params?: TextParams) => translate(lang, key, params))).toBe(
    text,
  );
});

// Half of 5 is 2.5 and is rounded up, so three places go first.
test("the first column takes the odd place", () =>
  expect(halves([1, 2, 3, 4, 5])).toEqual([
    [1, 2, 3],
    [4, 5],
  ]));
