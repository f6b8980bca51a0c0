/*
 * Pins down how a card gets its reason and its headline. The tables follow the steps in order:
 * cleaning the score text, picking the strongest reason, and choosing the headline from reason,
 * result and rating gap. Several rows give a card two reasons at once to fix which one wins.
 */
import { expect, test } from "vitest";
import type { FeedPost } from "../posts/types";
import { feedGrundFuerKarte, itnAbstand, satzstandBereinigen, schlagzeileWahl } from "./reason";

/**
 * Taken from the function's parameter because reason.ts does not export its own Card type.
 */
type Card = Parameters<typeof feedGrundFuerKarte>[0];

/**
 * A result without photo, words or contributions, so a row's reason comes only from the score, the
 * outcome and what the row adds.
 */
const card = (scoreSummary: string | null, won: boolean | null, more: Partial<Card> = {}): Card => ({
  kind: "result",
  scoreSummary,
  won,
  imageUrl: null,
  caption: null,
  contributions: [],
  ...more,
});
const note = (more: object) => ({
  contributions: [{ body: null, imagePath: null, ...more }] as FeedPost["contributions"],
});

// Tiebreak points in round brackets vanish, while a match tiebreak in square brackets stays as a
// set of its own: [10:8] becomes 10:8.
test.each([
  ["6:4 6:7(5) [10:8]", { nackt: "6:4 6:7 10:8", aufgabe: false }],
  ["6:2 3:1 ret.", { nackt: "6:2 3:1", aufgabe: true }],
  ["7:6(7:5) 4:3*", { nackt: "7:6 4:3", aufgabe: false }],
])("%s is cleaned", (score, clean) => {
  expect(satzstandBereinigen(score)).toEqual(clean);
});

// The columns after the card are coup, finish and the expected reason. A last set of 10:8 differs
// by 2 and counts as tight; 6:0 differs by 6 and does not. Giving up rules out "krimi" and
// "deutlich", but not "aufholjagd".
test.each([
  ["a comeback", card("4:6 6:3 6:2", true), false, null, "aufholjagd"],
  ["a photo before a comeback", card("4:6 6:3 6:2", true, { imageUrl: "x" }), false, null, "foto"],
  ["a title before a photo", card("4:6 6:3 6:2", true, { imageUrl: "x" }), false, "winner", "turniersieg"],
  ["an upset", card("6:4 6:4", true), true, null, "coup"],
  ["a lost final", card("4:6 6:7(5)", false), false, "finalist", "finale"],
  ["a tight match tiebreak", card("6:4 4:6 [10:8]", true), false, null, "krimi"],
  ["a clear last set", card("6:4 4:6 6:0", true), false, null, null],
  ["no game won", card("0:6 0:6", false), false, null, "deutlich"],
  ["a retirement is no clear win", card("6:0 2:0 ret.", true), false, null, null],
  ["a comeback by retirement", card("3:6 6:1 2:0 ret.", true), false, null, "aufholjagd"],
  ["a walkover with words", card("w.o.", true, { caption: "Schade." }), false, null, "text"],
  ["blanks are no words", card("6:4 6:4", true, { caption: "  " }), false, null, null],
  ["a partner's words", card("6:4 6:4", true, note({ body: "Danke!" })), false, null, "text"],
  ["a partner's picture", card("6:4 6:4", true, note({ imagePath: "x" })), false, null, "foto"],
  [
    "a plain post",
    card("4:6 6:3 6:2", true, { kind: "post", imageUrl: "x", caption: "Hallo" }),
    false,
    null,
    null,
  ],
] as const)("%s", (_, post, coup, finish, reason) => {
  expect(feedGrundFuerKarte(post, coup, finish)).toBe(reason);
});

// The gap is told from 0.05 on: 5.05 against 5 reaches it, 5.04 does not. Without the rounding in
// itnAbstand the first would fail, as 5.05 - 5 falls just short of 0.05 in floating point.
test.each([
  ["coup", true, itnAbstand(5.05, 5), "feed.schlagCoup"],
  ["coup", true, itnAbstand(5.04, 5), "feed.schlagCoupOhneItn"],
  ["coup", true, itnAbstand(4, 5), "feed.schlagCoupOhneItn"],
  ["coup", true, itnAbstand(null, 5), "feed.schlagCoupOhneItn"],
  ["deutlich", false, null, "feed.schlagDeutlichNiederlage"],
  ["deutlich", null, null, "feed.schlagDeutlichSieg"],
] as const)("%s, won %s, gap %s", (reason, won, gap, key) => {
  expect(schlagzeileWahl(reason, won, gap).key).toBe(key);
});
