/*
 * Looks up tournaments by name, in batches and page by page.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { alleSeiten } from "@/backend/pages";
import type { OetvTournamentRow } from "@/federation/types";

const NAMES_AT_ONCE = 60;

export type NamedTournament = Pick<OetvTournamentRow, "tournament_id" | "name" | "start_date" | "end_date">;

/** The tournaments that are called so; several may share a name. */
export async function turniereZuNamen(names: readonly string[]): Promise<NamedTournament[]> {
  // Trims names, drops blank ones and removes repeats; if none remain, no query is sent.
  const distinct = [...new Set(names.flatMap((name) => name.trim() || []))];
  const found: NamedTournament[] = [];
  // 130 names make three rounds of 60, 60 and 10, which bounds the length of each filter.
  for (let start = 0; start < distinct.length; start += NAMES_AT_ONCE) {
    const called = inList(distinct.slice(start, start + NAMES_AT_ONCE));
    // The fixed order by id keeps rows from shifting between pages.
    const rows = await alleSeiten((from, to) =>
      backend
        .from("oetv_tournaments")
        .select("tournament_id, name, start_date, end_date")
        .filter("name", "in", called)
        .order("tournament_id")
        .range(from, to),
    );
    found.push(...rows);
  }
  return found;
}
