import { compareText } from "@/common/compare-text";
import { tageZwischen } from "@/common/days";
import { groupBy } from "@/common/group-by";
import { keepLast } from "@/common/keep-last";
import { lowest } from "@/common/lowest";
import { gehoertZuDisziplin } from "@/federation/discipline";
import { round3 } from "@/federation/rating/itn";
import { itnVerlauf } from "@/federation/rating/itn-history";
import type { OetvMatchRow } from "@/federation/types";
import type { Language } from "@/i18n/language";
import { saetzeVon, zaehlt } from "@/matches/history/counting";
import type { MyMatch } from "@/matches/history/my-match";
import { ratedSingles } from "../rating/itn-classes";

/** Fewest ratings for a curve that shows match after match. */
export const FEIN_MIN = 4;
/** Fewest champions tiebreaks worth a tile. */
export const CTB_MIN = 5;
/** How much better or worse the ITN of a stronger or weaker opponent is. */
export const FACH_GRENZE = 0.5;
/** Fewest matches against such opponents for a win rate. */
export const FACH_MIN = 10;
const KETTE_MIN = 5;

export interface RatingChainPoint {
  datum: string;
  itn: number;
}

const jahrVon = ({ datum }: RatingChainPoint) => Number(datum.slice(0, 4));

/** Every official rating that a match led to, oldest first. */
export const wertungsKette = keepLast((rows: readonly OetvMatchRow[]): RatingChainPoint[] =>
  itnVerlauf(rows).punkte.map(({ date, itn }) => ({ datum: date, itn })),
);

export interface Milestone {
  zone: number;
  /** How far the ITN still has to fall. */
  abstand: number;
  /** The player has been in that zone before. */
  zurueck: boolean;
}

export interface CareerCourse {
  /** The first rating, and the last one of each year. */
  punkte: RatingChainPoint[];
  best: RatingChainPoint;
  aktuell: number;
  /** Days in each zone of one whole ITN, the weakest zone first. */
  zonen: { zone: number; tage: number }[];
  /** Calendar years from the first to the last rating. */
  aktiveJahre: number;
  /** Null in the best zone there is. */
  meilenstein: Milestone | null;
}

/** A player's rating over the years; null while there is too little of it. */
export function karriereVerlauf(rows: readonly OetvMatchRow[], heute: string): CareerCourse | null {
  const chain = wertungsKette(rows);
  const [first, last, best] = [chain[0], chain.at(-1), lowest(chain, ({ itn }) => itn)];
  if (!first || !last || !best || chain.length < KETTE_MIN) return null;
  const yearEnds = [...groupBy(chain, jahrVon).values()].flatMap((year) => year.at(-1) ?? []);
  return {
    punkte: [first, ...yearEnds.filter((point) => point !== first)],
    best,
    aktuell: last.itn,
    zonen: zonesOf(chain, heute),
    aktiveJahre: jahrVon(last) - jahrVon(first) + 1,
    meilenstein: milestoneFrom(last.itn, best.itn),
  };
}

function zonesOf(chain: readonly RatingChainPoint[], heute: string): CareerCourse["zonen"] {
  const days = new Map<number, number>();
  const zoneOf = (point: RatingChainPoint | undefined) => point && Math.floor(point.itn);
  const entries = chain.filter((point, i) => zoneOf(point) !== zoneOf(chain[i - 1]));
  for (const [i, { datum, itn }] of entries.entries()) {
    const zone = Math.floor(itn);
    const stay = tageZwischen(datum, entries[i + 1]?.datum ?? heute) ?? 0;
    days.set(zone, (days.get(zone) ?? 0) + Math.max(0, stay));
  }
  return [...days]
    .map(([zone, tage]) => ({ zone, tage }))
    .filter(({ tage }) => tage > 0)
    .sort((a, b) => b.zone - a.zone);
}

function milestoneFrom(itn: number, best: number): Milestone | null {
  const own = Math.floor(itn);
  return own < 2 ? null : { zone: own - 1, abstand: round3(itn - own), zurueck: best < own };
}

export interface FineCourse {
  punkte: RatingChainPoint[];
  best: RatingChainPoint;
  schlechteste: RatingChainPoint;
  aktuell: number;
  /** First day of the first and of the last month. */
  vonMonat: string;
  bisMonat: string;
}

const monthOf = ({ datum }: RatingChainPoint) => `${datum.slice(0, 7)}-01`;

/** A career within one year, match after match. */
export function feinVerlauf(rows: readonly OetvMatchRow[], course: CareerCourse): FineCourse | null {
  if (course.aktiveJahre > 1) return null;
  const punkte = itnVerlauf([...rows])
    .punkte.map(({ date, itn }) => ({ datum: date.slice(0, 10), itn }))
    .filter(({ itn }) => Number.isFinite(itn));
  const [first, last] = [punkte[0], punkte.at(-1)];
  if (!first || !last || punkte.length < FEIN_MIN) return null;
  return {
    punkte,
    best: lowest(punkte, ({ itn }) => itn) ?? first,
    schlechteste: lowest(punkte, ({ itn }) => -itn) ?? first,
    aktuell: last.itn,
    vonMonat: monthOf(first),
    bisMonat: monthOf(last),
  };
}

