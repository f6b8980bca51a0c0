/*
 * Sets a season beside the one before it, for the radar, the leading rise and fall, and a table of
 * counted numbers. The input is a pair of finished reports, and nothing here computes a score or a
 * grade anew. The state tells whether the grades can be compared at all, and the radar follows the
 * same idea by ignoring an earlier season without a grade. The table goes back to the rows for the
 * best win, because a report doesn't carry it.
 */
import { clamp } from "@/common/numbers";
import { fmtItn, withSign } from "@/federation/rating/itn";
import type { TextKey } from "@/i18n/translate";
import { ACHSEN, darfNebeneinander, FORT_SKALA } from "./axes";
import { momenteVon } from "./moments";
import { istPaar, letzteSaisonVor, saisonPartien } from "./rows";
import { FORT_RAUSCHEN } from "./sentences";
import type {
  AxisDiff,
  ComparisonLead,
  ComparisonState,
  HardNumberKey,
  HardNumberRow,
  RatedWin,
  RatingSpan,
  SeasonAxes,
  SeasonComparison,
  SeasonRadar,
  SeasonReport,
  SeasonRow,
} from "./types";

// --- Radar ---

/** A score of 0 still shows. */
export const RADAR_SOCKEL = 8;
/**
 * Together with the base this makes a score of 100 reach exactly 100: 8 + 0.92 × 100.
 */
export const RADAR_SPANNE = 0.92;

export const speiche = (score: number): number => RADAR_SOCKEL + RADAR_SPANNE * clamp(score, 0, 100);

export function radarSpeichen(achsen: SeasonAxes, vorjahr: SeasonReport | null): SeasonRadar {
  // The axes of a season without a grade are not drawn for comparison.
  const before = vorjahr?.note ? vorjahr.achsen : null;
  const speichen = ACHSEN.flatMap((key) => {
    const axis = achsen[key];
    if (!axis) return [];
    const old = before?.[key]?.score ?? null;
    // A spoke without an earlier score repeats the current one, so that the second outline has no
    // hole. The null in vorjahr still tells the two cases apart.
    return { key, score: axis.score, vorjahr: old, a: speiche(axis.score), b: speiche(old ?? axis.score) };
  });
  // The length is checked because every is true for an empty list.
  return { speichen, mitVorjahr: speichen.length > 0 && speichen.every((spoke) => spoke.vorjahr !== null) };
}

// --- Axes against the year before ---

/** A smaller difference is not worth leading with. */
export const DIFF_SCHWELLE = 8;

/** The greatest difference first, each between the scores as they are shown. */
export function achsenDiff(jetzt: SeasonAxes, vorjahr: SeasonAxes): AxisDiff[] {
  const diffs = ACHSEN.flatMap((key) => {
    const [now, before] = [jetzt[key]?.score, vorjahr[key]?.score];
    // Compared with undefined, since a score of 0 is a real value and must stay.
    if (now === undefined || before === undefined) return [];
    // Both scores are passed on unrounded, as the wording of the progress works with their exact
    // distance from 50.
    return { key, jetzt: now, vorjahr: before, diff: Math.round(now) - Math.round(before) };
  });
  // Equal differences keep the order of the axes.
  return diffs.sort((a, b) => Math.abs(b.diff) - Math.abs(a.diff));
}

/** The greatest rise, and the greatest fall that may be named beside it. */
export function vorjahrFuehrung(diffs: readonly AxisDiff[]): ComparisonLead {
  // The filter keeps the order, so the first hit below is the greatest one. This relies on the
  // list coming from achsenDiff.
  const clear = diffs.filter(({ diff }) => Math.abs(diff) >= DIFF_SCHWELLE);
  const hoch = clear.find(({ diff }) => diff > 0) ?? null;
  // The rise is settled first and the fall has to suit it: one that may not stand beside it gives
  // way to the next greatest, or to none.
  const tief = clear.find(({ key, diff }) => diff < 0 && (!hoch || darfNebeneinander(hoch.key, key))) ?? null;
  return { hoch, tief };
}

export const diffText = (diff: number): string => withSign(diff, 0);

export function vorjahrAchsenKey({ key, jetzt, vorjahr, diff }: AxisDiff): TextKey {
  // The constant is declared further down, which works because it is read when the function is
  // called, after the module has loaded.
  if (key === "fortschritt") return ratingKey(jetzt - UNCHANGED, vorjahr - UNCHANGED);
  return `saison.vorjahrAchse_${key}_${diff >= 0 ? "plus" : "minus"}`;
}

