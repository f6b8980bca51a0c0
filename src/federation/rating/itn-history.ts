/*
 * Turns the federation's match rows into the ITN history of a player and forecasts the next match.
 * Rows are filtered to those that count, grouped by day, and ordered within a day by searching for
 * a sequence in which each start equals the previous end. From these chains come the curve, the
 * search for a recent frozen day and, by way of the curve without its provisional points, the
 * series. The outlook is independent of the rows and works from the current values of both sides.
 * Nothing is kept between calls.
 */
import { compareText } from "@/common/compare-text";
import { tagPlus } from "@/common/days";
import { groupBy } from "@/common/group-by";
import {
  applyItnChange,
  erwarteterStand,
  ITN_TOLERANCE,
  type ItnHolder,
  itnChanges,
  itnWeight,
  round3,
  wirksameAenderung,
} from "./itn";

/** One match of a player as the federation rated it. */
export interface ItnHistoryRow {
  match_key?: string | null;
  played_on?: string | null;
  itn_before?: number | null;
  itn_after?: number | null;
  itn_delta?: number | null;
  result?: string | null;
  discarded?: boolean | null;
  tournament?: string | null;
}

export interface ItnDayChain<Row = ItnHistoryRow> {
  tag: string;
  /**
   * The start value of the first row in the chosen order, not of the first row received.
   */
  basis: number;
  /**
   * `stand` is reckoned by adding the changes one after another, so on a frozen day it differs
   * from the row's own `itn_after`.
   */
  schritte: { zeile: Row; stand: number }[];
  delta: number;
  ende: number;
  /** The federation rated every match of the day from the same value, so its after-values are provisional. */
  eingefroren: boolean;
}

export interface ItnCurvePoint {
  match_key?: string | null;
  played_on: string;
  itn: number;
  delta: number | null;
  tournament: string | null;
  /**
   * Marks a point summed up from a frozen day instead of read from a match.
   */
  vorlaeufig: boolean;
}

export interface FrozenItnDay {
  tag: string;
  /**
   * Counts matches with an effective change, so it can be smaller than the number of rows on that
   * day.
   */
  matches: number;
  basis: number;
  delta: number;
  ende: number;
}

export interface ItnSeriesPoint {
  /** The match that led to this value. */
  match_key?: string | null;
  date: string;
  itn: number;
  delta: number | null;
  tournament: string | null;
}

export interface ItnSeries {
  /**
   * Oldest first; the first and last entries are the basis of the differences below.
   */
  punkte: ItnSeriesPoint[];
  /**
   * The lowest value, since lower is better; on a tie the earlier point stays.
   */
  best: ItnSeriesPoint | null;
  aktuell: number | null;
  delta: number | null;
  /**
   * Also includes the change of the first point itself, which `delta` leaves out.
   */
  seitStart: number | null;
}

type ChainRow = Pick<ItnHistoryRow, "itn_before" | "itn_delta">;

/** Trying every order grows with the factorial: 6 rows are 720 orders at most. */
const SEARCH_MAX = 6;
/**
 * Both ends count, so the window spans eight calendar days.
 */
const LOOKBACK_DAYS = 7;

/**
 * Values rounded to three decimals lie at least 0.001 apart when they differ, so the tolerance
 * absorbs floating-point noise without merging neighbours.
 */
const gleich = (a: number, b: number) => Math.abs(a - b) < ITN_TOLERANCE;
/**
 * A missing change counts as zero and leaves the running value where it was.
 */
const deltaOf = (row: ChainRow) => row.itn_delta ?? 0;
/**
 * Cuts a timestamp down to its day, so that days can be grouped and compared as text.
 */
const dayOf = (row: ItnHistoryRow) => row.played_on?.slice(0, 10) ?? "";

/** A correction by the federation, not a match. */
export function istVerwaltungszeile(row: Pick<ItnHistoryRow, "result" | "itn_before">): boolean {
  return !row.result?.trim() && row.itn_before == null;
}

/**
 * Every row that passes has a start value; the non-null assertions on `itn_before` further down
 * rely on this filter having run.
 */
export function zaehltFuerKette(row: Pick<ItnHistoryRow, "discarded" | "itn_before">): boolean {
  return !row.discarded && row.itn_before != null;
}

export function istWirksam(row: Pick<ItnHistoryRow, "itn_delta">): boolean {
  return Math.abs(deltaOf(row)) >= ITN_TOLERANCE;
}

/**
 * `geprueft` separates "no order fits" from "too many rows to try", which both leave `verkettet`
 * false.
 */
interface DayOrder<Row> {
  rows: Row[];
  verkettet: boolean;
  geprueft: boolean;
}

/**
 * Prefers a complete chain. Failing that, it moves a plausible first row to the front and keeps
 * the others as they arrived.
 */
function verketteTag<Row extends ChainRow>(rows: Row[]): DayOrder<Row> {
  if (rows.length < 2) return { rows, verkettet: true, geprueft: true };
  const geprueft = rows.length <= SEARCH_MAX;
  const chain = geprueft ? suche(rows, null) : null;
  if (chain) return { rows: chain, verkettet: true, geprueft };
  const head = kopfZeile(rows);
  return { rows: [head, ...rows.filter((row) => row !== head)], verkettet: false, geprueft };
}

