/*
 * Checks headOfFile on one base match that the tests vary, a singles match rated by ITN that the
 * user won. The cases run from the forecast without a federation result, through the federation's
 * own numbers and short sets, to matches that get no chance or forecast, and to doubles.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import type { MatchHeaderSide } from "@/ui/match-header/types";
import { headOfFile } from "./head";

/**
 * The summary is written from side A's view. The winner is B, so from the upper side 4:6 6:7 reads
 * as 6:4 7:6.
 */
const rated = (fields: Partial<MatchRow> = {}): MatchRow =>
  aMatch({
    match_kind: "itn",
    status: "finished",
    tracker_side: "B",
    winner_side: "B",
    score_summary: "4:6 6:7(5)",
    itn_a: 5,
    itn_b: 5,
    ...fields,
  });

/**
 * This row is written from the user's view, so 6:4 7:6 is the same result as the recorded one. Its
 * ratings 5.1 and 4.8 differ from the recorded 5 and 5, which shows in the tests which source was
 * used.
 */
const official = {
  has_won: true,
  result: "6:4 7:6",
  opponent_name: "ANNA",
  opponent_id: "NU7",
  opponent_itn: 4.8,
  itn_before: 5.1,
  itn_delta: -0.09,
} as OetvMatchRow;

const calculations = ({ spieler }: MatchHeaderSide) =>
  spieler.map(({ rechnung }) => rechnung && [rechnung.vorher, rechnung.delta, rechnung.nachher].join(" "));

test("the user stands on top, with a forecast for everybody until the federation has the result", () => {
  const { oben, unten, sieger, siegchance, prognose } = headOfFile(rated(), "B");
  expect(oben.spieler).toMatchObject([{ name: "Berta", du: true, ziel: null, itn: 5 }]);
  expect(unten.spieler).toMatchObject([{ name: "Anna", du: false, ziel: "/player/Anna" }]);
  expect([oben.saetze, unten.saetze]).toEqual([
    ["6", "7"],
    ["4", "6"],
  ]);
  // Equal ratings give an even chance of 0.5. The winner's ITN falls by 0.070 and the loser's
  // rises by as much, since a lower ITN is the better one.
  expect([sieger, siegchance, prognose]).toEqual(["oben", 0.5, true]);
  expect([calculations(oben), calculations(unten)]).toEqual([["5,000 −0,070 4,930"], ["5,000 +0,070 5,070"]]);
});

test("the federation's result brings its own ratings, and the user's new one", () => {
  // The recording breaks off at 3:2 in the second set, so the 7 expected below can only come from
  // the federation.
  const { oben, unten, prognose } = headOfFile(rated({ score_summary: "4:6 3:2" }), "B", official);
  expect(oben.saetze).toEqual(["6", "7"]);
  expect(unten.spieler).toMatchObject([{ itn: 4.8, ziel: "/oetv/player/NU7" }]);
  // The opponent has no calculation because the row's delta belongs to the user alone.
  expect([calculations(oben), calculations(unten), prognose]).toEqual([
    ["5,100 −0,090 5,010"],
    [null],
    false,
  ]);
  // With neither a winner nor a result in the federation's row, the recorded sets stay on show.
  const open = { ...official, has_won: null, result: "" };
  expect(headOfFile(rated(), "B", open).oben.saetze).toEqual(["6", "7"]);
});

test("a short match is forecast to count half, as in its ITN forecast", () => {
  const short = headOfFile(rated({ games_per_set: 4 }), "B");
  // Sets to four games weigh 0.5, so the change of 0.070 from the full match becomes 0.035.
  expect(calculations(short.oben)).toEqual(["5,000 −0,035 4,965"]);
  expect(short.gewicht).toBe(0.5);
});

// Each row gives the fields changed in the base match and the parts of the head that matter. The
// walkover has no winner although winner_side is still B, while the retirement keeps its winner.
test.each<[string, Partial<MatchRow>, object]>([
  ["for fun", { match_kind: "fun" }, { siegchance: null, prognose: false, sieger: "oben" }],
  ["rated otherwise", { rating_system: "lk" }, { siegchance: null, prognose: false }],
  ["not played", { score_summary: "w.o." }, { siegchance: null, sieger: null, zustand: { zustand: "wo" } }],
  ["without an ITN", { itn_a: null }, { siegchance: null, prognose: false }],
  [
    "given up",
    { status: "retired", score_summary: "1:0 ret." },
    { zustand: { zustand: "retired" }, sieger: "oben" },
  ],
  ["abandoned", { status: "aborted", winner_side: null }, { zustand: { wortImKopf: true }, sieger: null }],
])("a match %s", (_, fields, head) => {
  expect(headOfFile(rated(fields), "B")).toMatchObject(head);
});

test("a pair is rated by all four players", () => {
  const players = [aPlayer("A", "Anna"), aPlayer("A", "Ida"), aPlayer("B", "Berta"), aPlayer("B", "Mia")];
  const doubles = rated({ discipline: "doubles", players, itn_a2: 6, itn_b2: 4 });
  // The stored ITN of the partner is 4, so the 4.5 expected below proves that the federation's
  // value goes first for the partner too.
  const partner = { ...official, double_partner: "Mia", partner_itn: 4.5, partner_id: "NU9" };
  expect(headOfFile(doubles, "B", partner).oben.spieler).toMatchObject([
    { name: "Berta", itn: 5.1, du: true },
    { name: "Mia", itn: 4.5, ziel: "/oetv/player/NU9" },
  ]);
  // One missing rating out of four is enough to leave the pair without a chance.
  expect(headOfFile({ ...doubles, itn_b2: null }, "B").siegchance).toBeNull();
});
