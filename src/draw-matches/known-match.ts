import { drawMatchByKey } from "@/federation/draw-matches";
import type { OetvDrawMatchRow } from "@/federation/types";
import { viennaDay } from "@/i18n/dates";
import { loadAndKeep, overTheWeekend } from "@/loading/last-known";

export const drawMatchKey = (tournamentId: string, matchKey: string) => [
  "oetv.match",
  tournamentId,
  matchKey,
];

const lastDay = (row: OetvDrawMatchRow | null): string =>
  row ? (viennaDay(row.scheduled) ?? overTheWeekend()) : "";

/** A match of a draw, null when it is not there any more. The device remembers it until it is played. */
export const loadDrawMatch = (tournamentId: string, matchKey: string): Promise<OetvDrawMatchRow | null> =>
  loadAndKeep(
    drawMatchKey(tournamentId, matchKey),
    () => drawMatchByKey(tournamentId, matchKey, { streng: true }),
    lastDay,
  );
