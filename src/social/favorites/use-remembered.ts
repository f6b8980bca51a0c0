/*
 * Loads what the federation of the current world knows of the remembered players and keeps it in
 * step with the list of favourites. useRemembered waits for that list, lets loadRemembered fetch
 * rows, results and planned matches, and filters the answer by who is remembered now. A removed
 * player therefore vanishes without a reload, while a new one triggers it.
 */
import { useEffect } from "react";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";
import { useBackOnline } from "@/loading/use-back-online";
import { type Load, useLoad } from "@/loading/use-load";
import type { AppWorld } from "@/session/types";
import { type Favorite, otherFavorites } from "./favorite";
import { cachedFavorites } from "./favorites";
import { type FavoritePlayer, FENSTER, favoritePlayers, favoriteResults, favoriteUpcoming } from "./pulse";
import { useFavorites } from "./use-favorites";

export type FavoriteSource = FavoriteResult["source"];

export const sourceOf = (world: AppWorld): FavoriteSource => (world === "glta" ? "glta" : "oetv");

export interface Remembered {
  rows: FavoritePlayer[];
  ergebnisse: FavoriteResult[];
  angesetzt: FavoriteUpcoming[];
}

async function loadRemembered(source: FavoriteSource): Promise<Remembered> {
  const favorites = (cachedFavorites() ?? []).filter(({ ref_type }) => ref_type === source);
  if (favorites.length === 0) return { rows: [], ergebnisse: [], angesetzt: [] };
  // Both requests start here without being awaited, and favoritePlayers receives the promises, so
  // it can use the same answers that are returned below. A failure turns into null for the results
  // and an empty list for the planned matches, and so does not reject the whole load.
  const results = favoriteResults(FENSTER).catch(() => null);
  const naechste = favoriteUpcoming().catch(() => []);
  const rows = await favoritePlayers(favorites, { results, naechste });
  const ofWorld = <Match extends { source: string }>(matches: readonly Match[]) =>
    matches.filter((match) => match.source === source);
  // Missing results become an empty list here; resultsLoaded on the rows is what still tells them
  // from there being none.
  return { rows, ergebnisse: ofWorld((await results) ?? []), angesetzt: ofWorld(await naechste) };
}

export interface RememberedPlayers extends Pick<Load<Remembered>, "data" | "failed" | "reload"> {
  /** The players of this world's federation. */
  ofFederation: Favorite[];
  /** People of whom only the user's own recordings tell. */
  others: Favorite[];
  /** Nobody knows yet whom the user remembers. */
  loading: boolean;
  /** The results are missing, which says nothing about whether there are any. */
  isIncomplete: boolean;
}

/** What was loaded of the players who are still remembered. */
function onlyOf(favorites: readonly Favorite[], loaded: Remembered): Remembered {
  const keys = new Set(favorites.map(({ ref_key }) => ref_key));
  const kept = <Row extends { refKey: string }>(rows: readonly Row[]) =>
    rows.filter(({ refKey }) => keys.has(refKey));
  return {
    rows: kept(loaded.rows),
    ergebnisse: kept(loaded.ergebnisse),
    angesetzt: kept(loaded.angesetzt),
  };
}

/** The players whom the user remembers, with what the federation knows of them. */
export function useRemembered(world: AppWorld): RememberedPlayers {
  const source = sourceOf(world);
  const known = useFavorites();
  const { favorites, loading } = known;
  const ofFederation = favorites.filter(({ ref_type }) => ref_type === source);
  // The key is null until the favourites are known, because loadRemembered would take a cache of
  // null for an empty list.
  const { data, failed, reload } = useLoad(loading || known.failed ? null : source, () =>
    loadRemembered(source),
  );
  const isIncomplete = !!data?.rows.some((row) => !row.resultsLoaded);
  useBackOnline(isIncomplete, reload);

  const loaded = new Set(data?.rows.map(({ refKey }) => refKey));
  const hasNew = data !== undefined && ofFederation.some(({ ref_key }) => !loaded.has(ref_key));
  // As long as reload stays the same function, this runs when hasNew turns true and not again on
  // each render, even if the new player is still absent from the answer.
  useEffect(() => {
    if (hasNew) void reload();
  }, [hasNew, reload]);

  // If the favourites themselves could not be loaded, a retry has to begin with them, so their
  // reload is handed out in place of the federation's.
  return {
    ofFederation,
    others: otherFavorites(favorites, ofFederation),
    loading,
    isIncomplete,
    data: data && onlyOf(ofFederation, data),
    failed: known.failed || failed,
    reload: known.failed ? known.reload : reload,
  };
}
