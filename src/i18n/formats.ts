import { tageZwischen } from "@/common/days";
import type { Language } from "./language";
import { translate } from "./translate";

/** Keeps a number and its unit on one line. */
export const NBSP = "\u00a0";

/** A point in time: ISO text, milliseconds since 1970 or a date. */
export type TimeValue = string | number | Date | null | undefined;

// Names of our own: the engines of phones and browsers disagree about "Sep" and "Sept" or "Jan" and "Jän.".
const NAMES = {
  de: {
    months: "Jänner Februar März April Mai Juni Juli August September Oktober November Dezember".split(" "),
    shortMonths: "Jän. Feb. März Apr. Mai Juni Juli Aug. Sep. Okt. Nov. Dez.".split(" "),
    weekdays: "Sonntag Montag Dienstag Mittwoch Donnerstag Freitag Samstag".split(" "),
  },
  en: {
    months: "January February March April May June July August September October November December".split(
      " ",
    ),
    shortMonths: "Jan Feb Mar Apr May Jun Jul Aug Sept Oct Nov Dec".split(" "),
    weekdays: "Sunday Monday Tuesday Wednesday Thursday Friday Saturday".split(" "),
  },
};

const DAY = /^(\d{4})-(\d\d)-(\d\d)$/;

const isGerman = (lang: Language) => lang === "de";
const names = (lang: Language) => (isGerman(lang) ? NAMES.de : NAMES.en);
const two = (value: number) => String(value).padStart(2, "0");

