import type { Side } from "./types";

/** The result from the other side. A single tiebreak number stays: it belongs to the loser of the set. */
export function spiegle<Text extends string | null>(result: Text): Text | string {
  if (!result) return result;
  return result
    .trim()
    .replace(/\s+/g, " ")
    .replace(/(\d+):(\d+)/g, "$2:$1");
}

/** A recorded score, which begins with side A, as this side sees it. */
export const seenFrom = <Text extends string | null>(side: Side | null | undefined, score: Text) =>
  side === "B" ? spiegle(score) : score;
