import { useSyncExternalStore } from "react";
import { useFocusReload } from "@/loading/use-focus-reload";
import type { Favorite } from "./favorite";
import { cachedFavorites, listFavorites, subscribeFavorites } from "./favorites";

const NONE: Favorite[] = [];

/** The players whom the user remembers. */
export function useFavorites(): { favorites: Favorite[]; loading: boolean } {
  const favorites = useSyncExternalStore(subscribeFavorites, cachedFavorites, cachedFavorites);
  useFocusReload(listFavorites);
  return { favorites: favorites ?? NONE, loading: favorites === null };
}
