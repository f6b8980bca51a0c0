/*
 * Reads GLTA tournaments and their events, entries and winners, and puts events and entry lists in
 * order. The calendar and the entries go through alleSeiten in ranges, the others are single
 * queries. Their errors are thrown, so null or an empty list means that nothing was found. Only
 * the calendar is memoised.
 */
import { backend } from "@/backend/client";
import { memo } from "@/backend/memo";
import { alleSeiten } from "@/backend/pages";
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { GltaEntryRow, GltaEventRow, GltaTournamentRow, GltaWinnerRow } from "../types";

/**
 * Many tournaments start on the same day, so guid settles ties. Without it the order could differ
 * between two page requests, and rows could be repeated or lost.
 */
const loadCalendar = () =>
  alleSeiten((from, to) =>
    backend
      .from("glta_tournaments")
      .select("*")
      .eq("kind", "tournament")
      .order("date_from", { nullsFirst: false })
      .order("guid")
      .range(from, to),
  );

/** The tour's whole calendar, earliest tournament first. */
export const listGltaTournaments = memo("listGltaTournaments", loadCalendar, 10 * 60_000);

export async function getGltaTournament(guid: string): Promise<GltaTournamentRow | null> {
  // An unknown guid is no error for maybeSingle; data is then null.
  const { data, error } = await backend.from("glta_tournaments").select("*").eq("guid", guid).maybeSingle();
  if (error) throw error;
  return data;
}

// --- Events ---

/** The event's number in its link on the federation's site. */
export function bewerbsNummer(href: string | null | undefined): number | null {
  // "?a=1&EVENT=10" gives 10, while "?event=x" gives null because digits are required.
  const [, number] = /[?&]event=(\d+)/i.exec(href ?? "") ?? [];
  return number ? Number(number) : null;
}

/** In the federation's own order; events without a number come last. */
export function sortiereBewerbe<Event extends Pick<GltaEventRow, "href">>(events: readonly Event[]): Event[] {
  // Two events without a number get the same place, their difference is 0, and the comparison of
  // links decides.
  const place = ({ href }: Event) => bewerbsNummer(href) ?? Number.MAX_SAFE_INTEGER;
  return [...events].sort((a, b) => place(a) - place(b) || compareText(a.href, b.href));
}

export async function listGltaEvents(tournamentGuid: string): Promise<GltaEventRow[]> {
  const { data, error } = await backend.from("glta_events").select("*").eq("tournament_guid", tournamentGuid);
  if (error) throw error;
  return sortiereBewerbe(data);
}

// --- Entries and winners ---

/** The entry list of each event, by the event's link. */
export function gruppiereEntries(rows: readonly GltaEntryRow[]): Map<string, GltaEntryRow[]> {
  const lists = groupBy(rows, (row) => row.event_href);
  // Rows may be passed in any order, since each list is sorted by row_idx here.
  for (const list of lists.values()) list.sort((a, b) => a.row_idx - b.row_idx);
  return lists;
}

export async function gltaEntriesFor(tournamentGuid: string): Promise<Map<string, GltaEntryRow[]>> {
  const rows = await alleSeiten((from, to) =>
    backend
      .from("glta_entries")
      .select("*")
      .eq("tournament_guid", tournamentGuid)
      .order("event_href")
      .order("row_idx")
      .range(from, to),
  );
  return gruppiereEntries(rows);
}

export interface EntryCount {
  zeilen: number;
  paare: number;
  /** Entries of one player: in doubles somebody who still looks for a partner. */
  solo: number;
  doppel: boolean;
}

export function meldezahl(
  entries: readonly Pick<GltaEntryRow, "names">[],
  hasDoublesEvent: boolean,
): EntryCount {
  // Ann/Bea and Cat make zeilen 2, paare 1 and solo 1. A single pair is enough to set doppel, even
  // when no doubles event is known.
  const paare = entries.filter(({ names }) => names.length > 1).length;
  return {
    zeilen: entries.length,
    paare,
    solo: entries.length - paare,
    doppel: hasDoublesEvent || paare > 0,
  };
}

export async function listGltaWinners(tournamentGuid: string): Promise<GltaWinnerRow[]> {
  const { data, error } = await backend
    .from("glta_winners")
    .select("*")
    .eq("tournament_guid", tournamentGuid)
    .order("row_idx");
  if (error) throw error;
  return data;
}
