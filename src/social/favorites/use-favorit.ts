import { useEffect, useSyncExternalStore } from "react";
import { haptics } from "@/platform/haptics";
import { type Favorite, type FavoriteRefType, sameFavorite } from "./favorite";
import {
  addFavorite,
  cachedFavorites,
  ensureFavoritesLoaded,
  removeFavorite,
  subscribeFavorites,
} from "./favorites";

export interface FavoriteState {
  /** The player's key without surrounding blanks. */
  schluessel: string;
  /** Whether there is a key to remember the player by. */
  verfuegbar: boolean;
  gemerkt: boolean;
}

export function favoritZustand(
  favorites: readonly Favorite[],
  ref_type: FavoriteRefType,
  key: string | null | undefined,
): FavoriteState {
  const schluessel = key?.trim() ?? "";
  const gemerkt = favorites.some((one) => sameFavorite(one, { ref_type, ref_key: schluessel }));
  return { schluessel, verfuegbar: schluessel !== "", gemerkt: schluessel !== "" && gemerkt };
}

/** Whether the user remembers a player, and the way to change that. */
export function useFavorit(
  refType: FavoriteRefType,
  refKey: string | null | undefined,
  displayName?: string | null,
): FavoriteState & { umschalten: () => void } {
  const favorites = useSyncExternalStore(subscribeFavorites, cachedFavorites, cachedFavorites);
  const zustand = favoritZustand(favorites ?? [], refType, refKey);

  useEffect(() => {
    if (!cachedFavorites()) ensureFavoritesLoaded().catch(() => undefined);
  }, []);

  const umschalten = () => {
    const { schluessel, verfuegbar, gemerkt } = zustand;
    if (!verfuegbar) return;
    haptics.selection();
    const change = gemerkt
      ? removeFavorite(refType, schluessel)
      : addFavorite(refType, schluessel, displayName);
    // The star goes on showing what is stored.
    change.catch(() => undefined);
  };
  return { ...zustand, umschalten };
}