/** The first order in which each row starts where the one before ended; `stand` null takes any start. */
function suche<Row extends ChainRow>(rows: Row[], stand: number | null): Row[] | null {
  if (rows.length === 0) return [];
  for (const row of rows) {
    if (row.itn_before == null || (stand !== null && !gleich(row.itn_before, stand))) continue;
    // Rows are told apart by identity, so two matches with equal values remain two rows.
    const others = rows.filter((other) => other !== row);
    // Goes on from the reckoned value, as `tagesKette` later does. When the rest cannot be
    // completed, the loop tries the next candidate for this place.
    const rest = suche(others, applyItnChange(stand ?? row.itn_before, deltaOf(row)));
    if (rest) return [row, ...rest];
  }
  return null;
}

/**
 * Finds a row that no other row leads to. With starts and changes 4.9/−0.02, 5/−0.1 and 5/−0.03,
 * the first is where the second ends, so the second becomes the head. If every start is reached by
 * another row, the first row received is taken; the list must not be empty.
 */
function kopfZeile<Row extends ChainRow>(rows: Row[]): Row {
  const startsWhereAnotherEnds = (row: Row) =>
    rows.some(
      (other) =>
        other !== row &&
        row.itn_before != null &&
        other.itn_before != null &&
        gleich(row.itn_before, applyItnChange(other.itn_before, deltaOf(other))),
    );
  return rows.find((row) => row.itn_before != null && !startsWhereAnotherEnds(row)) ?? rows[0]!;
}

/** The rows of one day, first played first, as far as their ITN values tell. */
export function ordneTag<Row extends ChainRow>(rows: Row[]): Row[] {
  return verketteTag(rows).rows;
}

/**
 * A freeze needs a finished search without a chain, plus two effective rows with the same start.
 * Rows without effect are left out because an unchanged value naturally repeats.
 */
function eingefrorenAus(rows: ItnHistoryRow[], order: DayOrder<ItnHistoryRow>): boolean {
  if (!order.geprueft || order.verkettet) return false;
  const starts = rows.filter(istWirksam).map((row) => row.itn_before!);
  return starts.some((start, i) => starts.slice(i + 1).some((other) => gleich(start, other)));
}

/**
 * Expects rows of a single day, since the day is read from the first row alone. Returns null when
 * none of them counts.
 */
export function tagesKette<Row extends ItnHistoryRow>(rows: Row[]): ItnDayChain<Row> | null {
  const counted = rows.filter(zaehltFuerKette);
  const order = verketteTag(counted);
  const first = order.rows[0];
  if (!first) return null;
  const basis = first.itn_before!;
  let stand = basis;
  const schritte = order.rows.map((zeile) => {
    // Changes add up even if the rows share a start: 5 − 0.07 − 0.05 passes 4.93 and ends at 4.88.
    stand = applyItnChange(stand, deltaOf(zeile));
    return { zeile, stand };
  });
  return {
    tag: dayOf(first),
    basis,
    schritte,
    delta: round3(stand - basis),
    ende: stand,
    eingefroren: eingefrorenAus(counted, order),
  };
}

/** The counted rows by day, oldest day first. */
function nachTagen(rows: ItnHistoryRow[]): [tag: string, rows: ItnHistoryRow[]][] {
  const counted = rows.filter((row) => dayOf(row) && zaehltFuerKette(row));
  // ISO days sort by date when compared as text.
  return [...groupBy(counted, dayOf)].sort(([a], [b]) => compareText(a, b));
}

export function itnKurve(rows: ItnHistoryRow[]): ItnCurvePoint[] {
  const points: ItnCurvePoint[] = [];
  // A loop, because a long career has thousands of days.
  for (const [tag, day] of nachTagen(rows)) {
    // A single match needs no chain.
    const chain = day.length > 1 ? tagesKette(day) : null;
    if (chain?.eingefroren) {
      const tournament = day[0]?.tournament ?? null;
      // Carries no `match_key`, because the value belongs to the whole day and not to one match.
      points.push({ played_on: tag, itn: chain.ende, delta: chain.delta, tournament, vorlaeufig: true });
      continue;
    }
    // The chain supplies just the order here; the value shown is the published `itn_after`, and
    // rows without one give no point.
    for (const row of chain?.schritte.map(({ zeile }) => zeile) ?? day) {
      const { match_key, itn_after: itn, itn_delta: delta = null, tournament = null } = row;
      if (itn != null) points.push({ match_key, played_on: tag, itn, delta, tournament, vorlaeufig: false });
    }
  }
  return points;
}

export function amtlichePunkte(points: ItnCurvePoint[]): ItnCurvePoint[] {
  return points.filter((point) => !point.vorlaeufig);
}

