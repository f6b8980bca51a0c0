/*
 * Builds matches and titles for the tests from fixed defaults. Whatever a test passes is spread
 * last and replaces them.
 */
import type { GltaTitle, TourMatch } from "@/matches/tour-stats/types";

/** A GLTA singles match that was won in two sets. */
export const onTour = (more: Partial<TourMatch> = {}): TourMatch => ({
  source: "glta",
  eventKey: "wien",
  eventName: "Vienna Open",
  date: "2025-05-03",
  single: true,
  won: true,
  setsWon: 2,
  setsLost: 0,
  gamesWon: 12,
  gamesLost: 6,
  setScores: [
    { own: 6, opp: 4 },
    { own: 6, opp: 2 },
  ],
  opponents: ["Eva Lang"],
  partner: null,
  opponentItn: null,
  itnBefore: null,
  itnDelta: null,
  itnAfter: null,
  discarded: null,
  country: "Austria",
  city: "Vienna",
  walkover: false,
  matchKey: null,
  ...more,
});

/**
 * Its `tournamentGuid` equals the `eventKey` of `onTour`, so by default the title belongs to that
 * match's tournament; change both together.
 */
export const title = (more: Partial<GltaTitle> = {}): GltaTitle => ({
  tournamentGuid: "wien",
  doubles: false,
  partner: null,
  tournamentName: "Vienna Open",
  dateFrom: "2025-05-03",
  dateTo: "2025-05-06",
  city: "Vienna",
  country: "Austria",
  ...more,
});
