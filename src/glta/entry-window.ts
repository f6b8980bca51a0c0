import type { GltaTournamentRow } from "@/federation/types";

/** Whether a tournament takes entries. Times are milliseconds since 1970. */
export type EntryWindowState =
  { art: "unbekannt" } | { art: "oeffnet"; um: number; in: number } | { art: "offen"; seit: number };

type Opening = Pick<GltaTournamentRow, "entry_opens">;

export function meldebeginn({ entry_opens }: Opening): number | null {
  const um = Date.parse(entry_opens ?? "");
  return Number.isNaN(um) ? null : um;
}

export function meldeLage(tournament: Opening, jetzt: number): EntryWindowState {
  const um = meldebeginn(tournament);
  if (um === null) return { art: "unbekannt" };
  return um > jetzt ? { art: "oeffnet", um, in: um - jetzt } : { art: "offen", seit: jetzt - um };
}