function readInstant(value: TimeValue): Date | null {
  if (!value) return null;
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** A date without a time is that day wherever the phone is, not midnight in Greenwich. */
function readDay(value: TimeValue): Date | null {
  const [written, year, month, day] = (typeof value === "string" && DAY.exec(value)) || [];
  if (!written) return readInstant(value);
  const date = new Date(Number(year), Number(month) - 1, Number(day));
  return heuteLokal(date) === written ? date : null;
}

const dayMonth = (date: Date, lang: Language) =>
  isGerman(lang)
    ? `${two(date.getDate())}.${two(date.getMonth() + 1)}.`
    : `${two(date.getDate())}/${two(date.getMonth() + 1)}`;
const dayMonthYear = (date: Date, lang: Language) =>
  `${dayMonth(date, lang)}${isGerman(lang) ? "" : "/"}${date.getFullYear()}`;
const clock = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}`;

export const locale = (lang: Language): "de-AT" | "en-GB" => (isGerman(lang) ? "de-AT" : "en-GB");

/** 05.03.2025, 05/03/2025 */
export function fmtDate(value: TimeValue, lang: Language): string {
  const date = readDay(value);
  return date ? dayMonthYear(date, lang) : "—";
}

/** 05.03., 05/03 */
export function fmtDayShort(value: TimeValue, lang: Language): string {
  const date = readDay(value);
  return date ? dayMonth(date, lang) : "";
}

/** 05.03.–07.03., or one day when both are the same */
export function fmtDateRange(start: string | null, end: string | null | undefined, lang: Language): string {
  if (!start) return "";
  const first = fmtDayShort(start, lang);
  return end && end.slice(0, 10) !== start.slice(0, 10) ? `${first}–${fmtDayShort(end, lang)}` : first;
}

/** März 2025, March 2025 */
export function fmtMonthYear(value: TimeValue, lang: Language): string {
  const date = readDay(value);
  return date ? `${names(lang).months[date.getMonth()]}${NBSP}${date.getFullYear()}` : "—";
}

/** 05. März, 05 Mar */
export function fmtDayMonth(value: TimeValue, lang: Language): string {
  const date = readDay(value);
  if (!date) return "";
  return `${two(date.getDate())}${isGerman(lang) ? "." : ""} ${names(lang).shortMonths[date.getMonth()]}`;
}

/** 09:05 */
export function fmtTime(value: TimeValue, _lang?: Language): string {
  const date = readInstant(value);
  return date ? clock(date) : "";
}

/** 5. März, 5 March */
export function fmtLongDay(value: TimeValue, lang: Language): string {
  const date = readDay(value);
  return date ? `${date.getDate()}${isGerman(lang) ? "." : ""} ${names(lang).months[date.getMonth()]}` : "";
}

/** Mittwoch, 5. März; Wednesday 5 March */
export function fmtWeekdayDate(value: TimeValue, lang: Language): string {
  const date = readDay(value);
  if (!date) return "";
  return `${names(lang).weekdays[date.getDay()]}${isGerman(lang) ? "," : ""} ${fmtLongDay(value, lang)}`;
}

function shortWeekdayDate(date: Date, lang: Language): string {
  const weekday = names(lang).weekdays[date.getDay()]!;
  const month = names(lang).shortMonths[date.getMonth()];
  return isGerman(lang)
    ? `${weekday.slice(0, 2)}., ${date.getDate()}. ${month}`
    : `${weekday.slice(0, 3)} ${date.getDate()} ${month}`;
}

/** Mi., 5. März; Wed 5 Mar */
export function fmtWeekdayShort(value: TimeValue, lang: Language): string {
  const date = readDay(value);
  return date ? shortWeekdayDate(date, lang) : "";
}

/** Mi., 5. März, 09:05; Wed 5 Mar, 09:05 */
export function fmtWeekdayTime(value: TimeValue, lang: Language): string {
  const date = value === 0 ? new Date(0) : readInstant(value);
  return date ? `${shortWeekdayDate(date, lang)}, ${clock(date)}` : "";
}

/** 05.03.2025, 09:05 */
export function fmtDateTime(value: TimeValue, lang: Language): string {
  const date = readInstant(value);
  return date ? `${dayMonthYear(date, lang)}, ${clock(date)}` : "—";
}

/**
 * "gerade eben", "5 Min", "gestern"; after six days the date. Within a sentence "vor 5 Min" and "am 05. März". Of a date
 * without a time only the days are known.
 */
export function relativeTime(value: TimeValue, lang: Language, isInSentence = false): string {
  const date = readInstant(value);
  if (!date) return "";
  const isDay = typeof value === "string" && DAY.test(value);
  const count = (unit: "minutes" | "hours" | "days", n: number) =>
    translate(lang, isInSentence ? `time.ago.${unit}` : `time.${unit}`, { n });
  const minutes = Math.round((Date.now() - date.getTime()) / 60_000);
  const hours = Math.round(minutes / 60);
  const days = isDay ? (tageZwischen(value, heuteLokal()) ?? 0) : Math.round(hours / 24);
  if (isDay && days < 1) return translate(lang, "time.today");
  if (!isDay) {
    if (minutes < 1) return translate(lang, "time.justNow");
    if (minutes < 60) return count("minutes", minutes);
    if (hours < 24) return count("hours", hours);
  }
  if (days === 1) return translate(lang, "time.yesterday");
  if (days < 7) return count("days", days);
  const day = fmtDayMonth(value, lang);
  return isInSentence ? translate(lang, "time.ago.date", { day }) : day;
}

/** 0:59, 59:59, 1:00:00 */
export function fmtDuration(ms: number): string {
  const total = Math.floor(ms / 1000);
  const hours = Math.floor(total / 3600);
  const minutes = Math.floor((total % 3600) / 60);
  const seconds = two(total % 60);
  return hours > 0 ? `${hours}:${two(minutes)}:${seconds}` : `${minutes}:${seconds}`;
}

/** The calendar day on this device as YYYY-MM-DD. */
export const heuteLokal = (date: Date = new Date()): string =>
  `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;

/** The day that many months earlier; a day that the month lacks becomes its last. */
export function vorMonaten(months: number, reference: Date = new Date()): string {
  const [year, month] = [reference.getFullYear(), reference.getMonth() - months];
  const lastDay = new Date(year, month + 1, 0).getDate();
  return heuteLokal(new Date(year, month, Math.min(reference.getDate(), lastDay)));
}

/** 1.234,5 or 1,234.5, with every digit the number has */
export function fmtNumber(value: number, lang: Language): string {
  const [whole = "", fraction] = String(Math.abs(value)).split(".");
  const [group, point] = isGerman(lang) ? [".", ","] : [",", "."];
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, group);
  return `${value < 0 ? "-" : ""}${grouped}${fraction ? point + fraction : ""}`;
}

export function fmtDezimal(value: number, decimals: number, lang: Language): string {
  const text = value.toFixed(decimals);
  return isGerman(lang) ? text.replace(".", ",") : text;
}

/** 57 gives "57 %" in German and "57%" in English. */
export const fmtProzent = (value: number, lang: Language): string =>
  `${fmtNumber(value, lang)}${isGerman(lang) ? NBSP : ""}%`;

/** Joins a short label and its value so that no line breaks between them. */
export const zusammen = (...parts: (string | number | null | undefined)[]): string =>
  parts
    .map((part) => String(part ?? "").trim())
    .filter(Boolean)
    .join(NBSP);
