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
import type { Federation } from "./live-publisher";

async function recorderName(): Promise<string | null> {
  const name: unknown = (await storedSession())?.user.user_metadata?.display_name;
  return (typeof name === "string" && name.trim()) || null;
}

/** Where the running score of a match goes. */
export const federation: Federation = {
  async findDrawMatch({ tie, sideA, sideB }) {
    const row = tie
      ? await drawMatchByKey(tie.tournamentId, tie.matchKey)
      : await findDrawMatchByNames(sideA, sideB);
    return row && { tournamentId: row.tournament_id, matchKey: row.match_key };
  },
  async publish(publication) {
    await upsertRecording({ ...publication, recorderName: await recorderName() });
  },
};

/** Takes back what was published of a match. A recording of the same draw match from another one stays. */
export async function unpublish({ tournamentId, matchKey }: DrawAnchor, matchId: string): Promise<void> {
  const account = await eigeneKontoId();
  for (const row of await recordingsFor(tournamentId, matchKey)) {
    const match = payloadOf(row)?.match as { id?: unknown } | null | undefined;
    if (row.recorded_by === account && match?.id === matchId) await deleteRecording(row.id);
  }
}
