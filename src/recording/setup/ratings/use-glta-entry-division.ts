/*
 * Loads the rankings of the linked GLTA player and picks the user's division for a discipline from
 * them.
 */
import { getMyGltaLink } from "@/federation/glta/link";
import { gltaEntryRankings } from "@/federation/glta/players";
import type { GltaRankingRow } from "@/federation/types";
import { useLoad } from "@/loading/use-load";
import type { Discipline } from "@/store/types";
import { type GltaEntryDivision, gltaEntryDivision } from "./glta-entry-division";

async function ownRankings(): Promise<GltaRankingRow[]> {
  const ref = (await getMyGltaLink())?.glta_player_ref;
  // Without a linked player number no rankings are requested.
  return ref ? gltaEntryRankings(ref) : [];
}

export function useGltaEntryDivision(discipline: Discipline, enabled: boolean): GltaEntryDivision | null {
  // The key leaves out the discipline, since the rows are filtered afterwards.
  const { data } = useLoad(enabled ? "rankings" : null, ownRankings, "once");
  return gltaEntryDivision(data ?? [], discipline);
}
