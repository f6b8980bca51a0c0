/*
 * Pins how ranking points, divisions and their origin are written, with separators by language and
 * a dash where nothing can be shown.
 */
import { expect, it } from "vitest";
import { type TextKey, type TextParams, translate } from "@/i18n/translate";
import { fmtPts, gltaDivisionText, gltaHerkunftText } from "./glta-ranking";

const t = (key: TextKey, params?: TextParams) => translate("de", key, params);

it.each([
  [42500, "42.500", "42,500"],
  [2.26, "2,3", "2.3"],
])("writes %s points", (punkte, de, en) => {
  expect([fmtPts(punkte, "de"), fmtPts(punkte, "en")]).toEqual([de, en]);
});

// Level "-" names no division, so its 480 points stand in for one and are missing from the origin.
it.each([
  [{ level: "B", points: 1000, rank: 12 }, "B", "1.000\u00a0Pkt. · Rang 12"],
  [{ level: "open", points: null, rank: 3 }, "Open", "Rang 3"],
  [{ level: "-", points: 480, rank: null }, "480", "—"],
  [{ level: null, points: 0, rank: null }, "—", "—"],
])("sums up %j", (zeile, division, herkunft) => {
  expect(gltaDivisionText(zeile, "de")).toBe(division);
  expect(gltaHerkunftText(zeile, t, "de")).toBe(herkunft);
});
