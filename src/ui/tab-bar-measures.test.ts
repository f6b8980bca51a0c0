/*
 * Checks the tab bar's sums: at scale 1.3 a label takes ceil(16.9) = 17, so the tile is 10 + 24 +
 * 4 + 17 = 55.
 */
import { expect, it } from "vitest";
import { tabLeistenMasse } from "./tab-bar-measures";

it.each([
  [34, 1, 51, 99],
  [0, 2, 64, 78],
  [0, 2.5, 51, 65],
  [-8, 0, 51, 65],
  [0, undefined, 51, 65],
  [0, 1.3, 55, 69],
])("measures the bar for an inset of %s and a font scale of %s", (einzug, skala, kachel, hoehe) => {
  expect(tabLeistenMasse(einzug, skala)).toMatchObject({ kachel, hoehe, polsterOben: 8 });
});
