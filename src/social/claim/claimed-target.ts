import { listMatches } from "@/store/matches";
import { pushRest } from "@/sync/push-runner";
import type { ClaimPreview } from "./claims";

/** Fetches what a claim has brought and tells what to open: the match when it is just one, else all matches. */
export async function claimedTarget(claimed: ClaimPreview | null): Promise<`/match/${string}` | "/matches"> {
  try {
    await pushRest();
    const isClaimed = ({ player_id }: { player_id: string }) => player_id === claimed?.ghost_player_id;
    const match = (await listMatches()).find(({ players }) => players.some(isClaimed));
    if (match && claimed?.match_count === 1) return `/match/${encodeURIComponent(match.id)}`;
  } catch {
    // The claim itself has worked; what it brought comes with the next push.
  }
  return "/matches";
}
