import { fremdeAufzeichnung } from "@/federation/recording-summary";
import { drehenAuf, type StatsSnapshot } from "@/store/stats-snapshot";
import { loadStatsSnapshot } from "../posts/posts";
import type { FeedPost } from "../posts/types";

export interface RecordedStats {
  /** With the post's author on side a. */
  snapshot: StatsSnapshot | null;
  trackerName: string | null;
}

/** A card's own statistics, or those that somebody published of the same draw match. Fails when they cannot be read. */
export async function recordedStats(post: FeedPost, account: string | null): Promise<RecordedStats> {
  const { trackerName, drawTournamentId: tournamentId, drawKey: matchKey } = post;
  if (post.hasStats) return { snapshot: await loadStatsSnapshot(post.id), trackerName };
  if (!tournamentId || !matchKey) return { snapshot: null, trackerName };
  const leftOut = post.authorId === account ? account : null;
  const recording = await fremdeAufzeichnung({ tournamentId, matchKey }, leftOut);
  const author = recording && { eigene: post.authorOetvPlayerId, ...recording.kennungen };
  return {
    snapshot: recording?.stats ? drehenAuf(recording.stats, post.authorName, author ?? undefined) : null,
    trackerName: trackerName || recording?.name || null,
  };
}
