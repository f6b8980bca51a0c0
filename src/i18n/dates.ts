import { tageZwischen } from "@/common/days";
import { dotted } from "@/common/dotted";
import { heuteLokal, NBSP } from "./formats";

// The ÖTV publishes match times as timestamps and marks "that day, time still open" with 23:59 Vienna time.
// The GLTA publishes a day and a clock text typed by people.

export interface CalendarDay {
  jahr: number;
  monat: number;
  tag: number;
}

export interface ViennaTime extends CalendarDay {
  stunde: number;
  minute: number;
}

/** The caller's texts: month names separated by commas, and a clock template with "{zeit}". */
export interface DateTexts {
  monateKurz: string;
  monateLang: string;
  uhr?: string;
}

type Text = string | null | undefined;

const PURE_DATE = /^(\d{4})-(\d{2})-(\d{2})$/;
const WRITTEN_DAY = /^[12]\d{3}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/;
const HOUR_MS = 3_600_000;

const two = (value: number) => String(value).padStart(2, "0");

/** A readable timestamp; a bare date is none, because it belongs to every time zone. */
function instantOf(text: Text): Date | null {
  const trimmed = text?.trim() ?? "";
  if (!trimmed || PURE_DATE.test(trimmed)) return null;
  const date = new Date(trimmed);
  return Number.isNaN(date.getTime()) ? null : date;
}

function plainDay(text: Text): CalendarDay | null {
  const [, jahr, monat, tag] = (PURE_DATE.exec(text?.trim() ?? "") ?? []).map(Number);
  if (!jahr || !monat || !tag || monat > 12 || tag > 31) return null;
  return { jahr, monat, tag };
}

/** Whether a text names a day without a time. */
export const isPlainDay = (text: Text): boolean => plainDay(text) !== null;

export function kalendertagAus(text: Text): CalendarDay | null {
  const date = instantOf(text);
  if (!date) return plainDay(text);
  return { jahr: date.getFullYear(), monat: date.getMonth() + 1, tag: date.getDate() };
}

/** Summer time changes at 01:00 UTC on the last Sunday of March and of October. */
function clockChange(jahr: number, monat: number): number {
  const lastDay = new Date(Date.UTC(jahr, monat, 0));
  return Date.UTC(jahr, monat - 1, lastDay.getUTCDate() - lastDay.getUTCDay(), 1);
}

/** Worked out by hand, because not every phone's engine knows other time zones than its own. */
function viennaOffset(ms: number): number {
  const jahr = new Date(ms).getUTCFullYear();
  const isSummer = ms >= clockChange(jahr, 3) && ms < clockChange(jahr, 10);
  return (isSummer ? 2 : 1) * HOUR_MS;
}

export function wienerZeit(text: Text): ViennaTime | null {
  const date = instantOf(text);
  if (!date) return null;
  const vienna = new Date(date.getTime() + viennaOffset(date.getTime()));
  return {
    jahr: vienna.getUTCFullYear(),
    monat: vienna.getUTCMonth() + 1,
    tag: vienna.getUTCDate(),
    stunde: vienna.getUTCHours(),
    minute: vienna.getUTCMinutes(),
  };
}

export function wienerKalendertag(text: Text): CalendarDay | null {
  const time = wienerZeit(text);
  return time ? { jahr: time.jahr, monat: time.monat, tag: time.tag } : plainDay(text);
}

/** Whether the federation knows the day but not yet the time. */
export function verbandsPlatzhalter(text: Text): boolean {
  const time = wienerZeit(text);
  return time?.stunde === 23 && time.minute === 59;
}

/** The same for players who are remembered: the backend marks the days of both federations in one way. */
export const istTagesmarker = verbandsPlatzhalter;

const writtenDay = (day: CalendarDay | null): string | null =>
  day && `${String(day.jahr).padStart(4, "0")}-${two(day.monat)}-${two(day.tag)}`;

export function lokalerKalendertag(text: Text): string | null {
  // A long career asks for thousands of days, and nearly all are written as such.
  return text && WRITTEN_DAY.test(text) ? text : writtenDay(kalendertagAus(text));
}

// The ÖTV plays in Austria: its matches and meetings have Vienna's days and times, wherever the phone is.

export const viennaDay = (text: Text): string | null => writtenDay(wienerKalendertag(text));

export const viennaToday = (now: Date = new Date()): string => viennaDay(now.toISOString()) ?? "";

/** Day and time by the clocks of Vienna. They name no zone, so every format writes them as they are. */
export function viennaClock(text: Text): string | null {
  const time = wienerZeit(text);
  return time ? `${writtenDay(time)}T${two(time.stunde)}:${two(time.minute)}` : viennaDay(text);
}

/** When a day begins in Vienna. */
export function viennaMidnight(day: string): Date {
  const ms = Date.parse(`${day}T00:00:00Z`);
  return new Date(ms - viennaOffset(ms - 2 * HOUR_MS));
}

