/*
 * Decides what a team's captain has to do next and where that is done. `phaseErkennen` asks in a
 * fixed order and the first hit wins: a meeting today or ahead in a running season, a planned
 * season that has a row, a deadline within reach, and last the time of year. `lineupSeason` shares
 * the first question through `nextMatchDay`, so both agree on the season being played.
 * `schrittZiel` turns the state into a route. Nothing is loaded here, and callers should build the
 * zones with the same `now` that they pass in.
 */
import type { Href } from "expo-router";
import { tageZwischen } from "@/common/days";
import { viennaDay, viennaToday } from "@/i18n/dates";
import { AUFGEBOT, begegnungZiel } from "../../links";
import { eigeneBegegnungen, naechsteBegegnung } from "../meeting-view";
import type { MeetingRow, SeasonDate, TeamId } from "../rows";
import type { TeamRow } from "../teams";
import { newestOf, type SeasonZones } from "./zones";

/** A captain's year. */
export const PHASEN = ["raster", "meldung", "zusammenfuehren", "abwaegen", "spieltag"] as const;
export type Phase = (typeof PHASEN)[number];

/**
 * `Object.fromEntries` forgets which keys it was given. The cast restores them, so that each phase
 * maps to its own literal text key, such as `mm.phase.name.raster`.
 */
const textsOf = <Part extends "name" | "schritt" | "text">(part: Part) =>
  Object.fromEntries(PHASEN.map((phase) => [phase, `mm.phase.${part}.${phase}`])) as {
    [P in Phase]: `mm.phase.${Part}.${P}`;
  };

export const PHASE_NAME = textsOf("name");
/** What to do next. */
export const PHASE_SCHRITT = textsOf("schritt");
export const PHASE_TEXT = textsOf("text");

/** From so many days before a deadline on, the entry comes first. */
const MELDUNG_VORLAUF_TAGE = 42;
/**
 * `getMonth` counts from 0, so a month below 2 is January or February.
 */
const MARCH = 2;

export interface CaptainPhaseState {
  phase: Phase;
  saison: string | null;
  /** The team that the next step works on. */
  teamId: TeamId | null;
  /**
   * Today's meeting in "spieltag", else the next one. In "zusammenfuehren" it may be null, and in
   * "raster" and "meldung" it is.
   */
  begegnung: MeetingRow | null;
  /** The deadline ahead. */
  termin: SeasonDate | null;
}

/** What is due in a season that runs; null when the team has played all of it. */
function nextMatchDay(
  seasons: readonly TeamRow[],
  meetings: readonly MeetingRow[],
  { laeuft }: SeasonZones,
  now: Date,
) {
  const today = viennaToday(now);
  for (const { saison } of laeuft) {
    const teamId = seasons.find(({ season_name }) => season_name === saison)?.team_id;
    if (!teamId) continue;
    // Today comes before the next meeting and is compared by the day in Vienna, not by the hour: a
    // match of 10:00 still makes it "spieltag" at 18:00.
    const onToday = eigeneBegegnungen(meetings, teamId).find(
      ({ scheduled }) => viennaDay(scheduled) === today,
    );
    if (onToday) return { phase: "spieltag", saison, teamId, begegnung: onToday } as const;
    const next = naechsteBegegnung(meetings, teamId, now);
    if (next) return { phase: "abwaegen", saison, teamId, begegnung: next } as const;
  }
  return null;
}

/**
 * The season whose lineups a team plans: the one that it plays until its last match day is over, then the next. Wishes
 * are asked for the same one.
 */
export const lineupSeason = (
  seasons: readonly TeamRow[],
  meetings: readonly MeetingRow[],
  zones: SeasonZones,
  now = new Date(),
): string | null => nextMatchDay(seasons, meetings, zones, now)?.saison ?? zones.planungsSaison;

/** What a captain is at. `seasons` are one team's rows, `dates` those of its federation. */
export function phaseErkennen(
  seasons: readonly TeamRow[],
  meetings: readonly MeetingRow[],
  zones: SeasonZones,
  dates: readonly SeasonDate[],
  now = new Date(),
): CaptainPhaseState | null {
  if (seasons.length === 0) return null;
  const today = viennaToday(now);
  const teamIn = (season: string | null) => seasons.find(({ season_name }) => season_name === season);
  const none = { begegnung: null, termin: null };

  const due = nextMatchDay(seasons, meetings, zones, now);
  // `due` has to be spread last, so that its meeting replaces the null from `none`.
  if (due) return { ...none, ...due };

  const planned = zones.planungsSaison;
  // The planned season may have no row yet. The steps then work on the team's row from its latest
  // past season, or on its newest row if none is past.
  const last = teamIn(zones.archiv[0]?.saison ?? null) ?? newestOf(seasons);
  const state = { ...none, saison: planned, teamId: last.team_id };

  // The running seasons are searched too, because a season without meetings can count as running
  // and be the planned one at once.
  if ([...zones.laeuft, ...zones.naechste].some(({ saison, angelegt }) => angelegt && saison === planned)) {
    const teamId = teamIn(planned)?.team_id;
    const begegnung = teamId ? naechsteBegegnung(meetings, teamId, now) : null;
    return { ...state, phase: "zusammenfuehren", teamId: teamId ?? last.team_id, begegnung };
  }

  const ofPlan = dates.filter(({ saison }) => saison === planned);
  const termin = nextDeadline(ofPlan, today);
  if (termin) return { ...state, phase: "meldung", termin };
  // A known closing date counts here even when it is over. The guess by month is only for seasons
  // whose date nobody has entered; otherwise a deadline missed on 12 January would still show
  // "meldung" on the 13th.
  const isDeadlineKnown = ofPlan.some(({ art }) => art === "meldeschluss");
  const isEntryTime = !isDeadlineKnown && planned !== null && now.getMonth() < MARCH;
  return { ...state, phase: isEntryTime ? "meldung" : "raster" };
}

function nextDeadline(dates: readonly SeasonDate[], today: string): SeasonDate | null {
  const ahead = dates.flatMap((date) => {
    const days = tageZwischen(today, date.datum);
    const isDeadline = date.art === "meldeschluss" || date.art === "nachmeldung";
    // The deadline's own day, with 0 days left, still counts. Past days and dates that give no
    // number drop out.
    return isDeadline && days !== null && days >= 0 ? { date, days } : [];
  });
  const [next] = ahead.sort((a, b) => a.days - b.days);
  // The list is sorted, so if the nearest deadline is more than 42 days off, the others are too.
  return next && next.days <= MELDUNG_VORLAUF_TAGE ? next.date : null;
}

/** Where the next step is done. */
export function schrittZiel({ phase, saison, teamId, begegnung }: CaptainPhaseState): Href | null {
  if (!teamId) return null;
  const params = { teamId };
  const plan = { pathname: "/mm/plan/[teamId]", params } as const;
  switch (phase) {
    case "raster":
      return { pathname: "/mm/kader/[teamId]", params };
    case "meldung":
      return { pathname: "/mm/meldung/[teamId]", params: { ...params, ...(saison ? { saison } : {}) } };
    case "zusammenfuehren":
      // Without a meeting ahead there is nothing to fill the matrix with, so the step leads to the
      // plan.
      return begegnung ? { pathname: "/mm/matrix/[teamId]", params } : plan;
    case "abwaegen":
      return begegnung ? begegnungZiel(begegnung.meeting_id, teamId, AUFGEBOT) : plan;
    case "spieltag":
      return begegnung
        ? { pathname: "/mm/live/[meetingId]", params: { meetingId: begegnung.meeting_id, team: teamId } }
        : "/mm/spieltage";
  }
}
