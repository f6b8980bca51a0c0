/*
 * Keeps the title odds of one draw in state. An asynchronous look computes them from the match
 * rows and ratings, and each result is stored with the look that produced it. When rows or ratings
 * change, the running look is aborted and asked anew.
 */
import { useEffect, useMemo, useState } from "react";
import type { OetvDrawMatchRow } from "@/federation/types";
import type { RatedDrawData } from "./draw-data";
import { startLook, type TitleOdds } from "./title-look";

const NONE: TitleOdds = { rows: [], change: null };

/** How far each player of a field gets, played out many times, and what changed since the user's last look. */
export function useTitleOdds(zeilen: readonly OetvDrawMatchRow[], data: RatedDrawData): TitleOdds {
  const key = zeilen[0]?.match_key ?? "";
  const look = useMemo(() => startLook(key), [key]);
  const [odds, setOdds] = useState({ look, ...NONE });
  const { wertungen, nameJeId, profile, wertungenBereit, isComplete } = data;

  useEffect(() => {
    const stop = new AbortController();
    const known = { wertungen, nameJeId, profile, wertungenBereit, isComplete };
    void look(zeilen, known, stop.signal).then((found) => {
      if (found && !stop.signal.aborted) setOdds({ look, ...found });
    });
    return () => stop.abort();
  }, [look, zeilen, wertungen, nameJeId, profile, wertungenBereit, isComplete]);

  // After a change of draw, state still holds the old look's odds; they are hidden until the new
  // look answers.
  return odds.look === look ? odds : NONE;
}
