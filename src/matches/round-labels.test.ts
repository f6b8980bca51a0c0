/*
 * Checks the names of rounds, side draws and places on texts with stray quotes, blanks and
 * capitals, each against the key or the text it should yield.
 */
import { expect, test } from "vitest";
import { nebenbewerbBeschriftung, ortNebenNamen, rundenBeschriftung } from "./round-labels";

test.each([
  ["Finale", "tournament.roundF", undefined],
  [' "¼ F" ', "tournament.roundQF", undefined],
  ["klF", "tournament.roundThird", undefined],
  ["G12", "tournament.roundRobin", undefined],
  ["1 .R", "tournament.roundNr", { n: "1" }],
  ["03.R", "tournament.roundNr", { n: "3" }],
  ["R3", "gw.roundN", { n: "3" }],
])("names the round %s", (text, key, params) => expect(rundenBeschriftung(text)).toEqual({ key, params }));

// Capitals matter and a round number has two digits at most. "constructor" must not be found as an
// inherited property of the table of names.
test.each(["finale", "G", "g3", "123.R", "constructor", "", null])("has no name for %j", (text) =>
  expect(rundenBeschriftung(text)).toBeNull(),
);

test.each([
  ["Hauptfeld", null],
  ["NEBENRUNDE", "tournament.consolationItn"],
  ["Nebenrunde Herren", null],
  ["Damen B-Bewerb 2", "tournament.consolationItn"],
  ["B-Bewerbung", null],
])("the draw %s", (field, key) => expect(nebenbewerbBeschriftung(field, "itn")?.key ?? null).toBe(key));

// Case and umlauts do not count: MODLING already tells the place Mödling.
test.each([
  ["Mödling", "Stadtmeisterschaft MODLING", null],
  ["Graz ", "Stadtmeisterschaft", "Graz"],
  ["Graz", null, "Graz"],
  [" ", "Graz", null],
])("the place %j beside %j", (place, name, shown) => expect(ortNebenNamen(place, name)).toBe(shown));
