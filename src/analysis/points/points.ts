/*
 * Turns match rows and their evaluations into the series behind the trend cards. Rated, finished
 * matches with a known own side are picked first, then each is reduced to a flat record of counts,
 * or dropped when it holds no points. A filter by federation selects among these records and sorts
 * them oldest first, and one series per metric is computed from that selection. The order matters,
 * because the latest value and the trend are read from positions in the list.
 */
import { compareText } from "@/common/compare-text";
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { MatchEvaluation } from "@/matches/evaluation/types";
import type { AppWorld } from "@/session/types";
import { gespieltAm, isFinished, playedDay } from "@/store/local-matches";
import { sideToPlayer } from "@/store/match-config";
import type { MatchRow } from "@/store/types";

// What the user's own recordings say point by point, match by match.

export const META_MAX_PARTIEN = 60;
/**
 * The first two entries equal the values of a match's welt, which lets metaAuswahl compare the two
 * directly.
 */
export const META_FILTER = ["itn", "glta", "beide"] as const;
export type MetaFilter = (typeof META_FILTER)[number];

/**
 * The order here is the order in which metaReihen returns the series.
 */
export const META_KENNZAHLEN = ["winner", "fehler", "ersterAufschlag", "aufschlagpunkte"] as const;
export type MetaMetric = (typeof META_KENNZAHLEN)[number];
export type MetaUnit = "anzahl" | "prozent";

/**
 * The unit decides the rounding of the average and the threshold of the trend.
 */
const META_EINHEIT: Record<MetaMetric, MetaUnit> = {
  winner: "anzahl",
  fehler: "anzahl",
  ersterAufschlag: "prozent",
  aufschlagpunkte: "prozent",
};
/**
 * Turns around both the best value and the meaning of a rising trend.
 */
export const META_WENIGER_IST_BESSER: Record<MetaMetric, boolean> = {
  winner: false,
  fehler: true,
  ersterAufschlag: false,
  aufschlagpunkte: false,
};
const META_MIN_PARTIEN = 2;
/**
 * Four values give at least two on each side of the comparison in trendOf.
 */
const META_MIN_TREND = 4;
/** A smaller difference is chance. */
const META_TREND_SCHWELLE: Record<MetaUnit, number> = { anzahl: 1, prozent: 3 };

// --- The matches ---

export interface MetaMatch {
  id: string;
  datum: string;
  welt: AppWorld;
  gegner: string | null;
  punkteGespielt: number;
  winner: number;
  fehler: number;
  /**
   * Counts are kept instead of percentages, so that metaWert can tell no serves at all from a
   * share of zero.
   */
  ersterAufschlagIn: number;
  ersterAufschlagGesamt: number;
  aufschlagPunkteGewonnen: number;
  aufschlagPunkteGesamt: number;
}

/** The federation whose rating a match was recorded for; null for a fun match. */
export function metaWeltVon({ match_kind, rating_system }: MatchRow): AppWorld | null {
  // The kind is tested before the rating system, so a fun match has no federation whatever system
  // its row carries.
  if (match_kind !== "itn") return null;
  return rating_system === "glta" ? "glta" : "itn";
}

/** The newest matches that can say something. */
export const metaKandidaten = (matches: readonly MatchRow[]): MatchRow[] =>
  matches
    .filter((match) => isFinished(match) && match.tracker_side && metaWeltVon(match))
    .sort((a, b) => compareText(gespieltAm(b), gespieltAm(a)))
    .slice(0, META_MAX_PARTIEN);

/** Null for a match of which only the result was entered. */
export function metaMatch(row: MatchRow, evaluation: MatchEvaluation | undefined): MetaMatch | null {
  const { tracker_side: own } = row;
  const welt = metaWeltVon(row);
  // Rechecks what metaKandidaten filters by, as a row can be passed in directly; it also narrows
  // the types for the code below.
  if (!own || !welt || !evaluation) return null;
  const stats = evaluation.stats.perPlayer[sideToPlayer(own)];
  if (stats.pointsPlayed === 0) return null;
  // Blank names are dropped later, and a double's two opponents are joined with a slash. If no
  // name remains, gegner becomes null, not an empty string.
  const opponents = row.players
    .filter(({ side }) => side !== own)
    .map(({ display_name }) => display_name.trim());
  return {
    id: row.id,
    datum: playedDay(row),
    welt,
    gegner: opponents.filter(Boolean).join(" / ") || null,
    punkteGespielt: stats.pointsPlayed,
    winner: totalWinners(stats),
    fehler: totalUnforced(stats),
    ersterAufschlagIn: stats.firstServeIn,
    ersterAufschlagGesamt: stats.firstServeTotal,
    aufschlagPunkteGewonnen: stats.servicePointsWon,
    aufschlagPunkteGesamt: stats.servicePointsTotal,
  };
}

// --- The filter ---

export type MetaAvailability = Record<MetaFilter, boolean>;

