/*
 * Turns raw winner rows into ordered groups for display. bewerbTeile reads discipline, gender and
 * division from the event's label, and the three lists below fix the order in which they appear.
 */
import type { GltaWinnerRow } from "@/federation/types";
import { bewerbTeile, type EventLabelParts } from "./event-label";

export interface WinnerLine extends Pick<EventLabelParts, "division"> {
  row_idx: number;
  event: string | null;
  players: string[];
}

export interface WinnerGroup extends Pick<EventLabelParts, "disziplin" | "geschlecht"> {
  zeilen: WinnerLine[];
}

/**
 * The order here is the order on the page, with null last for what the label did not tell. A value
 * missing from DISCIPLINES or GENDERS would match no group and its winners would vanish.
 */
const DISCIPLINES = ["singles", "doubles", null] as const;
const GENDERS = ["men", "women", "mixed", "ag", null] as const;
const DIVISIONS = ["OPEN", "A", "B", "C", "D", null] as const;

/** The winners of a tournament, those of one discipline and gender together, best division first. */
export function winnerGroups(rows: readonly GltaWinnerRow[]): WinnerGroup[] {
  // Only rows whose first cell is exactly "1" and that name a player count. Sorting happens before
  // grouping, and filter keeps that order, so every group is already sorted by division and then
  // by row_idx.
  const won = rows
    .filter(({ cells, players }) => cells?.[0] === "1" && players?.length)
    .map(({ row_idx, event, players }) => ({ row_idx, event, players: players ?? [], ...bewerbTeile(event) }))
    .sort((a, b) => DIVISIONS.indexOf(a.division) - DIVISIONS.indexOf(b.division) || a.row_idx - b.row_idx);
  return DISCIPLINES.flatMap((disziplin) =>
    GENDERS.map((geschlecht) => ({
      disziplin,
      geschlecht,
      zeilen: won.filter((line) => line.disziplin === disziplin && line.geschlecht === geschlecht),
    })),
  ).filter(({ zeilen }) => zeilen.length > 0);
}

/** Some winners carry a remark in brackets after their name. */
export const cleanName = (name: string): string => name.replace(/\s*(\([^()]*\)|\[[^[\]]*\])\s*$/, "").trim();
