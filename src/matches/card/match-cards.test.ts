/*
 * Checks the card builders for history entries, recordings, GLTA draws and federation rows, along
 * with the spoken text of a card. The fixtures are shared, and a test that needs other values
 * spreads them over a copy, so the order of the tests does not matter. The expectations rest on
 * one rule: the person whose list it is stands on top, whatever side the source gave them.
 */
import { expect, test } from "vitest";
import type { GltaDrawMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import { type TextKey, translate } from "@/i18n/translate";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { MyMatch } from "../history/my-match";
import { aMyMatch } from "../history/my-match-builder";
import { cardText } from "./card-label";
import { type MatchCardModel, rechnungOhneDoppel } from "./card-model";
import { ausGltaPartie } from "./glta-card";
import { ausVerbandszeile } from "./player-match-card";
import { ausEigenerPartie } from "./recording-card";
import { ausErgebniszeile } from "./result-card";

/**
 * The ITN of 5 differs from the 5.2 in the official match, which lets a test tell which of the two
 * a card has taken.
 */
const ich = { name: "Lena", itn: 5 };

/**
 * The fields come last and replace the defaults. A nested value such as itn is replaced whole, not
 * merged.
 */
const official = (fields: Partial<MyMatch> = {}): MyMatch =>
  aMyMatch({
    opponentIds: ["NU/2"],
    opponentItns: [5.5],
    result: "6:4 7:6(5)",
    matchKey: "m/1",
    itn: { before: 5.2, delta: -0.05, after: 5.15, discarded: false },
    ...fields,
  });

const people = ({ oben, unten }: MatchCardModel) =>
  [oben, unten].map((side) => side.namen.map((p) => p.name));
const sets = ({ oben, unten }: MatchCardModel) => [oben.saetze, unten.saetze];

test("an official match shows the user on top, with the ITN of that day", () => {
  const card = ausErgebniszeile(official(), ich);
  expect(card).toMatchObject({ sieger: "oben", aufgabe: null });
  expect(card.oben).toMatchObject({ namen: [{ name: "Lena", itn: 5.2, ich: true }], saetze: ["6", "7"] });
  // The slash in the id NU/2 has to be encoded, or it would split the path into one more segment.
  expect(card.unten.namen).toEqual([{ name: "Berta", itn: 5.5, ziel: "/oetv/player/NU%2F2" }]);
  // The 5.2 stands beside the name already, so the calculation drops it and keeps only the change
  // and the new value.
  expect(rechnungOhneDoppel(card.itn, card.oben)).toMatchObject({ vorher: null, nachher: "5,150" });
});

test("a walkover has neither sets nor a winner", () => {
  // The fixture still carries 6:4 7:6(5), so the empty sets show that the flag overrules the
  // result text.
  const card = ausErgebniszeile(official({ walkover: true }), ich);
  expect(card).toMatchObject({ sieger: null, aufgabe: "w.o." });
  expect(sets(card)).toEqual([[], []]);
});

// Here the walkover flag is not set: a decided GLTA match without a result is enough for the mark,
// and unlike the flagged walkover above it keeps its winner.
test("a walkover on the tour was won by somebody", () =>
  expect(ausErgebniszeile(official({ source: "glta", result: null }), ich)).toMatchObject({
    sieger: "oben",
    aufgabe: "w.o.",
  }));

test("a retirement says so where the result has only its sets", () =>
  expect(ausErgebniszeile(official({ retired: true }), ich)).toMatchObject({
    sieger: "oben",
    aufgabe: "ret.",
  }));

test("in doubles the partner and the opponents show how they moved", () => {
  const doubles = official({ single: false, partner: "Ida", partnerId: "NU3" });
  // A null change must leave the key out altogether, so the last check looks for the property and
  // not for its value.
  const moves = new Map([
    ["NU3", { delta: -0.01 }],
    ["NU/2", { delta: null }],
  ]);
  const { oben, unten } = ausErgebniszeile(doubles, ich, moves);
  expect(oben.namen[1]).toMatchObject({ name: "Ida", delta: "−0,010", deltaWert: -0.01 });
  expect(unten.namen[0]).not.toHaveProperty("delta");
});

const place = { tournamentGuid: "g", drawNo: 1, round: 2, matchIdx: 3 };

// The cases follow the order in which the link is chosen. The later ones set matchKey to null
// because the key of the fixture would win otherwise.
test.each([
  ["the official match with the own recording", { eigeneAkteId: "rec" }, { key: "m/1", akte: "rec" }],
  ["the own recording", { source: "local", matchKey: null, akteId: "rec" }, { id: "rec" }],
  ["the GLTA match", { source: "glta", matchKey: null, gltaFixture: place }, { gltaMatch: "3" }],
  ["the GLTA tournament", { source: "glta", matchKey: null, eventKey: "g" }, { guid: "g" }],
] as const)("a press opens %s", (_, fields, params) =>
  expect(ausErgebniszeile(official(fields), ich).ziel).toMatchObject({ params }),
);

/**
 * The score is stored as side A reads it: 4:6 6:7(5) is a win for B, whose row therefore shows 6
 * and 7.
 */
const recording = aMatch({
  id: "rec",
  status: "finished",
  tracker_side: "B",
  winner_side: "B",
  score_summary: "4:6 6:7(5)",
  players: [aPlayer("A", "Anna"), aPlayer("B", "Berta")],
});

test("a recording is read from the user's side", () => {
  const card = ausEigenerPartie(recording);
  expect(card.sieger).toBe("oben");
  expect(people(card)).toEqual([["Berta"], ["Anna"]]);
  expect(sets(card)).toEqual([
    ["6", "7"],
    ["4", "6"],
  ]);
});

test("a recording of others begins with the player whose list it is in", () => {
  const others = { ...recording, tracker_side: null };
  expect(people(ausEigenerPartie(others))).toEqual([["Anna"], ["Berta"]]);
  // The spaces, the small letter and the accent must not keep the name from finding Berta.
  const ofBerta = ausEigenerPartie(others, {}, " bérta ");
  expect(ofBerta.oben.namen[0]).toMatchObject({ name: "Berta", ich: true });
});

const draw: GltaDrawMatchRow = {
  tournament_guid: "g",
  draw_no: 100001,
  draw_label: null,
  round: 1,
  match_idx: 0,
  side_top: { names: ["Anna"], won: true },
  side_bottom: { names: ["Lena"] },
  sets: [{ top: 6, bottom: 2 }],
  status: "Retired",
  played_on: null,
  start_time: null,
  court: null,
  superseded_at: null,
  namen_gefaltet: null,
};
const open = { title: "Vienna Open", date_from: "2025-05-01" };

test("a GLTA match is read from the user's side", () => {
  const card = ausGltaPartie(
    draw,
    open,
    { name: "lena", guid: null },
    { consolation: "Consolation", runde: "Finale" },
  )!;
  // The row has no day of its own, so the card takes the first day of the tournament. Lena stands
  // at the bottom of the draw, yet on top of the card, which makes Anna's win one for the lower
  // row.
  expect(card).toMatchObject({ datum: "2025-05-01", sieger: "unten", aufgabe: "ret." });
  expect(card.turnier).toBe("Vienna Open · Consolation · Finale");
  expect(sets(card)).toEqual([["2"], ["6"]]);
});

// Two ways to no card: the opponent is a bye, or the named player is on neither side.
test.each([
  ["a bye", { ...draw, side_top: { names: ["Anna"], bye: true } }, "Lena"],
  ["others", draw, "Ida"],
])("a GLTA match against or of %s has no card", (_, row, name) =>
  expect(ausGltaPartie(row, open, { name, guid: null })).toBeNull(),
);

/**
 * The space after the event name is deliberate test data: the tournament lookup has to ignore it,
 * while the spoken text keeps it.
 */
const row: OetvPlayerMatchRow = {
  player_id: "NU9",
  match_key: "m",
  played_on: "2025-05-03",
  event: "Maiturnier ",
  result: "6:4 2:0 ret.",
  won: false,
  single: true,
  discarded: true,
  fed_rank: 5,
  fed_rank_delta: 0.1,
  opponent_id: null,
  opponent_name: null,
  opponent_partner_id: null,
  opponent_partner_name: null,
  partner_name: null,
  opponent_rank: null,
  opponent_partner_rank: null,
  partner_rank: null,
};

test("a match of any player links its tournament where that is known", () => {
  const known = ausVerbandszeile(row, ich, new Map([["Maiturnier|2025-05-03", "t"]]));
  expect(known.turnierZiel).toMatchObject({ params: { id: "t" } });
  expect(people(known)).toEqual([["Lena"], ["—"]]);
  // An empty match key counts as none, and without the map of tournaments there is no link to one
  // either.
  expect(ausVerbandszeile({ ...row, match_key: "" }, ich)).toMatchObject({ ziel: null, turnierZiel: null });
});

test("a card is read out in one sentence", () => {
  const t = (key: TextKey) => translate("de", key);
  // The rank of 5 and the change of 0.1 give 5,100. The sets are parted by an en space, and the
  // unknown opponent is read as a dash.
  expect(cardText(ausVerbandszeile(row, ich), t, "de")).toBe(
    "03.05.2025 · Maiturnier  · Niederlage · Lena – — · 6:4\u20022:0 · ITN 5,000 +0,100 = 5,100 · Streichresultat · ret.",
  );
});
