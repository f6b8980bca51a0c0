/*
 * Checks the figures of the tournament pages against small sets of made-up matches. Most tests
 * build matches with `onTour`, and where a whole load is needed `loaded` wraps them and computes
 * the statistics as well. Several tests compare two ways to one figure, such as the form, the
 * longest streak and the change of the ITN, so that two screens cannot tell different numbers.
 */
import { expect, test } from "vitest";
import { spieltWie } from "@/federation/rating/form";
import type { OetvMatchRow } from "@/federation/types";
import { translate } from "@/i18n/translate";
import { formFigures } from "@/matches/tour-stats/rating-figures";
import { oetvToTourMatch } from "@/matches/tour-stats/tour-match";
import { computeTourStats } from "@/matches/tour-stats/tour-stats";
import type { TourMatch, TourStatsLoad } from "@/matches/tour-stats/types";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { laengsteSiegserie } from "../report/report";
import { ausOetvZeile } from "../report/rows";
import {
  isUnread,
  matchesOfWorld,
  meetingsWith,
  opponentPage,
  ratingSteps,
  titlesOf,
  yearForm,
  yearStats,
  zeitraum,
} from "./record-figures";
import { onTour, title } from "./test-tour";
import { gltaZiel, partieKarte } from "./tour-card";

/**
 * The statistics are computed with no title keys, so titles in a year's figures must come from
 * `titel` by way of `yearStats`.
 */
const loaded = (
  matches: TourMatch[],
  failed: Partial<TourStatsLoad["quellenFehler"]> = {},
): TourStatsLoad => ({
  stats: computeTourStats(matches, new Set(), null),
  sources: { oetv: false, glta: false },
  quellenFehler: { oetv: false, glta: false, ...failed },
  titleKeys: ["wien"],
  titel: [title()],
  ownItn: null,
  gltaName: "Mira K",
});

// A failed source counts only if the world looked at has no matches from it. With no matches at
// all, the failure of either federation is enough, even that of the other world.
test.each([
  ["the ÖTV did not answer, but the GLTA did", [onTour()], { oetv: true }, "itn", true],
  [
    "the GLTA did not answer, and nobody looks at it",
    [onTour({ source: "oetv" })],
    { glta: true },
    "itn",
    false,
  ],
  ["nothing is known, and one federation did not answer", [], { glta: true }, "itn", true],
  ["nothing was played", [], {}, "itn", false],
] as const)("%s", (_case, matches, failed, welt, unread) =>
  expect(isUnread(loaded([...matches], failed), welt)).toBe(unread),
);

// Of four matches the ÖTV one drops out, which leaves three. One is a singles match of 2025, and
// the only title is in singles, so the doubles figures show none.
test("a year counts the matches of its world and discipline", () => {
  const load = loaded([
    onTour(),
    onTour({ single: false }),
    onTour({ date: "2024-05-03" }),
    onTour({ source: "oetv" }),
  ]);
  const world = matchesOfWorld(load, "glta");
  expect(world).toHaveLength(3);
  expect(yearStats(load, world, "2025", "einzel")).toMatchObject({ total: { matches: 1 }, titles: 1 });
  expect(yearStats(load, world, "2025", "doppel")).toMatchObject({ total: { matches: 1 }, titles: 0 });
  expect(yearStats(load, world, "2023", "einzel")).toBeNull();
  expect(meetingsWith("Eva Lang", world)).toMatchObject({
    einzel: [{ date: "2025-05-03" }, { date: "2024-05-03" }],
    doppel: [{ single: false }],
  });
});

// Seven matches in December and three in January make `n` 10 for 2025, as earlier years count for
// the form. Three is also the least that `yearForm` accepts within a year.
test("a year's form is the career's, and while the year runs the one that holds today", () => {
  const played = (date: string, result: string) =>
    onTour({ source: "oetv", date, result, itnBefore: 5, opponentItn: 5, itnAfter: 5 });
  const lastYear = ["01", "02", "03", "04", "05", "06", "07"].map((day) =>
    played(`2024-12-${day}`, "6:0 6:0"),
  );
  const thisYear = ["01", "02", "03"].map((day) => played(`2025-01-${day}`, "6:4 6:4"));
  const load = { ...loaded([...lastYear, ...thisYear]), ownItn: 4.9 };
  const now = yearForm(load, "2025", "2025-02-01")!;
  const { formAktuell } = formFigures(load.stats.matches, { stichtag: "2025-02-01" });
  expect(now).toMatchObject({ isNow: true, itn: 4.9, wert: { n: 10 } });
  expect([now.wert, now.wie]).toEqual([formAktuell, spieltWie(4.9, formAktuell)]);
  expect(now.formAlsWertung.map(({ date }) => date)).toEqual(thisYear.map(({ date }) => date));
  // A year that is over takes the last official ITN of its matches, 5, and not today's 4.9.
  expect(yearForm(load, "2024", "2025-02-01")).toMatchObject({ isNow: false, itn: 5, wert: { n: 7 } });
});

