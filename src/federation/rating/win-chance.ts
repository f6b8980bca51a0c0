import { clamp } from "@/common/numbers";
import { gehoertZuDisziplin } from "../discipline";
import type { OetvMatchRow } from "../types";
import { istKampflos, round3 } from "./itn";

// The one place for the weights of the chance models.

const K_ITN = 1.536;
const K_GLTA = 0.66;

// Between the levels of 5.5 and 8.5 the slope per ITN point is flat; outside a point decides more.
const K_ITN_MITTE = 1.57;
const K_ITN_UNTEN = 0.47;
const K_ITN_OBEN = 0.48;
const LVL_UNTEN = 5.5;
const LVL_OBEN = 8.5;
const LVL_MIN = 2;
const LVL_MAX = 10;

export const K_GS = 3.48;
const K_ST = 0.46;
export const STAERKE_IN_FORM = K_ST / K_GS;
/** Per ten years of age difference. */
const K_AGE = -0.21;
const K_H2H = 0.15;
const H2H_DECKEL = 2;
const K_GEM = 0.45;
const GEM_N_VOLL = 3;
/** Slope of the expectation against common opponents. */
export const GEM_K_ERW = 1.536;
/** The level at which a form value is told in ITN points. */
export const FORM_BEZUGSLEVEL = 7;

const K_DOPPEL_ITN = 1.536;
const K_DOPPEL_DFORM = 2.77;
const K_DOPPEL_FORM = 0.63;

/** A win that was expected less than this is an upset. */
export const COUP_SCHWELLE = 0.3;

export const istCoup = (won: boolean | null, erwartung: number | null | undefined): boolean =>
  won === true && erwartung != null && erwartung < COUP_SCHWELLE;

const MODEL_MIN_MATCHES = 10;

type Maybe<T> = T | null | undefined;

/** No chance reaches 0 or 1. */
export const sigmoid = (logit: number) => 1 / (1 + Math.exp(-clamp(logit, -30, 30)));

// A rounded −0 becomes 0.
const prozentpunkte = (difference: number) => Math.round(difference * 1000) / 10 || 0;

export function spielLevel(itn: number, otherItn: number): number {
  return clamp((itn + otherItn) / 2, LVL_MIN, LVL_MAX);
}

export function kItn(level: number): number {
  const l = clamp(level, LVL_MIN, LVL_MAX);
  return K_ITN_MITTE + K_ITN_UNTEN * Math.max(LVL_UNTEN - l, 0) + K_ITN_OBEN * Math.max(l - LVL_OBEN, 0);
}

const itnLogit = (myItn: number, theirItn: number) => kItn(spielLevel(myItn, theirItn)) * (theirItn - myItn);

const gltaLogit = (myPoints: number, theirPoints: number) =>
  K_GLTA * (Math.log(Math.max(myPoints, 1)) - Math.log(Math.max(theirPoints, 1)));

/** The same slope at every level; what a published result was expected to be. */
export function itnChance(myItn: number, theirItn: number): number {
  return sigmoid(K_ITN * (theirItn - myItn));
}

export function itnSiegchance(myItn: number, theirItn: number): number {
  return sigmoid(itnLogit(myItn, theirItn));
}

/** Chance between equals of whom one leads by so many display points of form. */
export function formVorsprungChance(lead: number): number {
  return sigmoid((K_GS * lead) / 100);
}

export function gltaChance(myPoints: number, theirPoints: number): number {
  return sigmoid(gltaLogit(myPoints, theirPoints));
}

export function mannschaftsStaerke(itn: Maybe<number>, partnerItn: Maybe<number>): number | null {
  if (!Number.isFinite(itn) || !Number.isFinite(partnerItn)) return null;
  return (itn! + partnerItn!) / 2;
}

export interface DoublesChanceInput {
  meanMine: number;
  meanTheirs: number;
  dformMine?: number | null;
  dformTheirs?: number | null;
  formMine?: number | null;
  formTheirs?: number | null;
}

export function doppelChance(input: DoublesChanceInput): number {
  return sigmoid(
    K_DOPPEL_ITN * (input.meanTheirs - input.meanMine) +
      K_DOPPEL_DFORM * ((input.dformMine ?? 0) - (input.dformTheirs ?? 0)) +
      K_DOPPEL_FORM * ((input.formMine ?? 0) - (input.formTheirs ?? 0)),
  );
}

export interface WinChanceInput {
  myItn?: number | null;
  theirItn?: number | null;
  myGltaPoints?: number | null;
  theirGltaPoints?: number | null;
  /** Form values (`wert`). */
  myGs?: number | null;
  theirGs?: number | null;
  myBirthyear?: number | null;
  theirBirthyear?: number | null;
  h2h?: { wins: number; losses: number } | null;
  /** Results against common opponents, above what the ITN expected of them. */
  common?: { myUeber: number; theirUeber: number; nMin: number } | null;
}

export type WinChanceBasis = "itn" | "glta" | "form" | "alter" | "duelle" | "gemeinsam";

