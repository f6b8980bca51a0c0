import { backend } from "@/backend/client";
import { sha256Hex } from "@/platform/hash";
import { newId } from "@/platform/ids";
import type { MatchRow } from "@/store/types";
import { spielerZuVerbandsnummern } from "./normalized";
import { finalizeMatch } from "./push";

/**
 * Makes the code by which somebody claims a guest player as themselves. The backend gets only its hash. The guest
 * must have been pushed before.
 */
export async function createInvite(ghostPlayerId: string, channel: string): Promise<string> {
  const code = newId().replaceAll("-", "").slice(0, 10).toUpperCase();
  const { error } = await backend.from("claim_tokens").insert({
    ghost_player_id: ghostPlayerId,
    channel,
    token_hash: await sha256Hex(code),
  });
  if (error) throw error;
  return code;
}

// How the backend refuses a guest it does not know.
const UNKNOWN_GUEST: unknown[] = ["23503", "42501"];

export const isUnknownGuest = (error: unknown): boolean =>
  UNKNOWN_GUEST.includes((error as { code?: unknown } | null | undefined)?.code);

/** In a match of the ÖTV an account stands in place of the guest with its number. */
async function hasAccount({ oetv_tournament_id, players }: MatchRow, playerId: string): Promise<boolean> {
  const number = players.find(({ player_id }) => player_id === playerId)?.oetv_player_id;
  return !!oetv_tournament_id && !!number && (await spielerZuVerbandsnummern([number])).size > 0;
}

/**
 * Makes a code for a guest of this match. A connection that broke during the push may have left the match backed up
 * and its players unknown; then the match is sent again first.
 */
export async function inviteFrom(match: MatchRow | null, ghostPlayerId: string): Promise<string> {
  try {
    return await createInvite(ghostPlayerId, "qr");
  } catch (error) {
    if (!match || !isUnknownGuest(error)) throw error;
    if (await hasAccount(match, ghostPlayerId)) {
      throw Object.assign(new Error("guest taken"), { hint: "guestTaken" });
    }
    if (!(await finalizeMatch(match))) throw error;
    return createInvite(ghostPlayerId, "qr");
  }
}
