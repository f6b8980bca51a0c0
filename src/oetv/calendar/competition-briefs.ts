/*
 * Reads the competitions of many tournaments in chunks of ids, each chunk page by page, and groups
 * the collected rows by tournament.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { inPages } from "@/backend/pages";
import { groupBy } from "@/common/group-by";
import type { OetvCompetitionRow } from "@/federation/types";

/** What a tournament's card tells of a competition. */
export type CompetitionBrief = Pick<OetvCompetitionRow, "name" | "fed_rank_from" | "fed_rank_to">;

const CHUNK = 100;

/** The competitions of each tournament. Those that cannot be read are left out. */
export async function bewerbeJeTurnier(ids: readonly string[]): Promise<Map<string, CompetitionBrief[]>> {
  // An id given twice would otherwise be asked for in two chunks and could bring its competitions
  // twice.
  const distinct = [...new Set(ids)];
  const rows: (CompetitionBrief & { tournament_id: string })[] = [];
  for (let start = 0; start < distinct.length; start += CHUNK) {
    // 250 ids make three queries, of 100, 100 and 50. Pages are cut by position, so the rows need
    // the fixed order by `competition_id`.
    const { data } = await inPages((from, to) =>
      backend
        .from("oetv_competitions")
        .select("tournament_id, name, fed_rank_from, fed_rank_to")
        .filter("tournament_id", "in", inList(distinct.slice(start, start + CHUNK)))
        .order("competition_id")
        .range(from, to),
    );
    rows.push(...(data ?? []));
  }
  // A tournament without rows has no entry here, not an empty list.
  return groupBy(rows, (row) => row.tournament_id);
}
