import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { OetvPlayerMatchRow } from "../types";
import { applyItnChange } from "./itn";
import { type ItnHistoryRow, type ItnSeries, itnVerlauf, ordneTag } from "./itn-history";

/** What the ITN history of any player is read from. */
export type RatedMatchRow = Pick<
  OetvPlayerMatchRow,
  "player_id" | "played_on" | "fed_rank" | "fed_rank_delta" | "discarded" | "result"
> & { event?: string | null };

/** The federation gives other players' matches without the ITN after them. */
export const fremdeAlsItnZeile = (row: RatedMatchRow): ItnHistoryRow => ({
  played_on: row.played_on,
  result: row.result,
  discarded: row.discarded,
  tournament: row.event,
  itn_before: row.fed_rank,
  itn_delta: row.fed_rank_delta,
  itn_after: row.fed_rank === null ? null : applyItnChange(row.fed_rank, row.fed_rank_delta ?? 0),
});

export const fremdeItnVerlauf = (rows: readonly RatedMatchRow[], ab?: string | null): ItnSeries =>
  itnVerlauf(rows.map(fremdeAlsItnZeile), ab);

/** The ITN that a player had before the first match of the day. */
export function fremdeItnVorTag(rows: readonly RatedMatchRow[], tag: string): number | null {
  const day = tag.slice(0, 10);
  return fremdeItnVerlauf(rows).punkte.findLast(({ date }) => date.slice(0, 10) < day)?.itn ?? null;
}

/** The same for several players; those without a rated match before the day are missing. */
export function fremdeItnStaendeVorTag(rows: readonly RatedMatchRow[], tag: string): Map<string, number> {
  const staende = new Map<string, number>();
  for (const id of new Set(rows.map((row) => row.player_id))) {
    const itn = fremdeItnVorTag(
      rows.filter((row) => row.player_id === id),
      tag,
    );
    if (itn !== null) staende.set(id, itn);
  }
  return staende;
}

/**
 * Newest first, as they are given. Within a day the ITN values tell which match came after which, once the federation
 * has combined them.
 */
export function ordneFremdePartien<Row extends RatedMatchRow>(rows: readonly Row[]): Row[] {
  const days = [...groupBy(rows, ({ played_on }) => played_on?.slice(0, 10) ?? "")];
  return days
    .sort(([a], [b]) => compareText(b, a))
    .flatMap(([, played]) =>
      ordneTag(played.map((row) => ({ ...fremdeAlsItnZeile(row), row })).reverse())
        .map(({ row }) => row)
        .reverse(),
    );
}
