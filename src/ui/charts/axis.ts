import { clamp } from "@/common/numbers";
import { wienerKalendertag } from "@/i18n/dates";
import { monatAusListe } from "@/ui/display";

/** Insets between a line chart's outer box and its plot area, in px. */
export const LINIEN_EINZUG = { links: 30, linksZweiStellen: 38, rechts: 14 } as const;

/** A month's name and its place under the plot, as a fraction of the plot's width. */
export interface AxisMark {
  label: string;
  anteil: number;
}

interface CalendarDay {
  jahr: number;
  /** 0 to 11 */
  monat: number;
  tag: number;
}

type DateValue = Date | string | null | undefined;

/** The plot's insets for value labels with that many decimals. */
export function achsenEinzug(decimals: number) {
  const { links, linksZweiStellen, rechts } = LINIEN_EINZUG;
  return { links: decimals >= 2 ? linksZweiStellen : links, rechts };
}

/** One name for every month from the earliest to the latest date. */
export function achsenMonate(daten: readonly DateValue[], monate: string): string[] {
  const tage = daten.map(calendarDay).filter((tag) => tag !== null);
  return monthSpan(tage).map((nummer) => monatAusListe(monate, nummer % 12));
}

/** At most `max` labels, evenly spread, the first and the last among them. */
export function achsenAuswahl<T>(labels: readonly T[], max = 4): T[] {
  if (labels.length <= max) return [...labels];
  if (max < 2) return labels.slice(0, 1);
  const letzter = labels.length - 1;
  const plaetze = new Set(Array.from({ length: max }, (_, k) => Math.round((k * letzter) / (max - 1))));
  return labels.filter((_, i) => plaetze.has(i));
}

/**
 * Marks where each month begins under a chart whose points stand at equal distances, thinned out so that
 * neighbouring names do not touch. The dates are in ascending order, as the chart draws them.
 */
export function achsenMarken(
  daten: readonly DateValue[],
  monate: string,
  { max = 4, minAbstand = 0.2 }: { max?: number; minAbstand?: number } = {},
): AxisMark[] {
  const punkte = daten.flatMap((wert, i) => {
    const tag = calendarDay(wert);
    return tag ? [{ i, ...tag, nummer: dayNumber(tag.jahr, tag.monat, tag.tag) }] : [];
  });
  const marken = monthSpan(punkte).map((monat) => {
    const start = dayNumber(Math.floor(monat / 12), monat % 12, 1);
    const anteil = daten.length <= 1 ? 0.5 : clamp(platz(punkte, start) / (daten.length - 1), 0, 1);
    return { label: monatAusListe(monate, monat % 12), anteil };
  });
  return thinOut(marken, Math.max(1, max), Math.max(0, minAbstand));
}

/** Where a day lies between the points, counted in points. */
function platz(punkte: readonly { i: number; nummer: number }[], tag: number): number {
  const position = punkte.findIndex((punkt) => punkt.nummer >= tag);
  const danach = punkte[position];
  const before = punkte[position - 1];
  if (!danach) return 0;
  if (!before || danach.nummer <= before.nummer) return danach.i;
  const weg = clamp((tag - before.nummer) / (danach.nummer - before.nummer), 0, 1);
  return before.i + weg * (danach.i - before.i);
}

function thinOut(marken: readonly AxisMark[], max: number, minAbstand: number): AxisMark[] {
  const kept = marken.slice(0, 1);
  const abstand = (marke: AxisMark) => marke.anteil - (kept.at(-1)?.anteil ?? 0);
  for (const marke of marken.slice(1, -1)) {
    if (kept.length < max && abstand(marke) >= minAbstand) kept.push(marke);
  }
  const letzte = marken.at(-1);
  if (!letzte || marken.length < 2 || max < 2) return kept;
  while (kept.length > 1 && (kept.length >= max || abstand(letzte) < minAbstand)) kept.pop();
  return abstand(letzte) >= minAbstand ? [...kept, letzte] : kept;
}

/** Every month from the earliest to the latest day, numbered through the years. */
function monthSpan(tage: readonly CalendarDay[]): number[] {
  if (!tage.length) return [];
  const numbers = tage.map(({ jahr, monat }) => jahr * 12 + monat);
  const erster = numbers.reduce((a, b) => Math.min(a, b));
  const letzter = numbers.reduce((a, b) => Math.max(a, b));
  return Array.from({ length: letzter - erster + 1 }, (_, i) => erster + i);
}

function calendarDay(wert: DateValue): CalendarDay | null {
  if (wert instanceof Date) {
    if (Number.isNaN(wert.getTime())) return null;
    return { jahr: wert.getFullYear(), monat: wert.getMonth(), tag: wert.getDate() };
  }
  const text = wert?.trim() ?? "";
  const datum = /^\d{4}-\d{2}$/.test(text) ? `${text}-01` : text;
  if (!/^\d{4}-\d{2}-\d{2}(?:T|$)/.test(datum)) return null;
  const tag = wienerKalendertag(datum);
  return tag && { ...tag, monat: tag.monat - 1 };
}

function dayNumber(jahr: number, monat: number, tag: number): number {
  return Date.UTC(jahr, monat, tag) / 86_400_000;
}
