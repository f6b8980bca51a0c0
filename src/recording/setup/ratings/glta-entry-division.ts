/*
 * Finds the first ranking row of the wanted discipline and turns its level into a division.
 */
import { gltaDisziplinAusKategorie, gltaDivisionAusLevel } from "@/federation/glta/points";
import type { GltaRankingRow } from "@/federation/types";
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
  // Only the first match counts; if its level yields no division, later rows are not tried and the
  // result is null.
  const row = rows.find(({ category_label }) => gltaDisziplinAusKategorie(category_label) === discipline);
  const division = gltaDivisionAusLevel(row?.level);
  return row && division ? { division, row } : null;
}
