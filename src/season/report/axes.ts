import { clamp, mean, sum } from "@/common/numbers";
import { istKampflos, zaehltAlsSieg } from "@/federation/rating/itn";
import { sigmoid } from "@/federation/rating/win-chance";
import { hasRatings, isCounted, setsOf } from "./rows";
import type {
  AxisKey,
  Commitment,
  CommitmentAxis,
  SeasonAxes,
  SeasonAxis,
  SeasonRow,
  WinQualityAxis,
} from "./types";

/** In the order in which they are shown and named. */
export const ACHSEN: readonly AxisKey[] = ["siegqualitaet", "kaliber", "einsatz", "ausbeute", "fortschritt"];

/** The share of each axis in the grade, in per cent. */
export const GEWICHTE: Readonly<Record<AxisKey, number>> = {
  siegqualitaet: 28,
  kaliber: 20,
  einsatz: 20,
  ausbeute: 16,
  fortschritt: 16,
};

export const SAISON_K_EINZEL = 2.02;
export const SAISON_K_DOPPEL = 0.59;

// How many points of score one unit of an axis's figure is worth.
export const SQ_SKALA = 125;
export const KAL_SKALA = 25;
export const AUS_SKALA = 250;
export const FORT_SKALA = 50;

export const EINSATZ_ZIELE: Readonly<Commitment> = {
  partien: 60,
  spieltage: 35,
  bewerbe: 15,
  gegner: 50,
  monate: 11,
};
export const MIN_SPIELE_AUSBEUTE = 12;

/** Both of a pair tell of the same strength, so the report never has them side by side. */
export const NIE_NEBENEINANDER: readonly (readonly [AxisKey, AxisKey])[] = [
  ["siegqualitaet", "ausbeute"],
  ["siegqualitaet", "fortschritt"],
];

export const darfNebeneinander = (achseA: AxisKey, achseB: AxisKey): boolean =>
  !NIE_NEBENEINANDER.some(
    ([one, other]) => (one === achseA && other === achseB) || (one === achseB && other === achseA),
  );

const klemme = (score: number) => clamp(score, 0, 100);

/** The chance to win, 0 to 1. In doubles the ratings say less. */
export function erwartung(eigeneItn: number, gegnerItn: number, einzel: boolean | null): number {
  const slope = einzel === false ? SAISON_K_DOPPEL : SAISON_K_EINZEL;
  return sigmoid(slope * (gegnerItn - eigeneItn));
}

/** The win chance of a match that says something about the player: a walkover lost does, one won doesn't. */
export function rowExpectation(row: SeasonRow): number | null {
  const isWalkoverWin = row.gewonnen === true && istKampflos(row.ergebnis);
  if (!hasRatings(row) || row.gewonnen === null || row.gestrichen || isWalkoverWin) return null;
  return erwartung(row.itnVor, row.gegnerItn, row.einzel);
}

/** How many matches of the record have a win chance. */
export const ratedMatches = (rows: readonly SeasonRow[]): number =>
  rows.filter((row) => isCounted(row) && rowExpectation(row) !== null).length;

/** Wins beyond those that the ratings promised. */
export function siegqualitaet(rows: readonly SeasonRow[]): WinQualityAxis | null {
  const expected = rows.flatMap((row) => rowExpectation(row) ?? []);
  const n = expected.length;
  if (n === 0) return null;
  const wins = rows.filter(
    (row) => rowExpectation(row) !== null && zaehltAlsSieg(row.gewonnen, row.ergebnis),
  ).length;
  const roh = wins - sum(expected);
  return { score: klemme(50 + (SQ_SKALA * roh) / n), roh, n, gewertet: ratedMatches(rows) };
}

/** How much better than the player the opponents were rated. */
export function kaliber(rows: readonly SeasonRow[]): SeasonAxis | null {
  const played = rows.filter(hasRatings).filter(({ ergebnis }) => !istKampflos(ergebnis));
  const n = played.length;
  if (n === 0) return null;
  const roh = sum(played.map(({ itnVor, gegnerItn }) => itnVor - gegnerItn)) / n;
  return { score: klemme(50 + KAL_SKALA * roh), roh, n };
}

const tournamentOf = ({ turnier, bewerb }: SeasonRow) => turnier ?? bewerb;

function countsOf(rows: readonly SeasonRow[], nameOf: (row: SeasonRow) => string | null): Commitment {
  const different = (values: readonly string[]) => new Set(values).size;
  return {
    partien: rows.length,
    spieltage: different(rows.map(({ datum }) => datum)),
    bewerbe: different(rows.map((row) => nameOf(row) ?? `tag:${row.datum}`)),
    gegner: different(rows.flatMap(({ gegner }) => gegner)),
    monate: different(rows.map(({ datum }) => datum.slice(0, 7))),
  };
}

/** The score's targets were found by counting every match, and tournaments by their names. */
export function einsatz(rows: readonly SeasonRow[]): CommitmentAxis {
  const all = countsOf(rows, ({ bewerb }) => bewerb);
  const part = (key: keyof Commitment) => klemme((100 * all[key]) / EINSATZ_ZIELE[key]);
  const teile: Commitment = {
    partien: part("partien"),
    spieltage: part("spieltage"),
    bewerbe: part("bewerbe"),
    gegner: part("gegner"),
    monate: part("monate"),
  };
  // The list of the year's tournaments also has those without a match that counts.
  const { bewerbe } = countsOf(rows, tournamentOf);
  const zaehler = { ...countsOf(rows.filter(isCounted), tournamentOf), bewerbe };
  return { score: mean(Object.values(teile)), roh: rows.length, n: rows.length, teile, zaehler };
}

/** The share of games won. */
export function ausbeute(rows: readonly SeasonRow[]): SeasonAxis | null {
  const played = rows.filter(({ ergebnis }) => !istKampflos(ergebnis)).map(setsOf);
  const won = sum(played.map(({ gamesWon }) => gamesWon));
  const n = won + sum(played.map(({ gamesLost }) => gamesLost));
  if (n < MIN_SPIELE_AUSBEUTE) return null;
  const roh = won / n;
  return { score: klemme(50 + AUS_SKALA * (roh - 0.5)), roh, n };
}

/** How far the matches have moved the ITN; a lower one is better. */
export function fortschritt(rows: readonly SeasonRow[]): SeasonAxis | null {
  const rated = rows.filter(({ itnVor, gestrichen }) => itnVor !== null && !gestrichen);
  if (rated.length < 2) return null;
  const roh = sum(rated.map(({ itnVor, itnNach }) => (itnNach === null ? 0 : itnVor! - itnNach)));
  return { score: klemme(50 + FORT_SKALA * roh), roh, n: rated.length };
}

export const achsenVon = (rows: readonly SeasonRow[]): SeasonAxes => ({
  siegqualitaet: siegqualitaet(rows),
  kaliber: kaliber(rows),
  einsatz: einsatz(rows),
  ausbeute: ausbeute(rows),
  fortschritt: fortschritt(rows),
});
