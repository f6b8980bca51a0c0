import { einParam, type RouteParam } from "@/common/route-param";
import { type DisziplinWahl, nachDisziplinWahl } from "@/federation/discipline";
import type { MyMatch } from "@/matches/history/my-match";
import { recordOf, siegquote } from "@/matches/history/scope";
import { jahresSchluessel } from "@/matches/tour-stats/by-month";
import type { AppWorld } from "@/session/types";
import type { AnalysisRecord, CountBasis } from "./types";

/** The year of an analysis that covers all of them. */
export const ALLE_JAHRE = "alle";

type DateValue = string | null | undefined;

export const jahrAusTag = (tag: string): string => tag.slice(0, 4);

export function jahrAusParam(value: RouteParam): string | null {
  const year = einParam(value);
  return year === ALLE_JAHRE || /^\d{4}$/.test(year ?? "") ? year : null;
}

/** The years in which something was played, newest first. */
export function analyseJahre(dates: readonly DateValue[]): string[] {
  // Thousands of matches share a few hundred days.
  const years = new Set([...new Set(dates)].map(jahresSchluessel));
  return [...years]
    .filter((year) => year !== null)
    .sort()
    .reverse();
}

/** The chosen year, as long as there is anything to see in it; else the newest with a match. */
export function geltendesAnalyseJahr(stored: string | null, years: readonly string[], heute: string): string {
  const year = stored ?? jahrAusTag(heute);
  return year === ALLE_JAHRE || years.includes(year) ? year : (years[0] ?? year);
}

export const imJahrTag = (date: DateValue, jahr: string): boolean =>
  jahr === ALLE_JAHRE || jahresSchluessel(date) === jahr;

export const imAnalyseJahr = <T>(list: readonly T[], jahr: string, dateOf: (item: T) => DateValue): T[] =>
  list.filter((item) => imJahrTag(dateOf(item), jahr));

export type YearLabel = { art: "alle" } | { art: "bisher" | "jahr"; jahr: string };

export function jahrPill(jahr: string, heute: string): YearLabel {
  if (jahr === ALLE_JAHRE) return { art: "alle" };
  return { art: jahr === jahrAusTag(heute) ? "bisher" : "jahr", jahr };
}

/** For what exists of single years only: with all of them chosen, the current one. */
export const medaillenJahr = (jahr: string, heute: string): string =>
  jahr === ALLE_JAHRE ? jahrAusTag(heute) : jahr;

// --- What is looked at, and its record ---

export const analyseAuswahl = (
  matches: readonly MyMatch[],
  { jahr, disziplin }: { jahr: string; disziplin: DisziplinWahl },
): MyMatch[] => imAnalyseJahr(nachDisziplinWahl(matches, disziplin), jahr, ({ playedOn }) => playedOn);

export function analyseBilanz(matches: readonly MyMatch[]): AnalysisRecord {
  const record = recordOf(matches);
  return {
    siege: record.wins,
    niederlagen: record.losses,
    partien: record.played,
    quote: siegquote(record),
  };
}

export function zaehlbasis({
  welt,
  disziplin,
  anzahl,
  jahr,
}: {
  welt: AppWorld;
  disziplin: DisziplinWahl;
  anzahl: number;
  jahr: string;
}): CountBasis {
  if (anzahl > 0) return { art: welt, anzahl, disziplin };
  return { art: "leer", jahr: jahr === ALLE_JAHRE ? null : jahr, disziplin };
}
