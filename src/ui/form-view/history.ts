import { fremdeAlsItnZeile, fremdeItnVerlauf } from "@/federation/rating/foreign-itn";
import { formVerlauf, kurveGlaetten, spieltWieAusAnzeige } from "@/federation/rating/form";
import { fremdeAlsFormPartie } from "@/federation/rating/form-match";
import { istVerwaltungszeile, tagesKette } from "@/federation/rating/itn-history";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { vorMonaten } from "@/i18n/formats";

// A player's ITN and form over the last months, from the federation's list of that player's matches.

export const VERLAUF_MONATE = 7;

type History = readonly OetvPlayerMatchRow[];

export interface HistoryChartPoint {
  /** Month and day. */
  label: string;
  value: number;
}

const punkt = (date: string, value: number): HistoryChartPoint => ({ label: date.slice(5, 10), value });

/** The official ITN after each match, and its change over the window. */
export function itnFenster(
  history: History,
  monate = VERLAUF_MONATE,
): { punkte: HistoryChartPoint[]; veraenderung: number | null } {
  const { punkte, seitStart } = fremdeItnVerlauf(history, vorMonaten(monate));
  return { punkte: punkte.map(({ date, itn }) => punkt(date, itn)), veraenderung: seitStart };
}

const formKurve = (history: History, stichtag: string) =>
  formVerlauf(history.map(fremdeAlsFormPartie), stichtag);

/** The form after each match, thinned out. */
export function formFenster(
  history: History,
  stichtag: string,
  monate = VERLAUF_MONATE,
): HistoryChartPoint[] {
  const start = vorMonaten(monate);
  const inWindow = formKurve(history, stichtag).filter(({ date }) => date >= start);
  return kurveGlaetten(inWindow).map(({ date, value }) => punkt(date, value));
}

export interface HistoryDay {
  datum: string;
  itn: number;
  /** What the player played like; null before the first known form. */
  wie: number | null;
  delta: number | null;
}

export function verlaufTage(
  history: History,
  stichtag: string,
  monate = VERLAUF_MONATE,
): { tage: HistoryDay[]; veraenderung: number | null } {
  const { punkte, seitStart } = fremdeItnVerlauf(history, vorMonaten(monate));
  const formen = formKurve(history, stichtag);
  let next = 0;
  const tage = punkte.map(({ date, itn, delta }) => {
    while (next < formen.length && formen[next]!.date <= date) next += 1;
    const form = formen[next - 1];
    return { datum: date, itn, delta, wie: form ? spieltWieAusAnzeige(itn, form.value) : null };
  });
  return { tage, veraenderung: seitStart };
}

export interface DayMatch {
  partie: OetvPlayerMatchRow;
  /** The ITN after the match; null where the federation does not tell. */
  stand: number | null;
  /** The match does not count for the ITN. */
  gestrichen: boolean;
}

/** The matches of one day in the order in which the ITN moved, those that do not count last. */
export function tagesPartien(history: History, datum: string): { partien: DayMatch[]; basis: number | null } {
  const zeilen = history
    .filter((partie) => partie.played_on === datum)
    .map((partie) => ({ ...fremdeAlsItnZeile(partie), partie }));
  const chain = tagesKette(zeilen);
  const counted = (chain?.schritte ?? []).map(({ zeile, stand }) => ({
    partie: zeile.partie,
    stand: chain?.eingefroren ? null : stand,
    gestrichen: false,
  }));
  const inChain = new Set(counted.map(({ partie }) => partie));
  const uebrige = zeilen
    .filter((zeile) => !inChain.has(zeile.partie) && !istVerwaltungszeile(zeile))
    .map(({ partie }) => ({ partie, stand: null, gestrichen: true }));
  return { partien: [...counted, ...uebrige], basis: chain?.basis ?? null };
}