// Taken in list order, the wins after the loss would make five. Three is expected, the matches of
// the 3rd and 4th, because the 2nd has both a loss and wins.
test("a season has one longest streak, on its tile and in its report", () => {
  const rows = ["01W", "01W", "02L", "02W", "02W", "03W", "04W", "04W"].map(
    (day) => ({ played_on: `2025-05-${day.slice(0, 2)}`, has_won: day.endsWith("W") }) as OetvMatchRow,
  );
  const { bestStreak } = computeTourStats(
    rows.map((row) => oetvToTourMatch(row)),
    new Set(),
    null,
  );
  expect([bestStreak, laengsteSiegserie(rows.map(ausOetvZeile))?.laenge]).toEqual([3, 3]);
});

// The end date decides the year, so the title won from 30 December to 2 January counts for 2025.
// The order goes by the start date, which puts it last.
test("titles belong to the year in which they were won", () => {
  const overNewYear = title({ dateFrom: "2024-12-30", dateTo: "2025-01-02" });
  const won = [overNewYear, title(), title({ doubles: true }), title({ dateTo: "2024-05-06" })];
  expect(titlesOf(won, "2025", "einzel")).toEqual([title(), overNewYear]);
});

// Empty dates are left out, the order given does not matter, and one year is not written as a
// span.
test.each([
  [["2025-03-01", "", "2025-01-01"], "2025"],
  [["2025-03-01", "2023-03-01"], "2023–2025"],
  [[""], null],
])("%j spans %s", (dates, text) => expect(zeitraum(dates)).toBe(text));

// With draw, round and index the match opens in its draw. With the round alone, the page gets all
// it shows as text parameters, a loss as "0". An ÖTV match has no such page.
test("a GLTA match leads to its place in the draw, or to what is known of it", () => {
  const placed = onTour({ drawNo: 1, round: 2, matchIdx: 0, consolation: true });
  expect(gltaZiel(placed, "Mira K")).toMatchObject({ pathname: "/gltaworld/fixture" });
  expect(gltaZiel(onTour({ round: 2, won: false }), "Mira K")).toEqual({
    pathname: "/gltaworld/match",
    params: {
      player: "Mira K",
      opponents: "Eva Lang",
      tournament: "Vienna Open",
      tguid: "wien",
      round: "2",
      won: "0",
      score: "6:4\u20026:2",
    },
  });
  expect(gltaZiel(onTour({ source: "oetv" }), null)).toBeNull();
  const card = partieKarte(placed, "Mira K", { name: "Mira", itn: null }, (key) => translate("en", key));
  expect(card.turnier).toBe("Vienna Open · Consolation");
});

// The recording has no numbers, so the search goes on to the official match, where the name is
// found at index 1 and gives "2". "Eva" is in neither, which leaves the page by name.
test("somebody met has the federation's page, also where a recording writes the name in another way", () => {
  const recorded = { source: "local" as const, opponents: ["ZOE  Müller"] };
  const official = { source: "oetv" as const, opponents: ["Ida", "Zoë Müller"], opponentIds: ["1", "2"] };
  expect(opponentPage("ZOE  Müller", [recorded, official])).toEqual(dossierZiel("2"));
  expect(opponentPage("Eva", [recorded, official])).toMatchObject({ params: { name: "Eva" } });
});

// Only 0.1 and 0.02 count, two steps that add up to 0.12. The discarded match, the one without a
// change and the GLTA match stay out of both figures.
test("the change of the ITN is told with the matches that it adds up", () => {
  const oetv = { source: "oetv" as const };
  const matches = [
    ...[0.1, 0.02].map((itnDelta) => onTour({ ...oetv, itnDelta })),
    onTour({ ...oetv, itnDelta: 0.3, discarded: true }),
    onTour(oetv),
    onTour(),
  ];
  expect([ratingSteps(matches), computeTourStats(matches, new Set(), null).itnNet]).toEqual([2, 0.12]);
});
