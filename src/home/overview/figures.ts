import { type Disziplin, nachDisziplin } from "@/federation/discipline";
import { type FormValue, formAlsWertung } from "@/federation/rating/form";
import type { UpcomingEvent } from "@/federation/upcoming-event";
import { weltDerAkte } from "@/matches/file/status";
import type { MyMatch } from "@/matches/history/my-match";
import { chronologisch } from "@/matches/history/order";
import { discardedIn, recordOf, siegquote } from "@/matches/history/scope";
import type { AppWorld, WorldAvailability } from "@/session/types";
import type { MatchRow } from "@/store/types";
import type { PillTone } from "@/ui/view-kit/pill";

// --- The year's record ---

export interface DisciplineRecord {
  /** Decided matches that were played and are part of the rating. */
  partien: number;
  siege: number;
  niederlagen: number;
  /** Share of wins in whole percent; null without a match. */
  quote: number | null;
  /** Played matches that are left out. */
  gestrichen: number;
}

export type YearRecord = Record<Disziplin, DisciplineRecord>;

export function jahresBilanz(matches: readonly MyMatch[], jahr: number): YearRecord {
  const ofYear = matches.filter(({ playedOn }) => playedOn.startsWith(String(jahr)));
  const bilanz = (disziplin: Disziplin): DisciplineRecord => {
    const played = nachDisziplin(ofYear, disziplin);
    const record = recordOf(played);
    return {
      partien: record.played,
      siege: record.wins,
      niederlagen: record.losses,
      quote: siegquote(record),
      gestrichen: discardedIn(played),
    };
  };
  return { einzel: bilanz("einzel"), doppel: bilanz("doppel") };
}

export const bilanzBelegt = ({ partien }: DisciplineRecord): boolean => partien > 0;

// --- Matches and tournaments ---

/** The newest `n` matches of each discipline. `tiefe` tells how late in its tournament a match was. */
export function letzteMatches(
  matches: readonly MyMatch[],
  n = 2,
  tiefe?: (match: MyMatch) => number | null,
): MyMatch[] {
  const newest = chronologisch(matches);
  const first = (disziplin: Disziplin) => {
    // Rounds only decide within a day, and to find them for a whole career takes long.
    const lastDay = nachDisziplin(newest, disziplin)[n - 1]?.playedOn.slice(0, 10) ?? "";
    const recent = newest.filter(({ playedOn }) => playedOn.slice(0, 10) >= lastDay);
    return nachDisziplin(chronologisch(recent, tiefe), disziplin).slice(0, Math.max(0, n));
  };
  return chronologisch([...first("einzel"), ...first("doppel")], tiefe);
}

/** The next tournament of this world. The events may have been read on an earlier day. */
export const naechstesTurnier = (
  events: readonly UpcomingEvent[],
  world: AppWorld,
  today: string,
): UpcomingEvent | null =>
  events.find(
    ({ quelle, startDate, endDate }) =>
      (quelle === "glta") === (world === "glta") && (endDate || startDate || today) >= today,
  ) ?? null;

/** The match to go on recording. One that the other world shows is left to it. */
export const runningMatch = (
  matches: readonly MatchRow[],
  world: AppWorld,
  available: WorldAvailability,
): MatchRow | undefined =>
  matches.find((match) => {
    const welt = weltDerAkte(match);
    return match.status === "live" && (!welt || welt === world || !available[welt]);
  });

/** A day without a time is noon, so that no time zone moves it. */
export function lokalesDatum(text: string | null | undefined): Date | null {
  if (!text) return null;
  const date = new Date(text.length <= 10 ? `${text}T12:00` : text);
  return Number.isNaN(date.getTime()) ? null : date;
}

// --- Ratings as the card writes them, with two decimals and a comma in every language ---

export const fmtItnKarte = (itn: number): string => itn.toFixed(2).replace(".", ",");

/** Adding 0 turns −0 into 0. */
export const rundeKarte = (value: number): number => Number(value.toFixed(2)) + 0;

export function fmtItnDeltaKarte(delta: number): string {
  const rounded = rundeKarte(delta);
  const sign = rounded > 0 ? "+" : rounded < 0 ? "−" : "±";
  return sign + fmtItnKarte(Math.abs(rounded));
}

/** A falling ITN is a better one. */
export function deltaTon(delta: number): PillTone {
  if (delta === 0) return "neutral";
  return delta < 0 ? "positive" : "negative";
}

/** The ITN that the user plays like, where it is another than the official one. */
export function formKarteZahl(itn: number | null, form: FormValue | null | undefined): string | null {
  const rating = formAlsWertung(itn, form);
  return rating?.art === "wertung" ? fmtItnKarte(rating.wert) : null;
}
