/*
 * Pins down, mostly as tables of cases, how a match gets its status, its federation, its source
 * and its opening tab. Many rows exist for the order of the checks, where two rules would fit at
 * once.
 */
import { expect, test } from "vitest";
import { aMatch } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import {
  quelleDerAkte,
  reiterAusParams,
  statusLokal,
  statusVerband,
  weltDerAkte,
  zustandDerAkte,
} from "./status";

// A running match stays running even with a score, and a walkover wins over the status "retired".
test.each([
  ["live", "6:4", "laeuft"],
  ["setup", null, "laeuft"],
  ["finished", "w.o.", "kampflos"],
  ["retired", "wo", "kampflos"],
  ["retired", "6:4 ret.", "aufgegeben"],
  ["aborted", "6:4", "abgebrochen"],
  ["finished", "6:4 6:4", "abgeschlossen"],
])("a recording that is %s at %s", (status, score_summary, expected) =>
  expect(statusLokal({ status: status as MatchRow["status"], score_summary })).toBe(expected),
);

// A blank result counts as missing only while nobody is known to have won. "retour" merely begins
// like the mark of a retirement and must not count as one, and a walkover or retirement outranks a
// discarded result.
test.each([
  ["w.o.", false, true, "kampflos"],
  ["  ", null, false, "ohneErgebnis"],
  ["", false, false, "abgeschlossen"],
  ["6:4 2:0 ret.", true, true, "aufgegeben"],
  ["6:4, aufg", true, false, "aufgegeben"],
  ["6:4 retour", true, false, "abgeschlossen"],
  ["6:4 6:4", true, true, "streichresultat"],
])("a federation result %j, won %s, discarded %s", (result, has_won, discarded, expected) =>
  expect(statusVerband({ result, has_won, discarded })).toBe(expected),
);

test("the header says in words what its pill cannot", () => {
  expect(zustandDerAkte("freilos")).toEqual({ zustand: "beendet", wortImKopf: true, gestrichen: false });
  expect(zustandDerAkte("streichresultat")).toEqual({
    zustand: "beendet",
    wortImKopf: false,
    gestrichen: true,
  });
});

const ref = { tournamentGuid: "t", drawNo: 1, round: 1, matchIdx: 0 };

// The last row has the kind "itn" but a German rating system, so the kind alone does not decide.
test.each<[string, Partial<MatchRow>, string | null]>([
  ["a fun match", {}, null],
  ["a fun match of a GLTA draw", { glta_fixture: ref }, "glta"],
  ["a match of an ÖTV draw", { oetv_match_key: "m" }, "itn"],
  ["a rated match from before there were systems", { match_kind: "itn" }, "itn"],
  ["a match rated in Germany", { match_kind: "itn", rating_system: "lk" }, null],
])("%s belongs to %s", (_, fields, world) => expect(weltDerAkte(aMatch(fields))).toBe(world));

test.each([
  [true, "oetv", true, "fuerAndere"],
  [false, "oetv", true, "oetvMitEigener"],
  [false, "glta", false, "glta"],
  [false, null, true, "eigene"],
  [false, null, false, "nachgetragen"],
] as const)("for others %s, of %s, with points %s: %s", (fuerAndere, verband, eigenePunkte, source) =>
  expect(quelleDerAkte({ fuerAndere, verband, eigenePunkte })).toBe(source),
);

// Names are case-sensitive, so "Analyse" is passed over and the other parameter decides, by the
// first entry of its list. "constructor" exists on every plain object and must still not pass for
// a tab.
test.each([
  [{ reiter: "analyse" }, "stats"],
  [{ reiter: "Analyse", tab: ["timeline", "stats"] }, "timeline"],
  [{ reiter: [] }, null],
  [{ tab: "constructor" }, null],
])("the link %o opens %s", (params, tab) => expect(reiterAusParams(params)).toBe(tab));
