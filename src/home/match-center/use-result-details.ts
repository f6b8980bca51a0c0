/*
 * Loads the details that result cards show beyond the result itself: the user's own recordings and
 * the ITN movements. Each hook derives a text key from its input for `useLoad` and returns an
 * empty collection until data is there, so callers never handle a missing value.
 */
import type { DecidedDrawRow } from "@/federation/finals";
import { itnBewegungenListe, type MovementItem } from "@/federation/oetv/itn-movements";
import { aufzeichnungenZu } from "@/federation/recordings";
import { useLoad } from "@/loading/use-load";
import { lokaleMitPunkten } from "@/matches/file/resolve";
import type { MyMatch } from "@/matches/history/my-match";
import { useAuth } from "@/session/use-auth";

const NONE: ReadonlySet<string> = new Set();

/** Which of the matches have a recording of the user's own to look at. */
export function useOwnRecordings(matches: readonly MyMatch[], finale: readonly DecidedDrawRow[]) {
  const account = useAuth().session?.user.id;
  // Names the finals by value, so a new array with the same finals yields the same key.
  const anchors = finale.map(({ tournamentId, matchKey }) => `${tournamentId}|${matchKey}`).join();
  const published = useLoad(
    account && anchors ? `${account}|${anchors}` : null,
    () => aufzeichnungenZu(finale, account),
    "once",
  );

  // The own recording's id goes before `akteId`. A match with neither yields an empty array, which
  // `flatMap` drops.
  const local = matches.flatMap(({ eigeneAkteId, akteId }) => eigeneAkteId ?? akteId ?? []);
  // Without duplicates and sorted, the ids give the same key in whatever order the matches come.
  const ids = [...new Set(local)].sort();
  const recorded = useLoad(ids.join() || null, () => lokaleMitPunkten(ids), "once");

  return {
    eigeneVeroeffentlicht: published.data ?? NONE,
    akteMitPunkten: recorded.data ?? NONE,
  };
}

const NO_MOVES = new Map<string, never[]>();

/** How the ITN of everybody in these matches moved, by day. */
export function useItnMovements(items: readonly MovementItem[]) {
  // Two opponents A and B on one day give "2025-05-03:A,B". An empty list gives an empty text,
  // which becomes a null key below.
  const key = items.map(({ tag, gegner }) => `${tag}:${gegner.join()}`).join("|");
  return useLoad(key || null, () => itnBewegungenListe(items), "once").data ?? NO_MOVES;
}
