/*
 * Reads tournaments and their competitions from the backend. The list query is built in one place
 * from the shown classes, federation, search text and first-seen time; the listing function then
 * adds the date window, order and limit. The current list is two queries sent together, running
 * and upcoming, joined with the running ones first. Failed reads are thrown, except for the total
 * count used to find the import days, which becomes null.
 */
import { backend } from "@/backend/client";
import { quoteValue, searchPattern } from "@/backend/filters";
import { alleSeiten } from "@/backend/pages";
import { todayUtc } from "@/common/days";
import type { OetvCompetitionRow, OetvTournamentRow } from "@/federation/types";
import type { ClassPrefs } from "./preferences";
import { massenSpiegelungsTage, NEU_FENSTER_MS } from "./tournament-filter";

export const TURNIER_LIMIT = 200;
/** Running tournaments are at most a quarter of a list, and never more than these. */
const LAUFEND_LIMIT = 50;

export interface TournamentListOptions {
  limit?: number;
  federation?: string | null;
  search?: string;
  /** Only tournaments that the calendar first showed at this time or later. */
  neuSeit?: string | null;
  vorbei?: boolean;
  /** False for one list by start day, past tournaments included. */
  upcomingOnly?: boolean;
}

export interface TournamentListResult {
  rows: OetvTournamentRow[];
  /** How many there are without the limit, when known. */
  gesamt: number | null;
}

/**
 * A limit of 200 gives 50 and a limit of 20 gives 5. For 3 the division floors to 0, so the lower
 * bound lifts it to 1.
 */
export const laufendAnteil = (limit: number): number =>
  Math.max(1, Math.min(LAUFEND_LIMIT, Math.floor(limit / 4)));

const SEARCHED = ["name", "location_city", "host_name"];

/**
 * One shown class is enough for a match, while each further filter narrows the result. `classes`
 * must not be empty, or the OR group would have no condition in it; the caller returns before
 * that.
 */
function baseQuery(classes: string[], { federation, search = "", neuSeit }: TournamentListOptions) {
  let query = backend
    .from("oetv_tournaments")
    .select("*", { count: "exact" })
    .or(classes.map((name) => `class_${name}.is.true`).join());
  const text = search.trim();
  const pattern = quoteValue(searchPattern(text));
  if (federation) query = query.eq("federation", federation);
  // A hit in one of the searched columns is enough. A search of nothing but blanks adds no filter.
  if (text) query = query.or(SEARCHED.map((column) => `${column}.imatch.${pattern}`).join());
  if (neuSeit) query = query.gte("first_seen_at", neuSeit);
  return query;
}

async function rowsOf(query: ReturnType<typeof baseQuery>): Promise<TournamentListResult> {
  const { data, count, error } = await query;
  if (error) throw error;
  return { rows: data, gesamt: count };
}

/** The calendar: what runs today first, then what is to come. */
export async function listOetvTournaments(
  prefs: ClassPrefs,
  options: TournamentListOptions = {},
): Promise<TournamentListResult> {
  const classes = Object.entries(prefs).flatMap(([name, isShown]) => (isShown ? name : []));
  if (classes.length === 0) return { rows: [], gesamt: 0 };
  const { limit = TURNIER_LIMIT, vorbei, upcomingOnly } = options;
  const today = todayUtc();
  // Builds a new query per call, so that the filters and limit of the running list stay off the
  // upcoming one.
  const base = () => baseQuery(classes, options);

  if (vorbei) {
    // Tournaments without an end day drop out here, as a comparison with null does not hold.
    return rowsOf(base().lt("end_date", today).order("end_date", { ascending: false }).limit(limit));
  }
  if (upcomingOnly === false) return rowsOf(base().order("start_date").limit(limit));

  // The two sets do not overlap: what starts today counts as upcoming, even if it also ends today.
  // With a limit of 20, up to 5 running ones come first and the upcoming ones fill the rest.
  const [running, upcoming] = await Promise.all([
    rowsOf(
      base()
        .gte("end_date", today)
        .or(`start_date.lt.${today},start_date.is.null`)
        .order("end_date")
        .limit(laufendAnteil(limit)),
    ),
    rowsOf(base().gte("start_date", today).order("start_date").limit(limit)),
  ]);
  // The counts ignore the limits, so 7 running and 100 upcoming give 107 however few rows are
  // returned. Zero is a known count, hence the comparison with null.
  const isCounted = running.gesamt !== null && upcoming.gesamt !== null;
  return {
    rows: [...running.rows, ...upcoming.rows].slice(0, limit),
    gesamt: isCounted ? running.gesamt! + upcoming.gesamt! : null,
  };
}

/**
 * An unknown id gives null, not an error.
 */
export async function getOetvTournament(id: string): Promise<OetvTournamentRow | null> {
  const { data, error } = await backend
    .from("oetv_tournaments")
    .select("*")
    .eq("tournament_id", id)
    .maybeSingle();
  if (error) throw error;
  return data;
}

export async function listOetvCompetitions(tournamentId: string): Promise<OetvCompetitionRow[]> {
  const { data, error } = await backend
    .from("oetv_competitions")
    .select("*")
    .eq("tournament_id", tournamentId)
    .order("name");
  if (error) throw error;
  return data;
}

/** The days of the last week on which the import saw most of the calendar for the first time. */
export async function erstspiegelungsTage(): Promise<Set<string>> {
  const since = new Date(Date.now() - NEU_FENSTER_MS).toISOString();
  // Paging needs a fixed order, or rows could be skipped or read twice between two pages. The
  // second query fetches no rows, only the size of the whole calendar.
  const [seen, all] = await Promise.all([
    alleSeiten((from, to) =>
      backend
        .from("oetv_tournaments")
        .select("first_seen_at")
        .gte("first_seen_at", since)
        .order("tournament_id")
        .range(from, to),
    ),
    backend.from("oetv_tournaments").select("*", { count: "exact", head: true }),
  ]);
  return massenSpiegelungsTage(
    seen.map((row) => row.first_seen_at),
    all.error ? null : all.count,
  );
}
