import { compareText } from "@/common/compare-text";
import { tagIndex } from "@/common/days";
import { clamp, mean, sum } from "@/common/numbers";
import type { TextKey, Translate } from "@/i18n/translate";
import { type FormMatch, isMeaningful, type RatedFormMatch } from "./form-match";
import { fmtFormAnteil, fmtSpieltWie, ITN_MIN, ITN_SKALA_MAX } from "./itn";
import { staerke, staerkeVerlauf } from "./strength";
import { FORM_BEZUGSLEVEL, K_GS, kItn, STAERKE_IN_FORM } from "./win-chance";

/** Slope of the expected share of games per ITN point. */
const FORM_GS_K_ERWARTUNG = 0.7469;
const FORM_HALBWERTSZEIT_TAGE = 180;
export const FORM_FENSTER_TAGE = 1825;
export const FORM_MIN_PARTIEN = 5;
const FORM_MIN_SPIELE = 6;
const FORM_NEFF_TRAGFAEHIG = 5;
export const FORM_BAND_STARK = 20;
export const FORM_BAND_DEUTLICH = 10;
const FORM_TREIBER_MAX = 6;
const FORM_DAUERHAFT_ANTEIL = 0.67;
const FORM_KURVE_MAX_PUNKTE = 48;
const FORM_SKALA_HALBFENSTER = 0.5;

/** The worked example of the explanation. */
export const FORM_BEISPIEL = {
  ich: 6.4,
  gegnerStaerker: 5.2,
  gegnerSchwaecher: 6.9,
  ergebnisSieg: "6:4 6:4",
  ergebnisNiederlage: "3:6 3:6",
} as const;

/** A share as a whole number of form points. A rounded −0 and an incomputable share become 0. */
const punkte = (share: number) => Math.round(share * 100) || 0;

// --- Results ---

export interface ParsedGames {
  gMe: number;
  gOpp: number;
  sMe: number;
  sOpp: number;
  ret: boolean;
  nSaetze: number;
  parsebar: boolean;
  matchTiebreak: boolean;
}

const RETIREMENT = /ret\.?|aufg\w*\.?/gi;

