/*
 * Pins down how ÖTV rows and GLTA draw rows become the common match shape: which sets count, what
 * replaces missing names and dates, and when a draw row yields no match at all. The fixtures are
 * partial rows cast to the full type, so each sets little beyond what its test looks at.
 */
import { expect, test } from "vitest";
import type { GltaDrawMatchRow, GltaDrawSide, OetvMatchRow } from "@/federation/types";
import { matchLine } from "../history/glta-match-line";
import { groupEvents } from "./events";
import { gltaToTourMatch, oetvToTourMatch, parseSets } from "./tour-match";

test("only plain sets count as such", () => {
  // Both separators are read and "ret." is skipped: 6+3+10 games won, 4+6+8 lost.
  expect(parseSets("6:4 3-6 10:8 ret.")).toMatchObject({
    setsWon: 2,
    setsLost: 1,
    gamesWon: 19,
    gamesLost: 18,
  });
  // The tiebreak suffix keeps the first set from matching, so it is dropped here, unlike in the
  // ÖTV conversion below.
  expect(parseSets("7:6(5) 6:4").setScores).toEqual([{ own: 6, opp: 4 }]);
});

test("an ÖTV match without a tournament is an event of its day", () => {
  // The blank name trims to nothing, so the key falls back to the day and the name to the
  // translation.
  const row = { played_on: "2025-05-03", tournament: " ", result: "w.o." } as OetvMatchRow;
  expect(oetvToTourMatch(row, "en")).toMatchObject({
    eventKey: "oetv:2025-05-03",
    eventName: "No tournament",
    walkover: true,
  });
});

test("a set with its tiebreak points is one of an ÖTV match's sets", () => {
  const row = { result: "6:7(5) 6:3 11:9" } as OetvMatchRow;
  expect(oetvToTourMatch(row)).toMatchObject({ setsWon: 2, setsLost: 1, gamesWon: 23, gamesLost: 19 });
});

test("numbers and ratings stay with the opponents they belong to", () => {
  const row = {
    opponent_double_partner: "Ida",
    opponent_double_partner_id: "NU2",
    opponent_id: "NU1",
    opponent_itn: 5,
  } as OetvMatchRow;
  // Without a name the first opponent goes as a whole, so NU1 and the ITN of 5 must not slide over
  // to Ida.
  expect(oetvToTourMatch(row)).toMatchObject({
    opponents: ["Ida"],
    opponentIds: ["NU2"],
    opponentItns: [null],
  });
});

const side = (names: string, won = false): GltaDrawSide => ({ names: names.split("/"), won });

/**
 * The third set has no numbers and is expected to vanish.
 */
const draw = (side_top: GltaDrawSide, side_bottom: GltaDrawSide | null) =>
  ({
    tournament_guid: "t",
    draw_no: 100_001,
    round: 2,
    match_idx: 1,
    side_top,
    side_bottom,
    sets: [
      { top: 6, bottom: 4 },
      { top: 7, bottom: 5 },
      { top: null, bottom: null },
    ],
  }) as GltaDrawMatchRow;

const zoe = { name: "zoe", guid: null };

test("a GLTA match is read from the user's side", () => {
  // Zoë is on the bottom side, so every set is mirrored: 6:4 for the top becomes 4:6.
  const match = gltaToTourMatch(draw(side("Eva/Ida", true), side("Mia/Zoë")), zoe, { guid: "t" } as never);
  expect(match).toMatchObject({
    eventName: "GLTA-Turnier",
    date: "",
    single: false,
    won: false,
    setScores: [
      { own: 4, opp: 6 },
      { own: 5, opp: 7 },
    ],
    opponents: ["Eva", "Ida"],
    partner: "Mia",
    consolation: true,
  });
});

test.each([
  ["its own day", "2025-01-01", "2025-01-01"],
  ["its tournament's first day where the draw tells none", null, "2024-12-30"],
])("a GLTA match has %s", (_, played_on, date) => {
  const row = { ...draw(side("Zoë", true), side("Eva")), played_on };
  const match = gltaToTourMatch(row, zoe, { date_from: "2024-12-30", date_to: "2025-01-02" } as never)!;
  expect(match.date).toBe(date);
  // The event takes the tournament's first day and its season, even for the match played on New
  // Year's Day.
  expect(groupEvents([match], new Set())).toMatchObject([{ date: "2024-12-30", season: "2024" }]);
});

test.each([
  ["nobody has won yet", draw(side("Zoë"), side("Eva"))],
  ["it is a bye", draw(side("Zoë", true), { names: ["Bye"], bye: true })],
  ["there is no opponent", draw(side("Zoë", true), null)],
  ["others played it", draw(side("Eva", true), side("Ida"))],
])("a GLTA match does not count when %s", (_, row) => expect(gltaToTourMatch(row, zoe)).toBeNull());

test("a walkover on the tour is won, but not on court", () => {
  const row = { ...draw(side("Zoë", true), side("Eva")), sets: [], status: "Walkover" };
  expect(gltaToTourMatch(row, zoe)).toMatchObject({ won: true, walkover: true });
  expect(matchLine(row, zoe)).toMatchObject({ won: true, decided: false });
});
