/*
 * Condenses the user's tour matches and titles into the figures of one year, and lists the years
 * worth offering. Matches pass one common filter first, and sums, tournaments, places, partners
 * and months are all derived from that result, so they agree with each other. Titles are filtered
 * separately, by their own dates. Nothing here loads data or changes its input.
 */
import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { sum } from "@/common/numbers";
import { gehoertZuDisziplin, nachDisziplin } from "@/federation/discipline";
import { balanceOf } from "@/matches/tour-stats/balance";
import { zaehlt } from "@/matches/tour-stats/tour-match";
import type { GltaTitle, TourMatch } from "@/matches/tour-stats/types";

interface Balance {
  wins: number;
  losses: number;
}

interface Pair {
  gewonnen: number;
  verloren: number;
}

interface Place {
  name: string;
  /** Different tournaments there. */
  turniere: number;
}

/** One year of the user on the GLTA tour. Walkovers count nowhere. */
export interface GltaYearReport {
  jahr: number;
  einzel: Balance;
  doppel: Balance;
  saetze: Pair;
  spiele: Pair;
  turniere: number;
  /** Tournaments with two wins or more and no loss. */
  makellos: number;
  titelEinzel: number;
  titelDoppel: number;
  /** Newest first. */
  titel: GltaTitle[];
  /** The most visited first. */
  laender: Place[];
  staedte: Place[];
  /** The most frequent first. */
  partner: (Balance & { name: string })[];
  /** Matches in a tournament on average; null without any tournament. */
  tiefe: number | null;
  /** All twelve months; `monat` is "2025-03". */
  monate: { monat: string; siege: number; niederlagen: number }[];
}

/**
 * Reads the year from the start of a date text. An empty text becomes 0 and other text NaN; both
 * end as null.
 */
function yearOf(day: string): number | null {
  const year = Number(day.slice(0, 4));
  return Number.isFinite(year) && year > 1900 ? year : null;
}

/**
 * A title belongs to the year it ended in: from 2022-12-30 to 2023-01-02 counts for 2023. The
 * start is the fallback, and without either the empty text yields no year.
 */
const titleDay = ({ dateFrom, dateTo }: GltaTitle): string => dateTo ?? dateFrom ?? "";

/** The years with matches or titles, newest first. */
export function gltaJahre(tour: readonly TourMatch[], titel: readonly GltaTitle[]): number[] {
  // Wider than the report's filter: a year with nothing but walkovers is listed, though its report
  // then counts no match.
  const days = [
    ...tour.filter(({ source }) => source === "glta").map(({ date }) => date),
    ...titel.map(titleDay),
  ];
  return [...new Set(days.flatMap((day) => yearOf(day) ?? []))].sort((a, b) => b - a);
}

function recordOf(matches: readonly TourMatch[]): Balance {
  const { wins, losses } = balanceOf(matches);
  return { wins, losses };
}

const tournamentsOf = (matches: readonly TourMatch[]): number =>
  new Set(matches.map(({ eventKey }) => eventKey)).size;

/**
 * Counts tournaments, not matches: four matches at one event in Graz make 1. Matches without the
 * place are dropped first, which is what allows the non-null assertion. Ties go by name.
 */
function placesOf(matches: readonly TourMatch[], art: "country" | "city"): Place[] {
  const places = groupBy(
    matches.filter((match) => match[art]),
    (match) => match[art]!,
  );
  return [...places]
    .map(([name, played]) => ({ name, turniere: tournamentsOf(played) }))
    .sort((a, b) => b.turniere - a.turniere || a.name.localeCompare(b.name));
}

/**
 * Folding puts "Ana Kos" and "ANA KOS" in one group, shown in the spelling of its first match. A
 * name that folds to nothing is grouped by itself, so such names do not all merge. Ties in matches
 * go to more wins.
 */
function partnersOf(matches: readonly TourMatch[]): GltaYearReport["partner"] {
  const together = matches.filter((match) => match.partner && gehoertZuDisziplin(match, "doppel"));
  return [...groupBy(together, ({ partner }) => foldName(partner) || partner).values()]
    .map((played) => ({ name: played[0]!.partner!, ...recordOf(played) }))
    .sort((a, b) => b.wins + b.losses - a.wins - a.losses || b.wins - a.wins);
}

function monthsOf(matches: readonly TourMatch[], jahr: number): GltaYearReport["monate"] {
  return Array.from({ length: 12 }, (_, i) => {
    // The zero matters for the prefix test: "2025-1" would also catch October to December.
    const monat = `${jahr}-${String(i + 1).padStart(2, "0")}`;
    const { wins, losses } = balanceOf(matches.filter(({ date }) => date.startsWith(monat)));
    return { monat, siege: wins, niederlagen: losses };
  });
}

export function gltaJahresbericht(
  tour: readonly TourMatch[],
  titel: readonly GltaTitle[],
  jahr: number,
): GltaYearReport {
  // won is null where no result is known; such a match would enter the totals without being a win
  // or a loss.
  const played = tour.filter(
    (match) => match.source === "glta" && match.won !== null && yearOf(match.date) === jahr && zaehlt(match),
  );
  const total = (count: (match: TourMatch) => number) => sum(played.map(count));
  const tournaments = [...groupBy(played, ({ eventKey }) => eventKey).values()].map(balanceOf);
  // filter returns a new array, so sorting leaves the caller's titles as they were.
  const won = titel
    .filter((title) => yearOf(titleDay(title)) === jahr)
    .sort((a, b) => compareText(titleDay(b), titleDay(a)));
  const titelDoppel = won.filter(({ doubles }) => doubles).length;
  // Singles titles are the remainder, so both kinds add up to the list. The depth is null rather
  // than a division by zero.
  return {
    jahr,
    einzel: recordOf(nachDisziplin(played, "einzel")),
    doppel: recordOf(nachDisziplin(played, "doppel")),
    saetze: { gewonnen: total(({ setsWon }) => setsWon), verloren: total(({ setsLost }) => setsLost) },
    spiele: { gewonnen: total(({ gamesWon }) => gamesWon), verloren: total(({ gamesLost }) => gamesLost) },
    turniere: tournaments.length,
    makellos: tournaments.filter(({ wins, losses }) => losses === 0 && wins >= 2).length,
    titelEinzel: won.length - titelDoppel,
    titelDoppel,
    titel: won,
    laender: placesOf(played, "country"),
    staedte: placesOf(played, "city"),
    partner: partnersOf(played),
    tiefe: tournaments.length > 0 ? played.length / tournaments.length : null,
    monate: monthsOf(played, jahr),
  };
}
