/*
 * Checks the outlook arithmetic against fixed numbers, from a single match up to the finished
 * view. Between two singles players rated 5 a full match is worth 0.07, and a win lowers the ITN.
 * Most expectations build on that one number: halved for a short format, chained over two matches,
 * or held at the end of the scale.
 */
import { expect, test } from "vitest";
import type { UpcomingDrawMatch } from "@/federation/upcoming-blocks";
import { type AusblickPartie, ausblickFuerPartie, gesamtausblick, itnOutlookView } from "./outlook";

/**
 * A singles match against an equal opponent at full weight; a test overrides just the fields it is
 * about.
 */
const singles = (more: Partial<AusblickPartie> = {}): AusblickPartie => ({
  key: "a",
  gegnerItn: 5,
  gegnerPartnerItn: null,
  partnerItn: null,
  doppel: false,
  gewicht: 1,
  ...more,
});
/**
 * Spread into singles() this gives pairs with means of 5.5 and 5 when the player has 5.
 */
const doubles = { doppel: true, partnerItn: 6, gegnerPartnerItn: 5 };

test("a match moves the player, and in doubles the partner by as much", () => {
  expect(ausblickFuerPartie(5, singles())).toEqual({
    sieg: { aenderung: -0.07, meine: 4.93, partner: null },
    niederlage: { aenderung: 0.07, meine: 5.07, partner: null },
  });
  expect(ausblickFuerPartie(5, singles({ gewicht: 0.5 }))?.sieg.aenderung).toBe(-0.035);
  const { sieg } = ausblickFuerPartie(5, singles(doubles))!;
  // Compared loosely, because subtracting two decimals leaves a floating-point remainder.
  expect(sieg.partner! - 6).toBeCloseTo(sieg.aenderung);
  expect(sieg.meine - 5).toBeCloseTo(sieg.aenderung);
});

test.each([
  ["an unrated opponent", singles({ gegnerItn: null })],
  ["an unrated partner", singles({ ...doubles, partnerItn: null })],
  ["one rated opponent of two", singles({ ...doubles, gegnerPartnerItn: null })],
])("nothing can be said with %s", (_name, match) => {
  expect(ausblickFuerPartie(5, match)).toBeNull();
  // A match that cannot be counted adds no step and leaves the ITN at its start.
  expect(gesamtausblick(5, [match])).toMatchObject({ alleSiege: { schritte: [], ende: 5 } });
});

test("in a row each match counts from where the one before ended, within the scale", () => {
  const { alleSiege, alleNiederlagen } = gesamtausblick(5, [singles(), singles({ key: "b" })]);
  expect(alleSiege.schritte.map(({ stand }) => stand)).toEqual([4.93, alleSiege.ende]);
  // Twice 0.07 would end at exactly 4.86. The second win starts from 4.93 against a 5 and so
  // brings less.
  expect(alleSiege.ende).toBeGreaterThan(4.86);
  expect(alleNiederlagen.ende).toBeLessThan(5.14);
  // A loss from 9.98 stops at 10, the upper end of the scale.
  expect(gesamtausblick(9.98, [singles({ gegnerItn: 9.98 })]).alleNiederlagen.ende).toBe(10);
});

test("the view lists what can be counted, by tournament, with its format", () => {
  const match = (tournamentId: string, matchKey: string, scheduled: string, opponent: string) =>
    ({
      tournamentId,
      matchKey,
      scheduled,
      competition: null,
      roundInfo: null,
      side1Ids: ["me"],
      side1Names: ["Ich"],
      side2Ids: [opponent],
      side2Names: [opponent],
      turnier: {
        name: "Open",
        startDate: null,
        endDate: null,
        locationName: null,
        locationCity: null,
        courtSurface: null,
        ausschreibung: tournamentId === "short" ? "2 Gewinnsätze bis 4" : null,
      },
    }) satisfies UpcomingDrawMatch;
  const view = itnOutlookView({
    meineNu: "me",
    meineItn: 5,
    // Leaves one opponent unrated, so that match has to drop out of the list.
    wertung: (id) => (id === "Nobody" ? null : 5),
    partien: [
      match("short", "2", "2024-05-02T08:00:00Z", "Bo"),
      match("long", "3", "2024-05-04T08:00:00Z", "Nobody"),
      match("long", "1", "2024-05-01T08:00:00Z", "Ada"),
      match("long", "4", "2024-05-05T08:00:00Z", "Cleo"),
    ],
  });
  // Both matches of "long" come before "short", although "short" was passed first. Bo's match has
  // half weight: 5 - 0.035 = 4.965.
  expect(view?.posten.map(({ gegner, sieg }) => [gegner, sieg])).toEqual([
    ["Ada", 4.93],
    ["Cleo", 4.93],
    ["Bo", 4.965],
  ]);
});
