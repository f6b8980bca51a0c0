import type { OetvMatchRow } from "@/federation/types";
import { type DisziplinWahl, geltendeWahl, nurDisziplin } from "@/matches/discipline";
import { saisonvergleich } from "./report";
import { ausOetvZeile, disziplinenImJahr, jahresliste, startJahr } from "./rows";
import type { SeasonComparison, SeasonRow } from "./types";

export interface ChosenSeason {
  /** All seasons, which the report looks back on. */
  rows: SeasonRow[];
  vergleich: SeasonComparison;
}

/** The season of the year asked for, or of the one to begin with, in the discipline that was chosen. */
export function chosenSeason(
  matches: readonly OetvMatchRow[],
  wanted: number,
  heute: string,
  wahl: DisziplinWahl,
): ChosenSeason {
  const rows = matches.map(ausOetvZeile);
  const jahr = jahresliste(rows, heute).includes(wanted) ? wanted : startJahr(rows, heute);
  const disziplin = nurDisziplin(geltendeWahl(wahl, disziplinenImJahr(rows, jahr, null)));
  return { rows, vergleich: saisonvergleich(rows, jahr, heute, disziplin) };
}
