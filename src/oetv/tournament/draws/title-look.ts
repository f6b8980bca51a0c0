import { chancenJeTeilnehmer, type DrawOddsRow } from "@/federation/rating/draw-odds";
import type { OetvDrawMatchRow } from "@/federation/types";
import type { RatedDrawData } from "./draw-data";
import { letzterStand, merkeStand } from "./odds-history";
import { biggestChange, decidedSignature, entrantsOf, mergePairs, type TitleChange } from "./title-odds";

const RUNS = 10_000;

export interface TitleOdds {
  rows: readonly DrawOddsRow[];
  /** Since the user's last look. */
  change: TitleChange | null;
}

export type TitleOddsInput = Pick<
  RatedDrawData,
  "wertungen" | "nameJeId" | "profile" | "wertungenBereit" | "isComplete"
>;

/**
 * A look at the title chances of one field. They are worked out as often as the field changes, and kept for the next
 * look. Chances without everybody's rating and form are no measure for later ones.
 */
export function startLook(key: string) {
  const before = letzterStand(key);
  let kept = "";
  return async (
    rows: readonly OetvDrawMatchRow[],
    known: TitleOddsInput,
    signal?: AbortSignal,
  ): Promise<TitleOdds | null> => {
    if (!known.wertungenBereit) return null;
    const { entrants, partner } = entrantsOf(rows, known);
    const played = await chancenJeTeilnehmer(rows, entrants, RUNS, Math.random, signal);
    const odds = mergePairs(played, partner, (id) => known.nameJeId.get(id) ?? id);
    const earlier = await before;
    if (signal?.aborted) return null;
    const signature = decidedSignature(rows) || "-";
    if (odds.length > 0 && known.isComplete && signature !== kept) {
      kept = signature;
      await merkeStand(key, Object.fromEntries(odds.map(({ id, titel }) => [id, titel])));
    }
    return { rows: odds, change: known.isComplete ? biggestChange(odds, earlier) : null };
  };
}
