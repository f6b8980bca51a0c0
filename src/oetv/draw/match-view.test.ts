/*
 * Checks what the match page shows for a row and the ratings known of its players: who stands on
 * top, the chance before and after the match, and where the ITN change comes from. Most tests vary
 * one singles match between NU1 with ITN 5 and NU2 with 5.4, where the lower number is the
 * stronger player.
 */
import { expect, test } from "vitest";
import { itnRechnung } from "@/federation/rating/itn";
import { partieErwartung } from "@/federation/rating/win-chance";
import type { OetvDrawMatchRow } from "@/federation/types";
import { matchViewOf } from "./match-view";
import { waehleRechnung } from "./official-steps";
import { NO_RATINGS } from "./ratings";

const draw = (more: Partial<OetvDrawMatchRow> = {}) =>
  ({
    side1_ids: ["NU1"],
    side1_names: ["Eva Huber"],
    side2_ids: ["NU2"],
    side2_names: ["Ida Egger"],
    winner_side: null,
    result: null,
    ...more,
  }) as OetvDrawMatchRow;

/**
 * The same match in the form that `partieErwartung` takes, to work out the expected chance without
 * the view.
 */
const asResult = (itns: { itn_before: number; opponent_itn: number }) => ({
  ...{ has_won: true, result: "6:4 6:4", single: true },
  ...itns,
});

/**
 * By default nobody is the user, so side 1 stands on top, and there are no official steps.
 */
const known = (itn: [string, number][], more = {}) => ({
  ratings: { ...NO_RATINGS, itn: new Map(itn), ...more },
  steps: new Map(),
  nu: null,
});
const singles = known([
  ["NU1", 5],
  ["NU2", 5.4],
]);

test("the user stands on top, with the chance that is theirs", () => {
  const seen = matchViewOf(draw(), singles);
  const own = matchViewOf(draw(), { ...singles, nu: "NU2" });
  expect(own.oben.spieler).toMatchObject([{ name: "Ida Egger", du: true, itn: 5.4 }]);
  expect(seen.oben.spieler).toMatchObject([{ name: "Eva Huber", du: false }]);
  expect(seen.siegchance).toBeGreaterThan(0.5);
  // Changing the upper side turns the chance round, so both views add up to 1.
  expect(own.siegchance! + seen.siegchance!).toBeCloseTo(1);
});

test("won duels raise the user's chance on either side", () => {
  // Counted from the user's view. For NU2 on side 2, the 3:0 has to become 0:3 before the chance
  // of side 1 is reckoned, or the wins would lower theirs.
  const duelle = { wins: 3, losses: 0 };
  for (const nu of ["NU1", "NU2"]) {
    const before = matchViewOf(draw(), { ...singles, nu }).siegchance!;
    const after = matchViewOf(draw(), { ...singles, ratings: { ...singles.ratings, duelle }, nu })
      .siegchance!;
    expect(after).toBeGreaterThan(before);
  }
});

test.each([
  ["decided", draw({ winner_side: 1, result: "6:4 6:4" }), false],
  ["recorded to its end", draw(), true],
])("a match that is %s keeps the chance that the ratings gave before it", (_, row, isRecorded) => {
  // Nine won duels would raise the chance of an open match. The exact comparison below shows that
  // they no longer count, only the two ITNs.
  const ratings = { ...singles.ratings, duelle: { wins: 9, losses: 0 } };
  const chance = (nu: string) => matchViewOf(row, { ...singles, ratings, nu, isRecorded }).siegchance!;
  expect(chance("NU1")).toBe(partieErwartung(asResult({ itn_before: 5, opponent_itn: 5.4 })));
  expect(chance("NU1") + chance("NU2")).toBeCloseTo(1);
});

test("doubles have a chance only with everybody's ITN", () => {
  const row = draw({
    side1_ids: ["NU1", "NU3"],
    side1_names: ["Eva Huber", "Mia Moser"],
    side2_ids: ["NU2", "NU4"],
    side2_names: ["Ida Egger", "Lea Lang"],
  });
  const three: [string, number][] = [
    ["NU1", 5],
    ["NU2", 5.4],
    ["NU3", 6],
  ];
  // NU4 has no ITN, and one gap is enough for null.
  expect(matchViewOf(row, known(three)).siegchance).toBeNull();
  expect(matchViewOf(row, known([...three, ["NU4", 6]])).siegchance).toBeGreaterThan(0.5);
});

test("a forecast stands in for players whom the federation has not rated yet", () => {
  const row = draw({ winner_side: 2, result: "4:6 4:6" });
  const official = itnRechnung({ fed_rank: 5, fed_rank_delta: 0.2 })!;
  // Only NU1 has an official step, so the one for NU2 must be a forecast. One discarded step is
  // enough to mark the whole match.
  const steps = new Map([["NU1", { rechnung: official, gestrichen: true }]]);
  const view = matchViewOf(row, { ...singles, steps });
  expect(view).toMatchObject({ sieger: "unten", prognose: true, gestrichen: true });
  expect(view.oben.spieler[0]?.rechnung).toBe(official);
  expect(view.unten.spieler[0]?.rechnung?.richtung).toBe("besser");
});

test("the federation's rating is taken only where it is clear which match it belongs to", () => {
  // Capitals and a double space in the opponent's name must not keep it from matching.
  const row = {
    player_id: "NU1",
    fed_rank: 5,
    fed_rank_delta: 0.2,
    opponent_name: "IDA  EGGER",
    opponent_partner_name: null,
    discarded: null,
  };
  expect(waehleRechnung([row], "NU1", ["Ida Egger"])).toMatchObject({ gestrichen: false });
  // Two rows fit equally well, so neither is taken.
  expect(waehleRechnung([row, row], "NU1", ["Ida Egger"])).toBeNull();
  expect(waehleRechnung([row], "NU1", [null])).toBeNull();
  expect(waehleRechnung([row], "NU2", ["Ida Egger"])).toBeNull();
});
