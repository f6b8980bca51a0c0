import { backend } from "@/backend/client";
import { sha256Hex } from "@/platform/hash";
import { newId } from "@/platform/ids";

const HOUR_MS = 3_600_000;

/**
 * Makes the code by which somebody claims a guest player as themselves. The backend gets only its hash. The guest
 * must have been pushed before.
 */
export async function createInvite(ghostPlayerId: string, channel: string): Promise<string> {
  const code = newId().replaceAll("-", "").slice(0, 10).toUpperCase();
  const hours = channel === "qr" ? 24 : 168;
  const { error } = await backend.from("claim_tokens").insert({
    ghost_player_id: ghostPlayerId,
    channel,
    token_hash: await sha256Hex(code),
    expires_at: new Date(Date.now() + hours * HOUR_MS).toISOString(),
  });
  if (error) throw error;
  return code;
}
