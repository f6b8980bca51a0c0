import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import type { OetvTournamentRow } from "@/federation/types";

const NAMES_AT_ONCE = 60;

type NamedTournament = Pick<OetvTournamentRow, "tournament_id" | "name" | "start_date" | "end_date">;

/** The tournaments that are called so; several may share a name. */
export async function turniereZuNamen(names: readonly string[]): Promise<NamedTournament[]> {
  const distinct = [...new Set(names.flatMap((name) => name.trim() || []))];
  const found: NamedTournament[] = [];
  for (let start = 0; start < distinct.length; start += NAMES_AT_ONCE) {
    const { data, error } = await backend
      .from("oetv_tournaments")
      .select("tournament_id, name, start_date, end_date")
      .filter("name", "in", inList(distinct.slice(start, start + NAMES_AT_ONCE)))
      .limit(1000);
    if (error) throw error;
    found.push(...data);
  }
  return found;
}
