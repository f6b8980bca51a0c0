import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import {
  drawMatchByKey,
  findDrawMatchByNames,
  imTagesfenster,
  passtDisziplin,
} from "@/federation/draw-matches";
import { type DrawAnchor, recordingsFor } from "@/federation/recordings";
import type { OetvDrawMatchRow } from "@/federation/types";

export interface DrawRequest {
  sideA: readonly string[];
  sideB: readonly string[];
  playedOn: string;
  /** The draw match that the recording was made for. */
  tie: DrawAnchor | null;
}

/**
 * The draw match of these players. They may have met again since, for fun or in the other discipline; a match that is
 * still to be decided may be played on any day.
 */
async function drawMatchOf({ sideA, sideB, playedOn }: DrawRequest): Promise<OetvDrawMatchRow | null> {
  const match = await findDrawMatchByNames(sideA, sideB);
  if (!match || !passtDisziplin(match, sideA.length === 1)) return null;
  const isDecided = match.winner_side != null || !!match.result?.trim();
  return isDecided && !imTagesfenster(match.scheduled, playedOn) ? null : match;
}

async function nameOfTournament(id: string): Promise<string | null> {
  const { data } = await backend
    .from("oetv_tournaments")
    .select("name")
    .eq("tournament_id", id)
    .maybeSingle();
  return data?.name ?? null;
}

/** The draw match that the user may still publish the recording at. */
export async function findDrawPlace(request: DrawRequest): Promise<(DrawAnchor & { name: string }) | null> {
  const account = await eigeneKontoId();
  if (!account) return null;
  const { tie } = request;
  const match = await (tie ? drawMatchByKey(tie.tournamentId, tie.matchKey) : drawMatchOf(request));
  if (!match) return null;
  const { tournament_id: tournamentId, match_key: matchKey, competition } = match;
  const [published, name] = await Promise.all([
    recordingsFor(tournamentId, matchKey).catch(() => []),
    nameOfTournament(tournamentId),
  ]);
  if (published.some(({ recorded_by }) => recorded_by === account)) return null;
  return { tournamentId, matchKey, name: name ?? competition ?? "" };
}
