import { backend } from "@/backend/client";
import { hasEnded } from "@/store/match-end";
import type { RestoreEntry } from "@/store/restore-batch";
import { lokalerResultKey } from "@/store/result-key";
import { seenFrom } from "@/store/seen-from";
import { snapshotOfLog } from "@/store/stats-snapshot";

/**
 * Puts a corrected result on the card that the account has posted of the match; what it says there stays. False when no
 * answer came.
 */
export async function correctCard({ match, events }: RestoreEntry, account: string): Promise<boolean> {
  const { tracker_side: side, winner_side: winner } = match;
  if (!side || !hasEnded(match)) return true;
  const stats = snapshotOfLog(match, events, side);
  const { status } = await backend
    .from("posts")
    .update({
      result_line: seenFrom(side, match.score_summary),
      won: winner && winner === side,
      ...(stats && { stats_snapshot: stats }),
    })
    .match({ author_id: account, result_key: lokalerResultKey(match.id) });
  return status !== 0;
}
