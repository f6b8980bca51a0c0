import { foldName } from "@/backend/fold-name";
import type { Favorite } from "@/social/favorites/favorite";
import { trackedPlayers } from "@/store/local-matches";
import type { MatchRow } from "@/store/types";

type Remembered = Pick<Favorite, "ref_type" | "ref_key" | "display_name">;

const SHOWN = 6;

export interface NamePool {
  /** Favourites first, then who played most. */
  names: string[];
  /** The folded names of the favourites. */
  favorites: ReadonlySet<string>;
}

/** Everybody whom the user may play with, each once. */
export function namePool(favorites: readonly Remembered[], matches: readonly MatchRow[]): NamePool {
  const names = new Map<string, string>();
  const add = (name: string | null) => {
    const key = foldName(name);
    if (name && key && !names.has(key)) names.set(key, name.trim());
  };
  for (const { ref_type, ref_key, display_name } of favorites)
    add(ref_type === "local" ? ref_key : display_name);
  const keys = new Set(names.keys());
  for (const { name } of trackedPlayers(matches)) add(name);
  return { names: [...names.values()], favorites: keys };
}

/** Names for what is typed so far, without those who play already. */
export function suggestionsFor(pool: readonly string[], typed: string, taken: readonly string[]): string[] {
  const wanted = foldName(typed);
  const without = new Set([wanted, ...taken.map(foldName)]);
  const fits = pool.filter((name) => !without.has(foldName(name)) && foldName(name).includes(wanted));
  return fits.slice(0, SHOWN);
}
