/*
 * Checks how one card is chosen from several by opponent and result. Each row of the table gives a
 * title, the candidate cards, what the link says and the expected id, where null means that no
 * card is clear enough.
 */
import { expect, test } from "vitest";
import { type CandidateCard, waehleKarte } from "./find-card";

/**
 * The source defaults to "oetv" because a lone card without further evidence is accepted only from
 * there; the second row passes "local" to show the refusal.
 */
const card = (
  id: string,
  opponent: string | null,
  result: string | null,
  source = "oetv",
): CandidateCard => ({
  id,
  opponent_name: opponent,
  result_line: result,
  source,
});

const HUBER = card("huber", "Huber, Eva Maria", "6-4 6-3");
/**
 * A doubles pair and a tiebreak in one card, so that rows can ask for one partner only or leave
 * out the "(5)".
 */
const BERGER = card("berger", "Ida Berger / Lea Moser", "7:6(5) 6:3");

test.each([
  ["the only one", [HUBER], {}, "huber"],
  ["the only one, but posted from the device", [card("a", "Eva Huber", "6:4", "local")], {}, null],
  ["the named opponent, however written", [HUBER, BERGER], { opponent: "Eva Huber" }, "huber"],
  ["one of a wanted pair", [HUBER, BERGER], { opponent: "Lea Moser/Anna Gruber" }, "berger"],
  ["the result, however written", [HUBER, BERGER], { result: "06:04 06:03" }, "huber"],
  ["the result without its tiebreaks", [HUBER, BERGER], { result: "7:6 6:3" }, "berger"],
  [
    "another result against the named opponent",
    [HUBER],
    { opponent: "Eva Huber", result: "6:0 6:0" },
    "huber",
  ],
  ["another result against nobody known", [card("a", null, "6:4 6:3")], { result: "6:0 6:0" }, null],
  ["another opponent", [HUBER], { opponent: "Ida Berger", result: "6:4 6:3" }, null],
  ["the same opponent twice", [HUBER, { ...HUBER, id: "again" }], { opponent: "Eva Huber" }, null],
  [
    "the same opponent twice, told apart by the result",
    [HUBER, card("again", "Eva Huber", "6:0 6:0")],
    { opponent: "Eva Huber", result: "6:0 6:0" },
    "again",
  ],
])("%s", (_, cards, wanted, chosen) => {
  expect(waehleKarte(cards, wanted)).toBe(chosen);
});
