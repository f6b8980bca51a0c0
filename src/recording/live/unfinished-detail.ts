import { keyValue } from "@/platform/key-value";
import type { PendingDetail } from "./shot-detail";

const KEY = "lb.liveDetail";

interface Kept {
  matchId: string;
  /** The last entry of the log when the outcome was tapped. Once there is a later one, it has been dealt with. */
  afterSeq: number;
  detail: PendingDetail;
}

// An outcome whose shot is being asked for is not in the log yet. Should the app end in these seconds, the next visit
// to the match finds it here.

export const keepDetail = (kept: Kept): Promise<void> =>
  keyValue.set(KEY, JSON.stringify(kept)).catch(() => {});

export const forgetDetail = (): Promise<void> => keyValue.remove(KEY).catch(() => {});

export async function keptDetail(matchId: string, lastSeq: number): Promise<PendingDetail | null> {
  try {
    const kept = JSON.parse((await keyValue.get(KEY)) ?? "null") as Kept | null;
    return kept?.matchId === matchId && kept.afterSeq === lastSeq ? kept.detail : null;
  } catch {
    return null;
  }
}