/** Reads a result written from the player's side. */
export function parseSpiele(result: string | null | undefined): ParsedGames {
  const text = (result ?? "").trim();
  const tokens = text
    .replace(RETIREMENT, " ")
    .split(/\s+/)
    .filter((token) => token.includes(":"));
  const games: ParsedGames = {
    gMe: 0,
    gOpp: 0,
    sMe: 0,
    sOpp: 0,
    ret: text.search(RETIREMENT) >= 0,
    nSaetze: tokens.length,
    parsebar: tokens.length > 0,
    matchTiebreak: false,
  };
  tokens.forEach((token, index) => {
    const set = /^(\d+):(\d+)(\(|$)/.exec(token);
    if (!set) {
      games.parsebar = false;
      return;
    }
    const me = Number(set[1]);
    const opp = Number(set[2]);
    const isMatchTiebreak = index >= 2 && Math.max(me, opp) >= 10;
    if (isMatchTiebreak) games.matchTiebreak = true;
    games.gMe += isMatchTiebreak ? Number(me > opp) : me;
    games.gOpp += isMatchTiebreak ? Number(opp > me) : opp;
    games.sMe += Number(me > opp);
    games.sOpp += Number(opp > me);
  });
  return games;
}

export function spielanteilErwartung(itn: number, opponentItn: number): number {
  return 1 / (1 + Math.exp(-FORM_GS_K_ERWARTUNG * (opponentItn - itn)));
}

// --- Form value ---

export interface GamesShareRow {
  partie: RatedFormMatch;
  spielanteil: number;
  erwartet: number;
  /** Share won above the expected one. */
  ueber: number;
  /** Age in days on the reference day. */
  tage: number;
}

export interface FormDriver {
  played_on: string | null;
  opponentName: string | null;
  result: string | null;
  won: boolean;
  itn: number;
  opponentItn: number;
  spielanteil: number;
  erwartet: number;
  ueber: number;
  gewicht: number;
  /** Display points this match adds to the form. */
  beitrag: number;
}

export type FormBand = "topform" | "aufwind" | "neutral" | "abwaerts" | "formtief";

export interface FormValue {
  /** Surplus over the expected share of games: the recent one and the lasting strength together. */
  wert: number;
  fg: number;
  staerkeAnteil: number;
  staerkeD: number;
  staerkeN: number;
  /** `wert` in whole display points, and its two parts. */
  anzeige: number;
  dauerhaft: number;
  juengst: number;
  nEff: number;
  n: number;
  von: string;
  bis: string;
  band: FormBand;
  /** Whether enough recent matches stand behind the value. */
  tragfaehig: boolean;
  treiber: FormDriver[];
}

export const altersGewicht = (tage: number) => 0.5 ** (tage / FORM_HALBWERTSZEIT_TAGE);

function spielanteilZeilen(
  rows: readonly FormMatch[],
  stichtag: string,
  includesReferenceDay: boolean,
): GamesShareRow[] {
  const today = tagIndex(stichtag);
  const usable = rows.flatMap((partie) => {
    const tag = tagIndex(partie.played_on);
    if (today === null || tag === null) return [];
    const tage = today - tag;
    if (tage < (includesReferenceDay ? 0 : 1) || tage > FORM_FENSTER_TAGE) return [];
    if (!isMeaningful(partie, "einzel")) return [];
    const { gMe, gOpp, ret, parsebar } = parseSpiele(partie.result);
    if (!parsebar || ret || gMe + gOpp < FORM_MIN_SPIELE) return [];
    const spielanteil = gMe / (gMe + gOpp);
    const erwartet = spielanteilErwartung(partie.itn, partie.opponentItn);
    return { partie, spielanteil, erwartet, ueber: spielanteil - erwartet, tage };
  });
  // The key decides within a day, so that the curve is the same whatever order the matches come in.
  return usable.sort(
    ({ partie: a }, { partie: b }) =>
      compareText(a.played_on ?? "", b.played_on ?? "") || compareText(a.match_key ?? "", b.match_key ?? ""),
  );
}

/** The recent part alone: the age-weighted surplus in games, or null with too few matches. */
export function formGs(rows: readonly FormMatch[], stichtag: string) {
  const zeilen = spielanteilZeilen(rows, stichtag, false);
  if (zeilen.length < FORM_MIN_PARTIEN) return null;
  const gewichte = zeilen.map(({ tage }) => altersGewicht(tage));
  const nEff = sum(gewichte);
  const fg = sum(zeilen.map(({ ueber }, i) => gewichte[i]! * ueber)) / nEff;
  return { fg, n: zeilen.length, nEff, zeilen, gewichte };
}

/** The form on the morning of `stichtag`; matches of that day do not count yet. */
export function formWert(rows: readonly FormMatch[], stichtag: string): FormValue | null {
  const recent = formGs(rows, stichtag);
  if (!recent) return null;
  const { fg, n, nEff, zeilen, gewichte } = recent;
  const { d, n: staerkeN } = staerke(rows, stichtag);
  const staerkeAnteil = STAERKE_IN_FORM * d;
  const anzeige = punkte(fg + staerkeAnteil);
  const dauerhaft = punkte(staerkeAnteil);
  const tagVon = (zeile: GamesShareRow | undefined) => zeile?.partie.played_on?.slice(0, 10) ?? "";
  return {
    wert: fg + staerkeAnteil,
    fg,
    staerkeAnteil,
    staerkeD: d,
    staerkeN,
    anzeige,
    dauerhaft,
    juengst: anzeige - dauerhaft,
    nEff,
    n,
    von: tagVon(zeilen[0]),
    bis: tagVon(zeilen.at(-1)),
    band: formBand(anzeige),
    tragfaehig: nEff >= FORM_NEFF_TRAGFAEHIG,
    treiber: zeilen
      .map((zeile, i) => treiber(zeile, gewichte[i]!, nEff))
      .sort((a, b) => Math.abs(b.beitrag) - Math.abs(a.beitrag))
      .slice(0, FORM_TREIBER_MAX),
  };
}

function treiber(zeile: GamesShareRow, gewicht: number, nEff: number): FormDriver {
  const { partie, spielanteil, erwartet, ueber } = zeile;
  const { played_on, opponentName, result, won, itn, opponentItn } = partie;
  const beitrag = (gewicht * ueber * 100) / nEff;
  return {
    played_on,
    opponentName,
    result,
    won,
    itn,
    opponentItn,
    spielanteil,
    erwartet,
    ueber,
    gewicht,
    beitrag,
  };
}

export function formBand(anzeige: number): FormBand {
  if (anzeige >= FORM_BAND_STARK) return "topform";
  if (anzeige >= FORM_BAND_DEUTLICH) return "aufwind";
  if (anzeige <= -FORM_BAND_STARK) return "formtief";
  if (anzeige <= -FORM_BAND_DEUTLICH) return "abwaerts";
  return "neutral";
}

export const formZeigtZahl = (band: FormBand) => band !== "neutral";

// --- Curve ---

export interface FormCurvePoint {
  date: string;
  value: number;
}

/** The form after each match, oldest first, from the fifth match on. */
export function formVerlauf(rows: readonly FormMatch[], stichtag?: string): FormCurvePoint[] {
  const today = stichtag ?? lastDay(rows);
  const zeilen = today ? spielanteilZeilen(rows, today, true) : [];
  if (zeilen.length < FORM_MIN_PARTIEN) return [];
  const strengths = staerkeVerlauf(rows);
  // Ages are taken from the newest match: the ratio of the sums stays the same and no weight vanishes.
  const newest = zeilen.at(-1)!.tage;
  let weighted = 0;
  let weights = 0;
  let next = 0;
  let d = 0;
  const points = zeilen.map(({ partie, tage, ueber }) => {
    const gewicht = altersGewicht(tage - newest);
    weighted += gewicht * ueber;
    weights += gewicht;
    const tag = tagIndex(partie.played_on) ?? 0;
    for (let s = strengths[next]; s && s.tag <= tag; s = strengths[next]) {
      d = s.d;
      next += 1;
    }
    return { date: partie.played_on ?? "", value: punkte(weighted / weights + STAERKE_IN_FORM * d) };
  });
  return points.slice(FORM_MIN_PARTIEN - 1);
}

function lastDay(rows: readonly FormMatch[]): string | undefined {
  return rows
    .map(({ played_on }) => played_on?.slice(0, 10) ?? "")
    .sort()
    .at(-1);
}

/** At most so many points, each the mean of a run; the last point stays as it is. */
export function kurveGlaetten(
  points: readonly FormCurvePoint[],
  limit = FORM_KURVE_MAX_PUNKTE,
  decimals = 0,
): FormCurvePoint[] {
  const last = points.at(-1);
  if (!last || points.length <= limit || limit < 2) return [...points];
  const n = points.length - 1;
  const runs = limit - 1;
  const steps = 10 ** decimals;
  const smoothed = Array.from({ length: runs }, (_, i) => {
    const start = Math.floor((i * n) / runs);
    const run = points.slice(start, Math.max(start + 1, Math.floor(((i + 1) * n) / runs)));
    return { date: run.at(-1)!.date, value: Math.round(mean(run.map(({ value }) => value)) * steps) / steps };
  });
  return [...smoothed, last];
}

// --- Form in ITN points ---

export type FormRating = { art: "wertung"; wert: number } | { art: "verschiebung"; punkte: number };

type KnownForm = Pick<FormValue, "anzeige">;
type SplitForm = Pick<FormValue, "anzeige" | "dauerhaft" | "juengst">;

export function formAlsItnPunkte(anzeige: number): number {
  return (anzeige * K_GS) / (kItn(FORM_BEZUGSLEVEL) * 100);
}

export function spieltWieAusAnzeige(itn: number, anzeige: number): number {
  return clamp(itn - formAlsItnPunkte(anzeige), ITN_MIN, ITN_SKALA_MAX);
}

/** The ITN the player currently plays like; null where it is the own one. */
export function spieltWie(itn: number | null | undefined, form: KnownForm | null | undefined): number | null {
  if (!form || form.anzeige === 0 || !Number.isFinite(itn)) return null;
  return spieltWieAusAnzeige(itn!, form.anzeige);
}

export function formAlsWertung(
  itn: number | null | undefined,
  form: KnownForm | null | undefined,
): FormRating | null {
  if (!form || form.anzeige === 0) return null;
  const wert = spieltWie(itn, form);
  if (wert === null) return { art: "verschiebung", punkte: formAlsItnPunkte(form.anzeige) };
  return { art: "wertung", wert };
}

export function formPraegung({ anzeige, dauerhaft }: SplitForm): "dauerhaft" | "aktuell" {
  const lasting = anzeige !== 0 && Math.abs(dauerhaft) >= FORM_DAUERHAFT_ANTEIL * Math.abs(anzeige);
  return lasting ? "dauerhaft" : "aktuell";
}

export const formTeileGegenlaeufig = ({ dauerhaft, juengst }: SplitForm) => dauerhaft * juengst < 0;

export const abstandInWertungspunkten = (punkte: number) => fmtFormAnteil(Math.abs(punkte)).slice(1);

export function textZuFormWertung(
  wertung: FormRating | null | undefined,
  t: Translate,
  key: TextKey = "form.playsLike",
): string | null {
  if (!wertung) return null;
  if (wertung.art === "wertung") return t(key, { v: fmtSpieltWie(wertung.wert) });
  const shift = wertung.punkte > 0 ? "form.shiftBetter" : "form.shiftWorse";
  return t(shift, { v: abstandInWertungspunkten(wertung.punkte) });
}

export function formWertungText(
  itn: number | null | undefined,
  form: KnownForm | null | undefined,
  t: Translate,
  key?: TextKey,
): string | null {
  return textZuFormWertung(formAlsWertung(itn, form), t, key);
}

export interface FormBreakdown {
  /** Sizes in ITN points of the whole form, its lasting and its recent part. */
  v: string;
  d: string;
  j: string;
  dauerhaftBesser: boolean;
}

/** The parts are rounded first, so that the shown numbers add up. */
export function formZerlegung({ anzeige, dauerhaft }: SplitForm): FormBreakdown {
  const round2 = (value: number) => Math.round(value * 100) / 100;
  const whole = round2(formAlsItnPunkte(anzeige));
  const lasting = round2(formAlsItnPunkte(dauerhaft));
  return {
    v: abstandInWertungspunkten(whole),
    d: abstandInWertungspunkten(lasting),
    j: abstandInWertungspunkten(round2(whole - lasting)),
    dauerhaftBesser: lasting > 0,
  };
}

export interface FormScale {
  von: number;
  bis: number;
  itnAnteil: number;
  formAnteil: number;
}

/** A window of the ITN scale that shows the ITN and the plays-like value side by side. */
export function formSkala(
  itn: number | null | undefined,
  spieltWie: number | null | undefined,
): FormScale | null {
  if (!Number.isFinite(itn) || !Number.isFinite(spieltWie)) return null;
  const half = Math.max(FORM_SKALA_HALBFENSTER, 1.35 * Math.abs(spieltWie! - itn!));
  let von = itn! - half;
  let bis = itn! + half;
  if (von < ITN_MIN) {
    bis += ITN_MIN - von;
    von = ITN_MIN;
  }
  if (bis > ITN_SKALA_MAX) {
    von = Math.max(ITN_MIN, von - (bis - ITN_SKALA_MAX));
    bis = ITN_SKALA_MAX;
  }
  const span = bis - von || 1;
  const anteil = (value: number) => clamp((value - von) / span, 0, 1);
  return { von, bis, itnAnteil: anteil(itn!), formAnteil: anteil(spieltWie!) };
}
