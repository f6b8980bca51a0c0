import { expect, test } from "vitest";
import { translate } from "@/i18n/translate";
import { computeTourStats } from "@/matches/tour-stats/tour-stats";
import type { TourMatch, TourStatsLoad } from "@/matches/tour-stats/types";
import { isUnread, matchesOfWorld, meetingsWith, titlesOf, yearStats, zeitraum } from "./record-figures";
import { onTour, title } from "./test-tour";
import { gltaZiel, partieKarte } from "./tour-card";

const loaded = (
  matches: TourMatch[],
  failed: Partial<TourStatsLoad["quellenFehler"]> = {},
): TourStatsLoad => ({
  stats: computeTourStats(matches, new Set(), null),
  sources: { oetv: false, glta: false },
  quellenFehler: { oetv: false, glta: false, ...failed },
  titleKeys: ["wien"],
  titel: [],
  ownItn: null,
  gltaName: "Mira K",
});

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
  expect(yearStats(load, world, "2023", "einzel")).toBeNull();
  expect(meetingsWith("Eva Lang", world)).toMatchObject({
    einzel: [{ date: "2025-05-03" }, { date: "2024-05-03" }],
    doppel: [{ single: false }],
  });
});

test("titles belong to the year in which they were won", () => {
  const overNewYear = title({ dateFrom: "2024-12-30", dateTo: "2025-01-02" });
  const won = [overNewYear, title(), title({ doubles: true }), title({ dateTo: "2024-05-06" })];
  expect(titlesOf(won, "2025", "einzel")).toEqual([title(), overNewYear]);
});

test.each([
  [["2025-03-01", "", "2025-01-01"], "2025"],
  [["2025-03-01", "2023-03-01"], "2023–2025"],
  [[""], null],
])("%j spans %s", (dates, text) => expect(zeitraum(dates)).toBe(text));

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
