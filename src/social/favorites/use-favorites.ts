/*
 * Subscribes to the cached favourites and has them loaded, telling a list that is not known yet
 * from an empty one.
 */
import { useSyncExternalStore } from "react";
import { type Load, useLoad } from "@/loading/use-load";
import type { Favorite } from "./favorite";
import { cachedFavorites, listFavorites, subscribeFavorites } from "./favorites";

/**
 * One shared array keeps the same identity across renders while nothing is known.
 */
const NONE: Favorite[] = [];

export interface KnownFavorites extends Pick<Load<unknown>, "failed" | "reload"> {
  favorites: Favorite[];
  /** Nobody knows yet whom the user remembers. */
  loading: boolean;
}

/** The players whom the user remembers. */
export function useFavorites(): KnownFavorites {
  const favorites = useSyncExternalStore(subscribeFavorites, cachedFavorites, cachedFavorites);
  const { failed, reload } = useLoad("favorites", listFavorites);
  // A failed load is reported only while there is no cached list to show instead.
  const isUnknown = favorites === null;
  return { favorites: favorites ?? NONE, loading: isUnknown && !failed, failed: isUnknown && failed, reload };
}