export interface WinChanceTerm {
  basis: WinChanceBasis;
  logit: number;
  /** Matches behind the term, where it rests on any. */
  n: number;
}

export interface WinChance {
  p: number;
  confidence: "good" | "ok";
  terme: WinChanceTerm[];
  /** Percentage points by which everything but the rating moves the chance. */
  formShift: number;
  beitraege: Record<Exclude<WinChanceBasis, "itn" | "glta">, number>;
}

export function winChance(input: WinChanceInput): WinChance | null {
  const { myItn, theirItn } = input;
  if (myItn == null || theirItn == null) return fromGltaPoints(input);
  const itn = itnLogit(myItn, theirItn);
  const extra = extraTerms(input);
  const sum = extra.reduce((total, { logit }) => total + logit, itn);
  const p = sigmoid(sum);
  const beitraege = { form: 0, alter: 0, duelle: 0, gemeinsam: 0 };
  for (const { basis, logit } of extra) beitraege[basis] = prozentpunkte(p - sigmoid(sum - logit));
  return {
    p,
    confidence: extra.length > 0 ? "good" : "ok",
    terme: [{ basis: "itn", logit: itn, n: 0 }, ...extra],
    formShift: prozentpunkte(p - sigmoid(itn)),
    beitraege,
  };
}

function fromGltaPoints({ myGltaPoints, theirGltaPoints }: WinChanceInput): WinChance | null {
  if (myGltaPoints == null || theirGltaPoints == null) return null;
  const logit = gltaLogit(myGltaPoints, theirGltaPoints);
  return {
    p: sigmoid(logit),
    confidence: "ok",
    terme: [{ basis: "glta", logit, n: 0 }],
    formShift: 0,
    beitraege: { form: 0, alter: 0, duelle: 0, gemeinsam: 0 },
  };
}

type ExtraTerm = WinChanceTerm & { basis: keyof WinChance["beitraege"] };

function extraTerms(input: WinChanceInput): ExtraTerm[] {
  const { myGs, theirGs, myBirthyear, theirBirthyear, h2h, common } = input;
  const terms: ExtraTerm[] = [];
  if (myGs != null || theirGs != null) {
    terms.push({ basis: "form", logit: K_GS * ((myGs ?? 0) - (theirGs ?? 0)), n: 0 });
  }
  if (myBirthyear != null && theirBirthyear != null) {
    terms.push({ basis: "alter", logit: (K_AGE * (theirBirthyear - myBirthyear)) / 10, n: 0 });
  }
  if (h2h && h2h.wins + h2h.losses > 0) {
    const surplus = clamp(h2h.wins - h2h.losses, -H2H_DECKEL, H2H_DECKEL);
    terms.push({ basis: "duelle", logit: K_H2H * surplus, n: h2h.wins + h2h.losses });
  }
  if (common && common.nMin > 0) {
    const evidence = Math.min(common.nMin, GEM_N_VOLL) / GEM_N_VOLL;
    const logit = K_GEM * (common.myUeber - common.theirUeber) * evidence;
    terms.push({ basis: "gemeinsam", logit, n: common.nMin });
  }
  return terms;
}

type ExpectationRow = Pick<OetvMatchRow, "has_won" | "result" | "single" | "itn_before" | "opponent_itn"> &
  Partial<Pick<OetvMatchRow, "partner_itn" | "opponent_double_partner_itn">>;

/** The chance the ratings gave the player before a match that has been played. */
export function partieErwartung(row: ExpectationRow): number | null {
  if (row.has_won == null || row.itn_before == null || row.opponent_itn == null) return null;
  if (istKampflos(row.result)) return null;
  if (!gehoertZuDisziplin(row, "doppel")) return itnChance(row.itn_before, row.opponent_itn);
  const mine = mannschaftsStaerke(row.itn_before, row.partner_itn);
  const theirs = mannschaftsStaerke(row.opponent_itn, row.opponent_double_partner_itn);
  return mine === null || theirs === null ? null : itnChance(mine, theirs);
}

export interface ModelQuality {
  n: number;
  korrekt: number;
  quote: number;
  brier: number;
  siegeErwartet: number;
}

/** How well the expectations met the results; null when there are too few to tell. */
export function modellGuete(rows: readonly ExpectationRow[]): ModelQuality | null {
  const rated = rows.flatMap((row) => {
    const e = gehoertZuDisziplin(row, "einzel") ? partieErwartung(row) : null;
    return e === null ? [] : { e, won: row.has_won === true };
  });
  const n = rated.length;
  if (n < MODEL_MIN_MATCHES) return null;
  const korrekt = rated.filter(({ e, won }) => e >= 0.5 === won).length;
  const squared = rated.reduce((sum, { e, won }) => sum + (e - (won ? 1 : 0)) ** 2, 0);
  return {
    n,
    korrekt,
    quote: korrekt / n,
    brier: round3(squared / n),
    siegeErwartet: rated.filter(({ e }) => e >= 0.5).length,
  };
}
