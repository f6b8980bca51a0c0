/*
 * Wraps the backend calls for both sides of a claim. The claimer previews a code and then requests
 * the claim with it; the account that recorded the guest lists the waiting requests and confirms
 * or rejects them by id. Errors the backend returns are thrown, so callers need only one way of
 * handling failure.
 */
import { backend } from "@/backend/client";

// A guest player that someone recorded is claimed by the person behind it, with a code.

export interface ClaimPreview {
  ghost_name: string;
  tracker_name: string;
  /**
   * When this is exactly 1, claimedTarget opens the match itself instead of the list.
   */
  match_count: number;
  ghost_player_id: string;
}

export interface ClaimRequestResult {
  /** "confirmed" when the claim took effect at once. */
  status: string;
}

export interface PendingClaim {
  requestId: string;
  ghostName: string;
  claimerName: string;
}

const UNNAMED = "—";

/**
 * The backend answers with a list; no row gives null, not an error. The row type is only asserted
 * through overrideTypes and not checked at run time.
 */
export async function previewClaim(code: string): Promise<ClaimPreview | null> {
  const { data, error } = await backend
    .rpc("preview_claim", { p_token: code })
    .overrideTypes<ClaimPreview[], { merge: false }>();
  if (error) throw error;
  return data[0] ?? null;
}

export async function requestClaim(code: string): Promise<ClaimRequestResult | null> {
  const { data, error } = await backend
    .rpc("request_claim", { p_token: code })
    .overrideTypes<ClaimRequestResult[], { merge: false }>();
  if (error) throw error;
  return data[0] ?? null;
}

export async function confirmClaim(requestId: string): Promise<void> {
  const { error } = await backend.rpc("confirm_claim", { p_request_id: requestId });
  if (error) throw error;
}

export async function rejectClaim(requestId: string): Promise<void> {
  const { error } = await backend.rpc("reject_claim", { p_request_id: requestId });
  if (error) throw error;
}

/** The claims of guest players that wait for the signed-in account's word. */
export async function listPendingClaimsForTracker(): Promise<PendingClaim[]> {
  // The inner join leaves out requests without a readable guest row, so players is there for each
  // result. The claimer's profile may be missing and then gets the dash.
  const { data, error } = await backend
    .from("claim_requests")
    .select(
      "id, players!inner(display_name), claimer:profiles!claim_requests_claiming_profile_id_fkey(display_name)",
    )
    .eq("status", "pending_tracker_confirmation");
  if (error) throw error;
  return data.map(({ id, players, claimer }) => ({
    requestId: id,
    ghostName: players.display_name || UNNAMED,
    claimerName: claimer?.display_name || UNNAMED,
  }));
}