export type CoursePicture = { art: "zonen" } | { art: "fein"; fein: FineCourse } | { art: "keins" };

export function verlaufsBild(rows: readonly OetvMatchRow[], course: CareerCourse): CoursePicture {
  if (course.aktiveJahre > 1) return { art: "zonen" };
  const fein = feinVerlauf(rows, course);
  return fein ? { art: "fein", fein } : { art: "keins" };
}

export interface YearExtremes {
  jahr: number;
  beste: RatingChainPoint;
  schlechteste: RatingChainPoint;
  /** How many ratings the year saw. */
  staende: number;
}

/** The best and the worst rating of each year, newest year first. */
export const jahresExtreme = (rows: readonly OetvMatchRow[]): YearExtremes[] =>
  [...groupBy(wertungsKette(rows), jahrVon)]
    .filter(([jahr]) => jahr > 0)
    .flatMap(([jahr, year]) => {
      const beste = lowest(year, ({ itn }) => itn);
      const schlechteste = lowest(year, ({ itn }) => -itn);
      return beste && schlechteste ? { jahr, beste, schlechteste, staende: year.length } : [];
    })
    .sort((a, b) => b.jahr - a.jahr);

const DAYS_A_MONTH = 30.44;
const WORDS = { de: ["Monat", "Monate", "Jahre"], en: ["month", "months", "years"] } as const;

/** "1 Monat", "23 months", "2½ Jahre" */
export function dauerInWorten(tage: number, lang: Language = "de"): string {
  const [month, months, years] = WORDS[lang];
  const exact = tage / DAYS_A_MONTH;
  const whole = Math.max(1, Math.round(exact));
  if (whole < 24) return `${whole} ${whole === 1 ? month : months}`;
  const halves = Math.round(exact / 6);
  return `${Math.floor(halves / 2)}${halves % 2 ? "½" : ""} ${years}`;
}

export interface StreakSummary {
  laengsteSiege: number;
  laengsteNiederlagen: number;
  /** Wins in a row, or losses as a negative number. */
  aktuell: number;
  /** The matches of the longest runs. */
  partien: Record<"siege" | "niederlagen", readonly MyMatch[]>;
}

/** Runs of singles won and lost. Nobody knows in which order a day went, so a day with both ends either run. */
export function serien(matches: readonly MyMatch[]): StreakSummary {
  const counted = matches.filter((match) => gehoertZuDisziplin(match, "einzel") && zaehlt(match));
  const days = [...groupBy(counted, ({ playedOn }) => playedOn.slice(0, 10))];
  const longest: Record<"siege" | "niederlagen", MyMatch[]> = { siege: [], niederlagen: [] };
  let run: MyMatch[] = [];
  for (const [, day] of days.sort(([a], [b]) => compareText(a, b))) {
    const won = day[0]?.won;
    const isMixed = day.some((match) => match.won !== won);
    run = isMixed ? [] : run[0]?.won === won ? [...run, ...day] : day;
    const kind = won ? "siege" : "niederlagen";
    if (run.length > longest[kind].length) longest[kind] = run;
  }
  return {
    laengsteSiege: longest.siege.length,
    laengsteNiederlagen: longest.niederlagen.length,
    aktuell: run[0]?.won === false ? -run.length : run.length,
    partien: longest,
  };
}

/** Third sets that were a tiebreak to ten. */
export function championsTiebreaks(matches: readonly MyMatch[]): { gewonnen: number; verloren: number } {
  const tally = { gewonnen: 0, verloren: 0 };
  for (const match of matches) {
    // To read the sets of thousands of results takes long, and few have a set with two digits.
    if (!/\d\d/.test(match.result ?? "") || !zaehlt(match) || match.retired) continue;
    for (const set of saetzeVon(match.result)?.slice(2) ?? []) {
      const [own = 0, other = 0] = set.split(":").map(Number);
      if (Math.max(own, other) < 10) continue;
      if (own > other) tally.gewonnen += 1;
      else if (own < other) tally.verloren += 1;
    }
  }
  return tally;
}

export interface FanRecord {
  wins: number;
  losses: number;
}
export type OpponentFan = Record<"staerker" | "gleich" | "schwaecher", FanRecord>;

/** Singles by how strong the opponent was beside the player at that time. */
export function gegnerFaecher(rows: readonly OetvMatchRow[]): OpponentFan {
  const none = () => ({ wins: 0, losses: 0 });
  const fan: OpponentFan = { staerker: none(), gleich: none(), schwaecher: none() };
  for (const { has_won, itn_before, opponent_itn } of ratedSingles(rows)) {
    if (itn_before == null) continue;
    const gap = round3(opponent_itn - itn_before);
    const bucket = gap <= -FACH_GRENZE ? "staerker" : gap >= FACH_GRENZE ? "schwaecher" : "gleich";
    fan[bucket][has_won ? "wins" : "losses"] += 1;
  }
  return fan;
}
