import { tagPlus } from "@/federation/days";

export const dayAfter = (day: string, days: number): string => tagPlus(day, days) as string;

export const yearOf = (day: string): number => Number(day.slice(0, 4));

/** The same day of the month, one year earlier. */
export const yearBefore = (day: string): string =>
  dayAfter(`${yearOf(day) - 1}${day.slice(4, 8)}01`, Number(day.slice(8, 10)) - 1);

/** 0 is Sunday. */
const weekdayOf = (day: string): number => new Date(`${day}T00:00:00Z`).getUTCDay();

export const SATURDAY = 6;

/** The first such weekday on or after a day. */
export const nextWeekday = (day: string, weekday: number): string =>
  dayAfter(day, (weekday - weekdayOf(day) + 7) % 7);

function lastSunday(year: number, month: string): string {
  const last = `${year}-${month}-31`;
  return dayAfter(last, -weekdayOf(last));
}

/** A clock time in Vienna as the backend stores it. */
export function viennaTime(day: string, clock: string): string {
  const year = yearOf(day);
  const isSummer = day >= lastSunday(year, "03") && day < lastSunday(year, "10");
  return new Date(`${day}T${clock}:00+0${isSummer ? 2 : 1}:00`).toISOString();
}

/** How the federation writes that only the day is settled. */
export const TIME_OPEN = "23:59";
