/*
 * Checks how the user's side is found and how the user's name is put first in a line-up. The
 * tables run from the plain choice by source and role, through matching by player number, to the
 * combined GLTA line-up, where number and name can disagree.
 */
import { expect, test } from "vitest";
import {
  duZeileFest,
  eigeneZuerst,
  gltaEigeneSeite,
  gltaLineup,
  seitenWahl,
  trackerSideFuer,
} from "./own-side";

// A recognised side wins over a picked one, as in the second row, where B beats A. A tracker gets
// a side only from a tournament.
test.each([
  ["oetv", "self", { erkannteSeite: "B" }, "B"],
  ["oetv", "self", { erkannteSeite: "B", wahlSeite: "A" }, "B"],
  ["glta", "self", { wahlSeite: "B" }, "B"],
  ["glta", "self", {}, null],
  ["oetv", "tracker", { erkannteSeite: "B" }, null],
  ["frei", "self", {}, "A"],
  ["frei", "tracker", { selbstImFremdBewerb: "B" }, null],
  ["turnier", "self", {}, "A"],
  ["turnier", "tracker", { selbstImFremdBewerb: "B" }, "B"],
] as const)("source %s, role %s, %j: the user plays on %s", (quelle, role, known, side) => {
  // Every field starts as null, so a row lists only what it needs.
  const nothing = { erkannteSeite: null, wahlSeite: null, selbstImFremdBewerb: null };
  expect(trackerSideFuer({ quelle, role, ...nothing, ...known })).toBe(side);
});

/**
 * The numbers differ in case and one is null, so matching has to cope with both.
 */
const row = {
  side_top: { names: ["Anna"], player_ids: ["g1"] },
  side_bottom: { names: ["Eva", "Ida"], player_ids: ["G2", null] },
};

// The number decides first: " G1 " gives A although the name says B. The unknown "g9" and the
// empty number fall back to the name's side.
test.each([
  [" G1 ", "B", "A"],
  ["g2", "A", "B"],
  ["g9", "B", "B"],
  ["", null, null],
] as const)("the GLTA player %j, found by name on %s, plays on %s", (ref, byName, side) => {
  const link = { glta_player_ref: ref, glta_player_name: "Anna" };
  expect(gltaEigeneSeite(row, link, byName)).toBe(side);
  expect(gltaEigeneSeite(row, null, byName)).toBeNull();
});

test.each([
  ["g2", ["Ida", "Eva"]],
  ["g1", ["Eva", "Ida"]],
  ["g3", ["Eva", "Ida"]],
  [null, ["Eva", "Ida"]],
])("own number %s puts %j in order", (ref, names) =>
  expect(eigeneZuerst(["Eva", "Ida"], ["G1", " G2 ", "G3"], ref)).toEqual(names),
);

// The shown side is A both times; only what gets stored differs.
test("side A counts as the user's only while a side has to be picked", () => {
  expect(seitenWahl({ seiteWaehlen: true, wahlSeite: null })).toEqual({ gezeigt: "A", gespeichert: "A" });
  expect(seitenWahl({ seiteWaehlen: false, wahlSeite: null })).toEqual({ gezeigt: "A", gespeichert: null });
});

// Case, accents and extra spaces do not count, but two blank names are no match.
test("the user's own row is fixed while it holds the account's name", () => {
  expect(duZeileFest({ du: true, name: "éva  huber", accountName: "Eva Huber" })).toBe(true);
  expect(duZeileFest({ du: true, name: "Ida", accountName: "Eva Huber" })).toBe(false);
  expect(duZeileFest({ du: true, name: " ", accountName: "" })).toBe(false);
  expect(duZeileFest({ du: false, name: "Eva Huber", accountName: "Eva Huber" })).toBe(false);
});

// In the fourth row the name would move Ida forward, yet "b1" belongs to Eva, so the drawn order
// stays.
test.each([
  [{ glta_player_ref: "b2", glta_player_name: "Ida" }, ["Ida", "Eva"], "B"],
  [{ glta_player_ref: "b2", glta_player_name: "Somebody" }, ["Ida", "Eva"], "B"],
  [{ glta_player_ref: "x", glta_player_name: "Ida" }, ["Ida", "Eva"], "B"],
  [{ glta_player_ref: "b1", glta_player_name: "Ida" }, ["Eva", "Ida"], "B"],
  [null, ["Eva", "Ida"], null],
])("linked as %j, the user stands first in %j", (link, b, ownSide) => {
  const sides = {
    side_top: { names: ["Anna", "Mia"], player_ids: ["a1", "a2"] },
    side_bottom: { names: ["Eva", "Ida"], player_ids: ["B1", "B2"] },
  };
  expect(gltaLineup(sides, link)).toEqual({ a: ["Anna", "Mia"], b, ownSide });
});
