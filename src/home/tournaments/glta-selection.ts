/*
 * Narrows a list of tournament rows by period, continent and search text, and cuts it by year and
 * month into sections for a calendar list. Today and the continent lookup come in as arguments,
 * and dates are compared as YYYY-MM-DD text, whose alphabetical order is also their order in time.
 * The watch list sorts its rows itself, but the calendar slice does not: its rows must arrive in
 * date order for the months to come out in order.
 */
import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { GltaTournamentRow } from "@/federation/types";
import type { MonthSection } from "./list-kit";

const NAMED = ["europe", "northamerica", "oceania", "asia"] as const;
export type ContinentBucket = (typeof NAMED)[number] | "other";

/** The continents on which the tour rarely plays share one choice. */
export const kontinentBucket = (kontinent: string | null | undefined): ContinentBucket =>
  NAMED.find((name) => name === kontinent) ?? "other";

export type GltaPeriod = "demnaechst" | "vergangen" | "alle";

export interface GltaSelection {
  zeit: GltaPeriod;
  kontinent: ContinentBucket | "alle";
  suche: string;
  /** YYYY-MM-DD */
  heute: string;
  kontinentVon: (land: string | null) => string | null;
}

/**
 * Without an end date a tournament counts as ending on the day it starts.
 */
const endOf = ({ date_from, date_to }: GltaTournamentRow): string | null => date_to || date_from;

/** The tournaments that pass every filter, in their order. */
export function gltaAuswahl(
  turniere: readonly GltaTournamentRow[],
  { zeit, kontinent, suche, heute, kontinentVon }: GltaSelection,
): GltaTournamentRow[] {
  const text = foldName(suche);
  const inPeriod = (row: GltaTournamentRow) => {
    const end = endOf(row);
    const isOver = end !== null && end < heute;
    // An undated row is not over, so it shows under "demnaechst" and not under "vergangen". With
    // heute "2025-05-10", an end of "2025-05-10" is still to come and one of "2025-05-09" is over.
    return zeit === "alle" || isOver === (zeit === "vergangen");
  };
  return turniere.filter(
    (row) =>
      (kontinent === "alle" || kontinentBucket(kontinentVon(row.country)) === kontinent) &&
      inPeriod(row) &&
      [row.title, row.city, row.country].some((part) => foldName(part).includes(text)),
  );
}

/** The watched tournaments: what comes next first, then what is over, the latest on top. */
export function gemerkteGltaTurniere(
  turniere: readonly GltaTournamentRow[],
  guids: readonly string[],
  heute: string,
): GltaTournamentRow[] {
  const watched = new Set(guids);
  // "9999" sorts after a date such as "2025-06-01", so undated tournaments stand last among the
  // coming ones.
  const start = (row: GltaTournamentRow) => row.date_from ?? "9999";
  const isOver = (row: GltaTournamentRow) => (endOf(row) ?? "9999") < heute;
  const mine = turniere.filter((row) => watched.has(row.guid));
  return [
    ...mine.filter((row) => !isOver(row)).sort((a, b) => compareText(start(a), start(b))),
    ...mine.filter(isOver).sort((a, b) => compareText(start(b), start(a))),
  ];
}

// --- Years and months ---

export const gltaStart = ({ date_from, date_to }: GltaTournamentRow): string | null =>
  date_from || date_to || null;

export interface GltaCalendarSlice {
  years: number[];
  months: number[];
  items: GltaTournamentRow[];
  groups: MonthSection<GltaTournamentRow>[];
}

export interface SliceChoice {
  year: number | null;
  month: number | null;
  descending: boolean;
}

/**
 * A missing date makes Number return NaN, which || turns into null. Undated rows therefore match
 * no chosen year and add none to the choices.
 */
const yearOf = (row: GltaTournamentRow) => Number(gltaStart(row)?.slice(0, 4)) || null;
const monthOf = (row: GltaTournamentRow) => Number(gltaStart(row)?.slice(5, 7)) || null;

/** The tournaments of a year and month, and the years and months that there are to choose from. */
export function gltaCalendarSlice(
  turniere: readonly GltaTournamentRow[],
  { year, month, descending }: SliceChoice,
): GltaCalendarSlice {
  const choices = (rows: readonly GltaTournamentRow[], of: typeof yearOf) =>
    [...new Set(rows.flatMap((row) => of(row) ?? []))].sort((a, b) => (descending ? b - a : a - b));
  const ofYear = turniere.filter((row) => year === null || yearOf(row) === year);
  const ofMonth = ofYear.filter((row) => month === null || monthOf(row) === month);
  // reverse works in place. It may do so here because filter has just made ofMonth; on turniere
  // itself it would reorder the caller's list.
  const items = descending ? ofMonth.reverse() : ofMonth;
  const groups = [...groupBy(items, (row) => gltaStart(row)?.slice(0, 7) ?? "none")];
  // The years come from the whole list and the months from the chosen year, so picking one month
  // leaves the others on offer.
  return {
    years: choices(turniere, yearOf),
    months: choices(ofYear, monthOf),
    items,
    groups: groups.map(([key, zeilen]) => ({ key, monat: key, zeilen })),
  };
}