/** The progress score of a rating that stayed as it was. */
const UNCHANGED = 50;

/** A rating that got worse was not improved less, however it went the year before. */
function ratingKey(now: number, before: number): TextKey {
  // The noise is given in ITN, and the factor turns it into points of score, 50 for one ITN.
  if (Math.abs(now) < FORT_RAUSCHEN * FORT_SKALA) return "saison.vorjahrWertung_gleich";
  const change = now > 0 ? "besser" : "schlechter";
  // A product of zero or less means that the year before stood still or went the other way, so
  // there is no degree to compare. For 60 after 55 it is 10 × 5, and the change is called the
  // greater one.
  if (now * before <= 0) return `saison.vorjahrWertung_${change}`;
  return `saison.vorjahrWertung_${change}_${Math.abs(now) > Math.abs(before) ? "mehr" : "weniger"}`;
}

/** Whether both seasons can be compared, or why they cannot. */
export function vergleichszustand(
  { jetzt, vorjahr }: SeasonComparison,
  rows: readonly SeasonRow[],
): ComparisonState {
  // An older season anywhere in the rows makes this a gap rather than a first season, so the rows
  // must cover all years.
  if (!vorjahr) return letzteSaisonVor(rows, jetzt.jahr) === null ? "ersteSaison" : "luecke";
  // The year before is looked at first. When both lack a grade, its reason is the one that is
  // told.
  if (vorjahr.note) return jetzt.note ? "ja" : "ohneEigeneNote";
  if (vorjahr.ohneNote === "vor_2019") return "vorjahrVor2019";
  return vorjahr.ohneNote === "zu_wenige_achsen" ? "vorjahrOhneAchsen" : "vorjahrZuDuenn";
}

// --- Counted numbers ---

const HARD_NUMBERS: readonly HardNumberKey[] = [
  "partien",
  "bilanz",
  "wertungAnfang",
  "wertungEnde",
  "besterSieg",
  "bewerbe",
];

type Numbers = Record<HardNumberKey, string | null>;

/** Both seasons in numbers that nobody has to reckon. */
export function harteZahlen(
  rows: readonly SeasonRow[],
  { jetzt, vorjahr }: SeasonComparison,
  spannen?: { jetzt: RatingSpan | null; vorjahr: RatingSpan | null },
): HardNumberRow[] {
  const now = numbersOf(rows, jetzt, spannen?.jetzt);
  // Numbers of last year alone are not shown.
  if (!now) return [];
  const before = vorjahr && numbersOf(rows, vorjahr, spannen?.vorjahr);
  // A row stays when at least one year has a value, with null for the other.
  return HARD_NUMBERS.map((key) => ({ key, jetzt: now[key], vorjahr: before?.[key] ?? null })).filter(
    (row) => row.jetzt !== null || row.vorjahr !== null,
  );
}

function numbersOf(
  rows: readonly SeasonRow[],
  { jahr, bis, disziplin, partien, siege, niederlagen, chronik, achsen }: SeasonReport,
  span: RatingSpan | null | undefined,
): Numbers | null {
  if (partien === 0) return null;
  // The rows are cut to the report's own year, end and discipline, to match the chronicle that
  // goes with them.
  const { besterSieg } = momenteVon(saisonPartien(rows, jahr, bis, disziplin), chronik);
  // The loose comparison catches undefined as well, for callers that pass no spans.
  const rating = (itn: number | null | undefined) => (itn == null ? null : fmtItn(itn));
  // Matches and tournaments are the real counts behind the commitment axis, not its scores. The
  // tournaments include those without a counted match.
  return {
    partien: String(achsen.einsatz.zaehler.partien),
    bilanz: `${siege}–${niederlagen}`,
    wertungAnfang: rating(span?.anfang),
    wertungEnde: rating(span?.ende),
    besterSieg: besterSieg && winText(besterSieg),
    bewerbe: String(achsen.einsatz.zaehler.bewerbe),
  };
}

function winText({ partie }: RatedWin): string {
  // The best win is a rated one, so the opponent's ITN is there.
  const itn = `ITN ${fmtItn(partie.gegnerItn!)}`;
  const [first, ...others] = partie.gegner;
  // In a pair the rating goes to the first name, in brackets, so that it isn't read as the rating
  // of both.
  return istPaar(partie) ? [`${first} (${itn})`, ...others].join(" / ") : `${first} · ${itn}`;
}
