import { compareText } from "@/common/compare-text";
import { keepLast } from "@/common/keep-last";
import type { Disziplin, Verfuegbarkeit } from "@/federation/discipline";
import { personName } from "@/federation/person-name";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { ergebnisSaetze } from "@/matches/history/set-text";
import { setFigures } from "@/matches/tour-stats/tour-match";
import type { SeasonRow } from "./types";

export const SAISON_DISZIPLIN_STANDARD: Disziplin = "einzel";

export function ausOetvZeile(row: OetvMatchRow): SeasonRow {
  const { itn_before, itn_delta } = row;
  const reckoned = itn_before != null && itn_delta != null ? itn_before + itn_delta : null;
  return {
    datum: row.played_on ?? "",
    bewerb: row.tournament?.trim() || null,
    turnier: row.tournament_key,
    gegner: [row.opponent_name, row.opponent_double_partner].flatMap((name) => personName(name) ?? []),
    ergebnis: row.result,
    gewonnen: row.has_won,
    einzel: row.single,
    itnVor: itn_before,
    itnNach: row.itn_after ?? reckoned,
    gegnerItn: row.opponent_itn,
    gestrichen: row.discarded,
  };
}

/** All of a player's matches as the review reads them: the same ones for one season as for the next. */
export const ausOetvZeilen = keepLast((rows: readonly OetvMatchRow[]) => rows.map(ausOetvZeile));

/** A correction of the federation's, not a match. */
export const istVerwaltungszeile = ({ gegner, ergebnis }: SeasonRow): boolean =>
  gegner.length === 0 && !ergebnis?.trim();

/** Whether a match is part of the record: it was played, and the federation has not left it out. */
export const zaehltInBilanz = ({ ergebnis, gestrichen }: SeasonRow): boolean =>
  !istKampflos(ergebnis) && gestrichen !== true;

export const isCountedWin = (row: SeasonRow) => row.gewonnen === true && zaehltInBilanz(row);
const isCountedLoss = (row: SeasonRow) => row.gewonnen === false && zaehltInBilanz(row);

export const isCounted = (row: SeasonRow) => isCountedWin(row) || isCountedLoss(row);

export const countedRecord = (rows: readonly SeasonRow[]) => ({
  siege: rows.filter(isCountedWin).length,
  niederlagen: rows.filter(isCountedLoss).length,
});

export const istPaar = ({ gegner }: SeasonRow): boolean => gegner.length > 1;

/** The ITN of both sides is known. */
export const hasRatings = <Row extends SeasonRow>(
  row: Row,
): row is Row & { itnVor: number; gegnerItn: number } => row.itnVor !== null && row.gegnerItn !== null;

export const setsOf = ({ ergebnis }: SeasonRow) => setFigures(ergebnisSaetze(ergebnis).saetze);

// --- Seasons ---

const yearOf = (day: string) => Number(day.slice(0, 4));

export const saisonJahr = ({ datum }: SeasonRow): number => yearOf(datum);

/** All years with matches, newest first. */
export function saisonJahre(rows: readonly SeasonRow[]): number[] {
  const years = new Set(rows.filter((row) => !istVerwaltungszeile(row)).map(saisonJahr));
  return [...years].filter((year) => year > 0).sort((a, b) => b - a);
}

/** The years to choose from, newest first; the running one always among them. */
export const jahresliste = (rows: readonly SeasonRow[], heute: string): number[] =>
  [...new Set([yearOf(heute), ...saisonJahre(rows)])].sort((a, b) => b - a);

/** The season to begin with: the running one, or the last that was played. */
export function startJahr(rows: readonly SeasonRow[], heute: string): number {
  const years = saisonJahre(rows);
  const running = yearOf(heute);
  return years.includes(running) ? running : (years[0] ?? running);
}

export const letzteSaisonVor = (rows: readonly SeasonRow[], jahr: number): number | null =>
  saisonJahre(rows).find((year) => year < jahr) ?? null;

/** The matches of one season, oldest first. */
export function saisonPartien(
  rows: readonly SeasonRow[],
  jahr: number,
  bis: string | null,
  disziplin: Disziplin = SAISON_DISZIPLIN_STANDARD,
): SeasonRow[] {
  const belongs = (row: SeasonRow) =>
    row.datum.startsWith(String(jahr)) &&
    !istVerwaltungszeile(row) &&
    (row.einzel === false) === (disziplin === "doppel") &&
    (bis === null || row.datum <= bis);
  return rows.filter(belongs).sort((a, b) => compareText(a.datum, b.datum));
}

export const disziplinenImJahr = (
  rows: readonly SeasonRow[],
  jahr: number,
  bis: string | null,
): Verfuegbarkeit => ({
  einzel: saisonPartien(rows, jahr, bis, "einzel").length > 0,
  doppel: saisonPartien(rows, jahr, bis, "doppel").length > 0,
});
