import { eigeneKontoId } from "@/backend/account";
import { storedSession } from "@/backend/stored-session";
import { drawMatchByKey, findDrawMatchByNames } from "@/federation/draw-matches";
import {
  type DrawAnchor,
  deleteRecording,
  payloadOf,
  recordingsFor,
  upsertRecording,
} from "@/federation/recordings";
import type { OetvDrawMatchRow, OetvMatchRecordingRow } from "@/federation/types";
import { hasEnded } from "@/store/match-end";
import { getMatch } from "@/store/matches";
import { snapshotFor } from "@/store/stats-snapshot";
import type { MatchRow } from "@/store/types";
import { finalizeMatch } from "@/sync/push";
import type { Federation, PublishedMatch } from "./live-publisher";

async function recorderName(): Promise<string | null> {
  const name: unknown = (await storedSession())?.user.user_metadata?.display_name;
  return (typeof name === "string" && name.trim()) || null;
}

const publishedMatch = (row: OetvMatchRecordingRow) =>
  payloadOf(row)?.match as Partial<MatchRow> | null | undefined;

/**
 * The draw match that two sides may be playing now. They may as well meet again after it: then its result, and the
 * account's recording of it, stay as they are.
 */
async function openDrawMatch({ sideA, sideB, payload }: PublishedMatch): Promise<OetvDrawMatchRow | null> {
  const row = await findDrawMatchByNames(sideA, sideB);
  if (!row || row.winner_side != null || row.result?.trim()) return null;
  const account = await eigeneKontoId();
  const isOther = (recording: OetvMatchRecordingRow) => {
    const { id, status = "live" } = publishedMatch(recording) ?? {};
    return recording.recorded_by === account && id !== payload?.match.id && hasEnded({ status });
  };
  return (await recordingsFor(row.tournament_id, row.match_key)).some(isOther) ? null : row;
}

/** Where the running score of a match goes. */
export const federation: Federation = {
  async findDrawMatch(match) {
    const { tie } = match;
    const row = await (tie ? drawMatchByKey(tie.tournamentId, tie.matchKey) : openDrawMatch(match));
    return row && { tournamentId: row.tournament_id, matchKey: row.match_key };
  },
  async publish(publication) {
    const { match } = publication.payload;
    // Everybody can read the id of what is shown, and a backup belongs to whoever writes one with its id first.
    if (!(await getMatch(match.id))?.backed_up_at && !(await finalizeMatch(match))) {
      throw new Error("not backed up");
    }
    // The end may be shown already, with its statistics: whoever shows it once more must not take them away.
    const payload = hasEnded(match) ? { match, stats: await snapshotFor(match, "A") } : { match };
    await upsertRecording({ ...publication, payload, recorderName: await recorderName() });
  },
};

/** Takes back what was published of a match. A recording of the same draw match from another one stays. */
export async function unpublish({ tournamentId, matchKey }: DrawAnchor, matchId: string): Promise<void> {
  const account = await eigeneKontoId();
  for (const row of await recordingsFor(tournamentId, matchKey)) {
    if (row.recorded_by === account && publishedMatch(row)?.id === matchId) await deleteRecording(row.id);
  }
}
