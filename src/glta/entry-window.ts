/*
 * Works out when a tournament's entry opens, how that lies to a given moment, and when reminders
 * are due. `meldebeginn` turns the stored text into milliseconds, and the window state and the
 * check for reminders both build on it, with null for an unknown opening. The current time is
 * passed in, so the functions read no clock.
 */
import type { GltaTournamentRow } from "@/federation/types";
import { isPlainDay } from "@/i18n/dates";

/** Whether a tournament takes entries. Times are milliseconds since 1970. */
export type EntryWindowState =
  { art: "unbekannt" } | { art: "oeffnet"; um: number; in: number } | { art: "offen"; seit: number };

type Opening = Pick<GltaTournamentRow, "entry_opens">;

/** A day without a time begins where the phone is. */
export function meldebeginn({ entry_opens }: Opening): number | null {
  // A date alone would be parsed as midnight UTC; with a time and no zone it is read as local
  // time. A null opening becomes an empty text, which does not parse and ends as null.
  const um = Date.parse(isPlainDay(entry_opens) ? `${entry_opens?.trim()}T00:00` : (entry_opens ?? ""));
  return Number.isNaN(um) ? null : um;
}

export function meldeLage(tournament: Opening, jetzt: number): EntryWindowState {
  const um = meldebeginn(tournament);
  if (um === null) return { art: "unbekannt" };
  // At the very moment of opening the entry already counts as open, with `seit` at 0.
  return um > jetzt ? { art: "oeffnet", um, in: um - jetzt } : { art: "offen", seit: jetzt - um };
}

/** How many minutes before the entry opens somebody is reminded. */
export const VORLAUF_MINUTEN = [60, 5] as const;

const MINUTE_MS = 60_000;

/**
 * Keeps the order of the lead times, so the earlier reminder comes first.
 */
export const zeitpunkte = (um: number): number[] =>
  VORLAUF_MINUTEN.map((minutes) => um - minutes * MINUTE_MS);

/**
 * One reminder still ahead is enough. At exactly 5 minutes before the opening none is left,
 * because the comparison is strict.
 */
export function erinnerungMoeglich(tournament: Opening, jetzt: number): boolean {
  const um = meldebeginn(tournament);
  return um !== null && zeitpunkte(um).some((time) => time > jetzt);
}

export interface RemainingTime {
  wert: number;
  einheit: "tag" | "stunde" | "minute";
}

/**
 * The unit is chosen after rounding to minutes: 59.6 minutes become 60 and are told as 1 hour.
 * 1439 minutes are still told as 24 hours, 1440 as 1 day. A negative rest counts as 0 minutes.
 */
export function restText(ms: number): RemainingTime {
  const minutes = Math.max(0, Math.round(ms / MINUTE_MS));
  if (minutes >= 1440) return { wert: Math.round(minutes / 1440), einheit: "tag" };
  if (minutes >= 60) return { wert: Math.round(minutes / 60), einheit: "stunde" };
  return { wert: minutes, einheit: "minute" };
}
