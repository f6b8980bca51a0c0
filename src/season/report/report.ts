import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { sum } from "@/common/numbers";
import type { Disziplin } from "@/federation/discipline";
import { istKampflos } from "@/federation/rating/itn";
import { achsenVon, rowExpectation } from "./axes";
import { noteAus, rund1, skalenfenster } from "./grade";
import {
  countedRecord,
  isCounted,
  istVerwaltungszeile,
  SAISON_DISZIPLIN_STANDARD,
  saisonJahr,
  saisonPartien,
} from "./rows";
import type {
  NoGradeReason,
  SeasonComparison,
  SeasonGrade,
  SeasonMonth,
  SeasonReport,
  SeasonRow,
  WinStreak,
} from "./types";

/** Before it the ratings fit no win chance. */
export const SAISON_MIN_JAHR = 2019;
export const MIN_PARTIEN = 10;
export const MIN_PARTIEN_MONAT = 3;

/** The months with matches that count, January first. */
export function chronikVon(rows: readonly SeasonRow[]): SeasonMonth[] {
  return [...groupBy(rows.filter(isCounted), ({ datum }) => Number(datum.slice(5, 7)))]
    .filter(([monat]) => monat >= 1 && monat <= 12)
    .sort(([a], [b]) => a - b)
    .map(([monat, played]) => {
      const expected = played.flatMap((row) => rowExpectation(row) ?? []);
      return {
        monat,
        partien: played.length,
        ...countedRecord(played),
        gewertet: expected.length,
        erwartet: expected.length > 0 ? sum(expected) : null,
      };
    });
}

/**
 * The month with the most wins; of equal ones that with fewer matches, then the earlier one. A season of one month has
 * none, and neither has one that mostly lost.
 */
export function besterMonat(chronik: readonly SeasonMonth[]): SeasonMonth | null {
  if (chronik.length < 2) return null;
  const months = chronik.filter(({ partien, siege }) => partien >= MIN_PARTIEN_MONAT && 2 * siege > partien);
  return months.sort((a, b) => b.siege - a.siege || a.partien - b.partien || a.monat - b.monat)[0] ?? null;
}

const withDay = (streak: WinStreak | null, day: string, siege: number): WinStreak => ({
  laenge: (streak?.laenge ?? 0) + siege,
  von: streak?.von ?? day,
  bis: day,
  tage: (streak?.tage ?? 0) + 1,
});

/**
 * The most wins between two defeats. The order of the matches within a day is unknown, so a day with a defeat ends the
 * streak, whatever else was won on it.
 */
export function laengsteSiegserie(rows: readonly SeasonRow[]): WinStreak | null {
  let longest: WinStreak | null = null;
  let running: WinStreak | null = null;
  const days = [...groupBy(rows, ({ datum }) => datum)].sort(([a], [b]) => compareText(a, b));
  for (const [day, played] of days) {
    const { siege, niederlagen } = countedRecord(played);
    if (niederlagen > 0) running = null;
    if (niederlagen > 0 || siege === 0) continue;
    running = withDay(running, day, siege);
    if (running.laenge > (longest?.laenge ?? 0)) longest = running;
  }
  return longest;
}

function whyNoGrade(jahr: number, partien: number, grade: SeasonGrade | null): NoGradeReason | null {
  if (jahr < SAISON_MIN_JAHR) return "vor_2019";
  if (partien < MIN_PARTIEN) return "zu_wenige_partien";
  return grade ? null : "zu_wenige_achsen";
}

/** One season, up to the day `bis` or whole. */
export function saisonbericht(
  rows: readonly SeasonRow[],
  jahr: number,
  heute: string,
  bis: string | null,
  disziplin: Disziplin = SAISON_DISZIPLIN_STANDARD,
): SeasonReport {
  const played = saisonPartien(rows, jahr, bis, disziplin);
  const partien = played.length;
  const achsen = achsenVon(played);
  const grade = noteAus(achsen, partien);
  const ohneNote = whyNoGrade(jahr, partien, grade);
  return {
    jahr,
    disziplin,
    bis,
    laufend: jahr === Number(heute.slice(0, 4)),
    partien,
    ...countedRecord(played),
    kampflos: played.filter(({ ergebnis }) => istKampflos(ergebnis)).length,
    gestrichen: played.filter(({ gestrichen }) => gestrichen === true).length,
    achsen,
    note: ohneNote === null ? grade : null,
    ohneNote,
    auftakt: ohneNote === "zu_wenige_partien" ? { partien, noetig: MIN_PARTIEN } : null,
    fenster: skalenfenster(partien),
    chronik: chronikVon(played),
  };
}

/** A season beside the one before. While it is running, both are counted up to the same day. */
export function saisonvergleich(
  rows: readonly SeasonRow[],
  jahr: number,
  heute: string,
  disziplin: Disziplin = SAISON_DISZIPLIN_STANDARD,
): SeasonComparison {
  const jetzt = saisonbericht(rows, jahr, heute, null, disziplin);
  const before = jahr - 1;
  const stichtag = jetzt.laufend ? `${before}${heute.slice(4, 10)}` : null;
  const hasPlayed = rows.some((row) => saisonJahr(row) === before && !istVerwaltungszeile(row));
  const vorjahr = hasPlayed ? saisonbericht(rows, before, heute, stichtag, disziplin) : null;
  const grades = jetzt.note && vorjahr?.note ? { new: jetzt.note, old: vorjahr.note } : null;
  return {
    jetzt,
    vorjahr,
    stichtag,
    differenz: grades && rund1(grades.new.wert - grades.old.wert),
    stufen: grades && grades.new.index - grades.old.index,
  };
}