/** The newest frozen day within the week up to `tag`. */
export function eingefrorenerTag(rows: ItnHistoryRow[], tag: string): FrozenItnDay | null {
  const from = tagPlus(tag, -LOOKBACK_DAYS);
  if (from === null) return null;
  const days = nachTagen(rows).filter(([day]) => day >= from && day <= tag);
  // Newest first, so the first frozen day met is the answer. The filter made a new array, so
  // reversing in place affects nobody else.
  for (const [, day] of days.reverse()) {
    const chain = tagesKette(day);
    if (!chain?.eingefroren) continue;
    // From here `tag` is the day found, no longer the argument.
    const { tag, basis, delta, ende } = chain;
    return { tag, matches: day.filter(istWirksam).length, basis, delta, ende };
  }
  return null;
}

/**
 * `ab` is inclusive and cuts before the curve is built, so `delta` and `seitStart` refer to the
 * first point that remains.
 */
export function itnVerlauf(rows: readonly ItnHistoryRow[], ab?: string | null): ItnSeries {
  // Each day is a chain of its own, so the days before need no reckoning.
  const punkte = amtlichePunkte(itnKurve(rows.filter((row) => !ab || dayOf(row) >= ab))).map(
    ({ match_key, played_on, itn, delta, tournament }) => ({
      match_key,
      date: played_on,
      itn,
      delta,
      tournament,
    }),
  );
  const first = punkte[0];
  const last = punkte.at(-1);
  // Also protects the `reduce` below, which throws on an empty array without a start value.
  if (!first || !last) return { punkte, best: null, aktuell: null, delta: null, seitStart: null };
  return {
    punkte,
    best: punkte.reduce((best, point) => (point.itn < best.itn ? point : best)),
    aktuell: last.itn,
    delta: round3(last.itn - first.itn),
    seitStart: round3(last.itn - (first.itn - (first.delta ?? 0))),
  };
}

export interface OutlookPlayer {
  itn: number | null | undefined;
  /** Whether the ITN counts as secure; it does unless told otherwise. */
  sicher?: boolean | null;
}

export interface ItnOutlookEntry {
  seite: "oben" | "unten";
  index: number;
  /**
   * The change after the limits of the scale, so `itn` plus `delta` gives `neu`.
   */
  delta: number;
  neu: number;
}

export interface ItnOutlook {
  obenGewinnt: ItnOutlookEntry[];
  untenGewinnt: ItnOutlookEntry[];
}

export const PROGNOSE_GEWICHT = itnWeight({ best_of: 3, games_per_set: 6, tiebreak_at: 6 });

/**
 * All or nothing: one player without a finite ITN makes the whole side null, as a mean over the
 * remaining partner would mislead.
 */
function rated(players: readonly OutlookPlayer[]): ItnHolder[] | null {
  const known = players.flatMap(({ itn, sicher }) =>
    Number.isFinite(itn) ? { itn: itn as number, secure: sicher ?? true } : [],
  );
  return known.length === players.length ? known : null;
}

/** Each player's ITN after a planned or running match, for either winner. */
export function itnAusblick(
  oben: readonly OutlookPlayer[],
  unten: readonly OutlookPlayer[],
  gewicht?: number | null,
): ItnOutlook | null {
  // The calculation knows one against one and two against two.
  if (oben.length !== unten.length || oben.length < 1 || oben.length > 2) return null;
  const top = rated(oben);
  const bottom = rated(unten);
  if (!top || !bottom) return null;
  const weight = Number.isFinite(gewicht) && gewicht! > 0 ? gewicht! : PROGNOSE_GEWICHT;
  const won = itnChanges(top, bottom, weight);
  // Swaps the sides, so the top players now take the loser's change. With 5 above and 6 below, the
  // top player moves by −0.003 on a win and by +0.232 on a defeat.
  const lost = itnChanges(bottom, top, weight);
  return {
    obenGewinnt: [...entries("oben", top, won.winnerChange), ...entries("unten", bottom, won.loserChange)],
    untenGewinnt: [...entries("oben", top, lost.loserChange), ...entries("unten", bottom, lost.winnerChange)],
  };
}

/**
 * Applies one shared change to each own ITN. From 9.98, a change of 0.07 stops at 10 and is
 * reported as 0.02.
 */
function entries(seite: "oben" | "unten", players: ItnHolder[], change: number): ItnOutlookEntry[] {
  return players.map(({ itn }, index) => ({
    seite,
    index,
    delta: wirksameAenderung(itn, change),
    neu: erwarteterStand(itn, change),
  }));
}

export type MatchState = "geplant" | "laufend" | "beendet" | "ueberholt" | "wo" | "retired";

export function zustandPill(zustand: MatchState) {
  return {
    schluessel: `va.gemeinsam.partie.zustand.${zustand}` as const,
    tone: zustand === "laufend" ? ("positive" as const) : ("neutral" as const),
  };
}

export function ausblickSichtbar(zustand: MatchState): boolean {
  return zustand === "geplant" || zustand === "laufend";
}

/**
 * One non-empty set is enough; a missing list counts as no sets.
 */
export function saetzeSichtbar(zustand: MatchState, saetze: readonly string[] | null | undefined): boolean {
  return zustand !== "geplant" && !!saetze?.some((satz) => satz !== "");
}