export function metaFilterVerfuegbar(matches: readonly MetaMatch[]): MetaAvailability {
  const [itn, glta] = (["itn", "glta"] as const).map((world) => matches.some(({ welt }) => welt === world));
  // "beide" needs matches from both federations; with one alone it would show the same as that
  // federation's own filter.
  return { itn: !!itn, glta: !!glta, beide: !!itn && !!glta };
}

/** The user's choice as long as it has matches, else the widest one that has. */
export function geltenderMetaFilter(chosen: MetaFilter | null, available: MetaAvailability): MetaFilter {
  if (chosen && available[chosen]) return chosen;
  // With no matches at all the user's choice is kept, and "beide" stands in when there is none.
  return (["beide", "itn", "glta"] as const).find((filter) => available[filter]) ?? chosen ?? "beide";
}

/** The matches of a filter, oldest first. */
export const metaAuswahl = (matches: readonly MetaMatch[], filter: MetaFilter): MetaMatch[] =>
  matches
    .filter(({ welt }) => filter === "beide" || welt === filter)
    .sort((a, b) => compareText(a.datum, b.datum) || compareText(a.id, b.id));

// --- The series ---

export interface MetaPoint {
  /** The match's id. */
  id: string;
  datum: string;
  /**
   * Null marks a gap: the match keeps its place in the series but does not enter the figures.
   */
  wert: number | null;
  gegner: string | null;
}

export type MetaTrend = "besser" | "gleich" | "schlechter";

export interface MetaSeries {
  kennzahl: MetaMetric;
  einheit: MetaUnit;
  punkte: MetaPoint[];
  /** How many matches have a value. */
  belegt: number;
  /**
   * The newest value there is, which may belong to an earlier match than the last point: 50
   * followed by a gap gives 50.
   */
  letzter: number | null;
  schnitt: number | null;
  bester: number | null;
  trend: MetaTrend | null;
  zeigeLinie: boolean;
}

/**
 * Whole percent, so 2 of 3 becomes 67. Null for an empty total avoids dividing by zero.
 */
const share = (part: number, all: number) => (all > 0 ? Math.round((part / all) * 100) : null);

export function metaWert(match: MetaMatch, metric: MetaMetric): number | null {
  if (metric === "winner" || metric === "fehler") return match[metric];
  return metric === "ersterAufschlag"
    ? share(match.ersterAufschlagIn, match.ersterAufschlagGesamt)
    : share(match.aufschlagPunkteGewonnen, match.aufschlagPunkteGesamt);
}

/**
 * Gives NaN for an empty list, so callers check the length first.
 */
const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

/** The second half of the matches against the first. */
function trendOf(values: readonly number[], metric: MetaMetric): MetaTrend | null {
  if (values.length < META_MIN_TREND) return null;
  // With an odd number the middle value goes to the later half: five values are compared as two
  // against three.
  const half = Math.floor(values.length / 2);
  const rise = mean(values.slice(half)) - mean(values.slice(0, half));
  // A difference equal to the threshold already counts as a trend.
  if (Math.abs(rise) < META_TREND_SCHWELLE[META_EINHEIT[metric]]) return "gleich";
  // Errors rising from 10 to 12 give true === true and thus "schlechter"; the same rise in winners
  // gives true === false and thus "besser".
  return rise > 0 === META_WENIGER_IST_BESSER[metric] ? "schlechter" : "besser";
}

/**
 * Expects the matches oldest first, as metaAuswahl returns them; it does not sort them itself.
 */
export function metaReihe(matches: readonly MetaMatch[], kennzahl: MetaMetric): MetaSeries {
  const einheit = META_EINHEIT[kennzahl];
  const punkte = matches.map((match) => ({
    id: match.id,
    datum: match.datum,
    wert: metaWert(match, kennzahl),
    gegner: match.gegner,
  }));
  // An empty array vanishes in flatMap, which removes the gaps. A value of 0 stays, because ??
  // replaces null and not zero.
  const values = punkte.flatMap(({ wert }) => wert ?? []);
  // Counts average to a tenth, percentages to a whole number: 10.25 becomes 102.5, then 103, then
  // 10.3.
  const steps = einheit === "anzahl" ? 10 : 1;
  const best = META_WENIGER_IST_BESSER[kennzahl] ? Math.min : Math.max;
  // The length checks matter: without values the mean would be NaN and Math.min or Math.max would
  // return an infinity.
  return {
    kennzahl,
    einheit,
    punkte,
    belegt: values.length,
    letzter: values.at(-1) ?? null,
    schnitt: values.length ? Math.round(mean(values) * steps) / steps : null,
    bester: values.length ? best(...values) : null,
    trend: trendOf(values, kennzahl),
    zeigeLinie: values.length >= META_MIN_PARTIEN,
  };
}

export function metaReihen(matches: readonly MetaMatch[], filter: MetaFilter): MetaSeries[] {
  // Selected once, so all series cover the same matches in the same order.
  const selected = metaAuswahl(matches, filter);
  return META_KENNZAHLEN.map((metric) => metaReihe(selected, metric));
}
