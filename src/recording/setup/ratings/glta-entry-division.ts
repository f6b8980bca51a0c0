import { getMyGltaLink } from "@/federation/glta/link";
import { gltaEntryRankings } from "@/federation/glta/players";
import { gltaDisziplinAusKategorie, gltaDivisionAusLevel } from "@/federation/glta/points";
import type { GltaRankingRow } from "@/federation/types";
import { useLoad } from "@/loading/use-load";
import type { Discipline, GltaDivision } from "@/store/types";

/** Where the GLTA ranks the user, and the ranking that says so. */
export interface GltaEntryDivision {
  division: GltaDivision;
  row: GltaRankingRow;
}

export function gltaEntryDivision(
  rows: readonly GltaRankingRow[],
  discipline: Discipline,
): GltaEntryDivision | null {
  const row = rows.find(({ category_label }) => gltaDisziplinAusKategorie(category_label) === discipline);
  const division = gltaDivisionAusLevel(row?.level);
  return row && division ? { division, row } : null;
}

async function ownRankings(): Promise<GltaRankingRow[]> {
  const ref = (await getMyGltaLink())?.glta_player_ref;
  return ref ? gltaEntryRankings(ref) : [];
}

export function useGltaEntryDivision(discipline: Discipline, enabled: boolean): GltaEntryDivision | null {
  const { data } = useLoad(enabled ? "rankings" : null, ownRankings, "once");
  return gltaEntryDivision(data ?? [], discipline);
}
