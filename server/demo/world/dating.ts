import { tageZwischen } from "@/common/days";
import { dayAfter, TODAY } from "./days";

/** Around today every day keeps its distance; further away it keeps its weekday. */
const EXACT = { from: -7, to: 3 };

const weekdayOf = (day: string): number => new Date(`${day}T00:00:00Z`).getUTCDay();

function lastSunday(year: string, month: string): string {
  const last = `${year}-${month}-31`;
  return dayAfter(last, -weekdayOf(last));
}

/** A time in Vienna as the backend stores it. */
function viennaTime(day: string, clock: string): string {
  const year = day.slice(0, 4);
  const isSummer = day >= lastSunday(year, "03") && day < lastSunday(year, "10");
  return new Date(`${day}T${clock}+0${isSummer ? 2 : 1}:00`).toISOString();
}

/** Turns the days of the story into those around a real day. */
class Calendar {
  private readonly days = new Map<string, string>();
  /** How long the weekday of the story has passed. */
  private readonly lateness: number;

  constructor(private readonly today: string) {
    this.lateness = (weekdayOf(today) - weekdayOf(TODAY) + 7) % 7;
  }

  dayOf(day: string): string {
    const known = this.days.get(day);
    if (known) return known;
    const distance = tageZwischen(TODAY, day) ?? 0;
    const back = distance < EXACT.from ? this.lateness : 0;
    const ahead = distance > EXACT.to ? (7 - this.lateness) % 7 : 0;
    const real = dayAfter(this.today, distance - back + ahead);
    this.days.set(day, real);
    return real;
  }

  date<Value>(value: Value): Value {
    if (typeof value === "string") return this.dateText(value) as Value;
    if (Array.isArray(value)) return value.map((item) => this.date(item)) as Value;
    if (typeof value !== "object" || value === null) return value;
    // Most of the time goes into millions of small values, so nothing is made on the way but the copy.
    const dated = {} as Value;
    for (const key in value) dated[key] = this.date(value[key]);
    return dated;
  }

  private dateText(text: string): string {
    if (text.charCodeAt(4) !== 45 || !/^\d{4}-\d\d-\d\d(T[\d:.]+Z)?$/.test(text)) return text;
    const day = this.dayOf(text.slice(0, 10));
    return text.length === 10 ? day : viennaTime(day, text.slice(11, -1));
  }
}

/** The same rows with all their days and times moved to where `today` is today. */
export const datedAround = <Rows>(today: string, rows: Rows): Rows => new Calendar(today).date(rows);
