import { getMeta, setMeta } from "@/store/meta";
import type { PendingDetail } from "./shot-detail";

const NOTHING = "null";
const KEY = "unfinished_detail";

interface Kept {
  matchId: string;
  /** The last entry of the log when the outcome was tapped. Once there is a later one, it has been dealt with. */
  afterSeq: number;
  detail: PendingDetail;
}

// An outcome whose shot is being asked for is not in the log yet. Should the app end in these seconds, the next visit
// to the match finds it here. A browser that is killed has lost what it had not yet written of its own storage.

export const keepDetail = (kept: Kept): Promise<void> => setMeta(KEY, JSON.stringify(kept)).catch(() => {});

export const forgetDetail = (): Promise<void> => setMeta(KEY, NOTHING).catch(() => {});

export async function keptDetail(matchId: string, lastSeq: number): Promise<PendingDetail | null> {
  try {
    const kept = JSON.parse((await getMeta(KEY)) ?? NOTHING) as Kept | null;
    return kept?.matchId === matchId && kept.afterSeq === lastSeq ? kept.detail : null;
  } catch {
    return null;
  }
}
