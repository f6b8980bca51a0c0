import { compareText } from "@/common/compare-text";
import { nachJahr } from "@/matches/tour-stats/by-month";
import { OHNE_WERT } from "@/ui/display";
import type { OwnDiscard } from "./load-discards";
import type { OpponentDiscard } from "./opponent-discards";

/** Whose rating a result was taken out of. */
export type DiscardSide = "eigene" | "gegner";

/** A discarded result as the lists show it. */
export interface DiscardRow {
  key: string;
  wann: string | null;
  wo: string | null;
  wer: string | null;
  werItn: number | null;
  ergebnis: string | null;
  /** What it would have cost the player. */
  kosten: number | null;
}

export const eigeneAlsZeile = (row: OwnDiscard): DiscardRow => ({
  key: row.matchKey,
  wann: row.playedOn,
  wo: row.event,
  wer: row.gegner,
  werItn: row.gegnerItn,
  ergebnis: row.result,
  kosten: row.delta,
});

export const gegnerAlsZeile = (row: OpponentDiscard): DiscardRow => ({
  key: row.match_key,
  wann: row.played_on,
  wo: null,
  wer: row.opponent_name,
  werItn: null,
  ergebnis: row.result,
  kosten: null,
});

export interface DiscardYear {
  jahr: string;
  zeilen: DiscardRow[];
}

/** Newest first; what has no day stands at the end. */
export function streichungenJeJahr(rows: readonly DiscardRow[]): DiscardYear[] {
  const newestFirst = [...rows].sort((a, b) => compareText(b.wann ?? "", a.wann ?? ""));
  return nachJahr(newestFirst, ({ wann }) => wann).map(({ jahr, zeilen }) => ({
    jahr: jahr ?? OHNE_WERT,
    zeilen,
  }));
}