/** How many days from today; the time of day does not matter. */
export function kalendertageBis(datum: Text, jetzt: Date = new Date()): number | null {
  return tageZwischen(heuteLokal(jetzt), lokalerKalendertag(datum));
}

export function lokaleUhrzeit(text: Text): string | null {
  const date = instantOf(text);
  return date && `${two(date.getHours())}:${two(date.getMinutes())}`;
}

const monthName = (months: string, day: CalendarDay) => months.split(",")[day.monat - 1]?.trim() ?? "";

/** 03. MAI */
function tagKurz(day: CalendarDay | null, months: string): string | null {
  const name = day && monthName(months, day);
  return name ? `${two(day.tag)}.${NBSP}${name}`.toUpperCase() : null;
}

/** 03. MAI 2024 */
export function tagVersalien(text: Text, months: string): string | null {
  const day = kalendertagAus(text);
  const short = tagKurz(day, months);
  return day && short && `${short}${NBSP}${day.jahr}`;
}

const ordinal = ({ jahr, monat, tag }: CalendarDay) => jahr * 10_000 + monat * 100 + tag;

/** 3. MAI 2024, 3.–5. MAI 2024, 30. APRIL – 2. MAI 2024 */
export function datumVersalien(von: Text, bis: Text, months: string): string | null {
  const first = kalendertagAus(von);
  if (!first || !monthName(months, first)) return null;
  const dayMonth = (day: CalendarDay) => `${day.tag}.${NBSP}${monthName(months, day)}`;
  const full = (day: CalendarDay) => `${dayMonth(day)}${NBSP}${day.jahr}`;
  const last = kalendertagAus(bis);
  if (!last || ordinal(last) <= ordinal(first)) return full(first).toUpperCase();
  const sameYear = first.jahr === last.jahr;
  if (sameYear && first.monat === last.monat) return `${first.tag}.–${full(last)}`.toUpperCase();
  return `${sameYear ? dayMonth(first) : full(first)} – ${full(last)}`.toUpperCase();
}

function mitUhr(time: string, template = "{zeit}"): string {
  return (template.includes("{zeit}") ? template.replace("{zeit}", time) : time).toUpperCase();
}

/** 03. MAI · 14:30 UHR, or the day alone while the time is open */
export function terminVersalien(ansetzung: Text, texts: DateTexts): string | null {
  const day = tagKurz(wienerKalendertag(ansetzung), texts.monateKurz);
  const time = verbandsPlatzhalter(ansetzung) ? null : lokaleUhrzeit(viennaClock(ansetzung));
  return day && time ? `${day} · ${mitUhr(time, texts.uhr)}` : day;
}

export function gltaUhrzeit24(text: Text): string | null {
  const trimmed = text?.trim() ?? "";
  const [, hour, minute] = /^([01]?\d|2[0-3]):([0-5]\d)$/.exec(trimmed) ?? [];
  if (hour && minute) return `${hour.padStart(2, "0")}:${minute}`;
  const [, hour12, minute12, half] = /^(0?[1-9]|1[0-2]):([0-5]\d)\s*([AP])\.?\s*M\.?$/i.exec(trimmed) ?? [];
  if (!hour12 || !minute12 || !half) return null;
  return `${two((Number(hour12) % 12) + (half.toUpperCase() === "P" ? 12 : 0))}:${minute12}`;
}

export function gltaTerminVersalien(tag: Text, clockTime: Text, texts: DateTexts): string | null {
  const day = tagKurz(kalendertagAus(tag), texts.monateKurz);
  const typed = clockTime?.trim();
  if (!day || !typed) return day;
  const time = gltaUhrzeit24(typed);
  return `${day} · ${time ? mitUhr(time, texts.uhr) : typed.toUpperCase()}`;
}

export interface FixtureTimeRequest {
  welt: "glta" | "oetv";
  /** ÖTV: the scheduled timestamp. GLTA: the day. */
  ansetzung: Text;
  gltaZeit?: Text;
  turnierVon?: Text;
  turnierBis?: Text;
}

export type FixtureTime = { art: "termin" | "zeitraum"; text: string } | { art: "offen" };

/** When a match is played, as closely as anybody knows. */
export function terminOderZeitraum(request: FixtureTimeRequest, texts: DateTexts): FixtureTime {
  const termin =
    request.welt === "glta"
      ? gltaTerminVersalien(request.ansetzung, request.gltaZeit, texts)
      : terminVersalien(request.ansetzung, texts);
  if (termin) return { art: "termin", text: termin };
  const zeitraum = datumVersalien(request.turnierVon, request.turnierBis, texts.monateLang);
  return zeitraum ? { art: "zeitraum", text: zeitraum } : { art: "offen" };
}

export function unterzeile(...texts: Text[]): string {
  return dotted(...texts.map((text) => text?.trim()));
}
