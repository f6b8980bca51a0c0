import type { StatsSnapshot } from "@/store/stats-snapshot";
import type { Side } from "@/store/types";
import { publishedMatch } from "./published-match";
import { snapshotFrom } from "./published-stats";
import { type DrawAnchor, payloadOf, recordingsFor } from "./recordings";
import type { OetvMatchRecordingRow } from "./types";

/** What others see of a published recording. */
export interface RecordingSummary {
  /** Who recorded the match. */
  name: string | null;
  stats: StatsSnapshot | null;
  /** The players' ÖTV numbers by side. */
  kennungen: { a: string[]; b: string[] };
  recordedBy: string | null;
}

export function kennungenAus(row: Pick<OetvMatchRecordingRow, "payload">): RecordingSummary["kennungen"] {
  const { players } = publishedMatch(row);
  const idsOf = (side: Side) =>
    players.flatMap((player) => (player.side === side && player.oetv_player_id?.trim().toUpperCase()) || []);
  return { a: idsOf("A"), b: idsOf("B") };
}

export function aufzeichnungAusZeile(row: OetvMatchRecordingRow): RecordingSummary {
  return {
    name: row.recorder_name ?? null,
    stats: snapshotFrom(payloadOf(row)?.stats),
    kennungen: kennungenAus(row),
    recordedBy: row.recorded_by ?? null,
  };
}

/** The first recording that is not by one account, or that is by one account. */
export function waehleAufzeichnung<Row extends Pick<OetvMatchRecordingRow, "recorded_by">>(
  rows: readonly Row[],
  { ausser, nur }: { ausser?: string | null; nur?: string | null },
): Row | null {
  const fits = ({ recorded_by }: Row) => (!ausser || recorded_by !== ausser) && (!nur || recorded_by === nur);
  return rows.find(fits) ?? null;
}

/** The newest recording of a draw match by anybody but one account; null when there is none or it cannot be read. */
export async function fremdeAufzeichnung(
  { tournamentId, matchKey }: DrawAnchor,
  ausser: string | null,
): Promise<RecordingSummary | null> {
  const rows = await recordingsFor(tournamentId, matchKey, "voll").catch(() => []);
  const row = waehleAufzeichnung(rows, { ausser });
  return row && aufzeichnungAusZeile(row);
}
