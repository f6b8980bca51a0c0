import { useEffect, useRef, useState } from "react";
import { chancenJeTeilnehmer, type DrawOddsRow } from "@/federation/rating/draw-odds";
import type { OetvDrawMatchRow } from "@/federation/types";
import { useLoad } from "@/loading/use-load";
import type { TournamentDrawData } from "./draw-data";
import { letzterStand, merkeStand } from "./odds-history";
import { biggestChange, decidedSignature, entrantsOf, mergePairs, type TitleChange } from "./title-odds";

const RUNS = 10_000;

interface Odds {
  key: string;
  rows: DrawOddsRow[];
}

/** How far each player of a field gets, played out many times, and what changed since the user's last look. */
export function useTitleOdds(
  zeilen: readonly OetvDrawMatchRow[],
  { wertungen, nameJeId, profile, wertungenBereit }: TournamentDrawData,
): { rows: readonly DrawOddsRow[]; change: TitleChange | null } {
  const [odds, setOdds] = useState<Odds | null>(null);
  const saved = useRef("");
  const key = zeilen[0]?.match_key ?? null;
  /** Undefined until read; it stays what it was when the field was opened. */
  const before = useLoad(key, () => letzterStand(key ?? ""), "once").data;

  useEffect(() => {
    if (!key || !wertungenBereit) return;
    const stop = new AbortController();
    const { entrants, partner } = entrantsOf(zeilen, { wertungen, nameJeId, profile });
    void chancenJeTeilnehmer(zeilen, entrants, RUNS, Math.random, stop.signal).then((rows) => {
      if (stop.signal.aborted) return;
      setOdds({ key, rows: mergePairs(rows, partner, (id) => nameJeId.get(id) ?? id) });
    });
    return () => stop.abort();
  }, [key, zeilen, wertungen, nameJeId, profile, wertungenBereit]);

  const rows = odds && odds.key === key ? odds.rows : null;

  useEffect(() => {
    if (!key || !rows?.length || before === undefined) return;
    const signature = `${key} ${decidedSignature(zeilen)}`;
    if (signature === saved.current) return;
    saved.current = signature;
    void merkeStand(key, Object.fromEntries(rows.map(({ id, titel }) => [id, titel])));
  }, [key, rows, before]);

  return { rows: rows ?? [], change: biggestChange(rows ?? [], before ?? null) };
}
