import { getMatch } from "@/store/matches";
import { listMatchIdsForPlayer } from "./claims";

/** What opens after a claim: the guest's match when there is just one and this device has it, else all matches. */
export async function claimedTarget(guestId?: string | null): Promise<`/match/${string}` | "/matches"> {
  if (!guestId) return "/matches";
  try {
    const [match, ...more] = await listMatchIdsForPlayer(guestId);
    if (match && more.length === 0 && (await getMatch(match))) return `/match/${encodeURIComponent(match)}`;
  } catch {
    // The claim itself has worked; the list of matches shows what it brought.
  }
  return "/matches";
}
