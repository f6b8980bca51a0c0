import { wienerKalendertag } from "@/federation/dates";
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
export function achsenEinzug(nachkommastellen: number) {
  const { links, linksZweiStellen, rechts } = LINIEN_EINZUG;
  return { links: nachkommastellen >= 2 ? linksZweiStellen : links, rechts };
}

/** One name for every month from the earliest to the latest date. */
export function achsenMonate(daten: readonly DateValue[], monate: string): string[] {
  const tage = daten.map(kalendertag).filter((tag) => tag !== null);
  return monatsSpanne(tage).map((nummer) => monatAusListe(monate, nummer % 12));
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
    const tag = kalendertag(wert);
    return tag ? [{ i, ...tag, nummer: tagesNummer(tag.jahr, tag.monat, tag.tag) }] : [];
  });
  const marken = monatsSpanne(punkte).map((monat) => {
    const beginn = tagesNummer(Math.floor(monat / 12), monat % 12, 1);
    const anteil = daten.length <= 1 ? 0.5 : clamp01(platz(punkte, beginn) / (daten.length - 1));
    return { label: monatAusListe(monate, monat % 12), anteil };
  });
  return ausduennen(marken, Math.max(1, max), Math.max(0, minAbstand));
}

/** Where a day lies between the points, counted in points. */
function platz(punkte: readonly { i: number; nummer: number }[], tag: number): number {
  const stelle = punkte.findIndex((punkt) => punkt.nummer >= tag);
  const danach = punkte[stelle];
  const davor = punkte[stelle - 1];
  if (!danach) return 0;
  if (!davor || danach.nummer <= davor.nummer) return danach.i;
  const weg = clamp01((tag - davor.nummer) / (danach.nummer - davor.nummer));
  return davor.i + weg * (danach.i - davor.i);
}

function ausduennen(marken: readonly AxisMark[], max: number, minAbstand: number): AxisMark[] {
  const behalten = marken.slice(0, 1);
  const abstand = (marke: AxisMark) => marke.anteil - (behalten.at(-1)?.anteil ?? 0);
  for (const marke of marken.slice(1, -1)) {
    if (behalten.length < max && abstand(marke) >= minAbstand) behalten.push(marke);
  }
  const letzte = marken.at(-1);
  if (!letzte || marken.length < 2 || max < 2) return behalten;
  while (behalten.length > 1 && (behalten.length >= max || abstand(letzte) < minAbstand)) behalten.pop();
  return abstand(letzte) >= minAbstand ? [...behalten, letzte] : behalten;
}

/** Every month from the earliest to the latest day, numbered through the years. */
function monatsSpanne(tage: readonly CalendarDay[]): number[] {
  if (!tage.length) return [];
  const nummern = tage.map(({ jahr, monat }) => jahr * 12 + monat);
  const erster = nummern.reduce((a, b) => Math.min(a, b));
  const letzter = nummern.reduce((a, b) => Math.max(a, b));
  return Array.from({ length: letzter - erster + 1 }, (_, i) => erster + i);
}

function kalendertag(wert: DateValue): CalendarDay | null {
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

function tagesNummer(jahr: number, monat: number, tag: number): number {
  return Date.UTC(jahr, monat, tag) / 86_400_000;
}

function clamp01(wert: number): number {
  return Math.min(1, Math.max(0, wert));
}
