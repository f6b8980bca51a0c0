/*
 * Builds the tournament list for the favourites of one federation: results and coming matches are
 * read together, narrowed to the source and handed to nachTurnierUndFreund along with names and
 * sides. Names are keyed by ref_key, and a blank display_name adds no entry.
 */
import { type FavoriteTournamentGroup, nachTurnierUndFreund } from "@/federation/favorite-groups";
import type { Favorite } from "./favorite";
import { favoriteResults, favoriteUpcoming } from "./pulse";
import { favoritenSeiten } from "./sides";

/**
 * The limit counts before the federation filter, so results from the other source take up part of
 * these 300.
 */
const RESULTS = 300;

/** What these players of one federation played and play next, by tournament. */
export async function loadFavoriteTournaments(
  source: "oetv" | "glta",
  favorites: readonly Favorite[],
): Promise<FavoriteTournamentGroup[]> {
  if (favorites.length === 0) return [];
  // A failed read of coming matches leaves an empty list, whereas a failed read of results rejects
  // the whole load.
  const [results, upcoming] = await Promise.all([
    favoriteResults(RESULTS),
    favoriteUpcoming().catch(() => []),
  ]);
  const ofSource = <Match extends { source: string }>(matches: readonly Match[]) =>
    matches.filter((match) => match.source === source);
  const [played, planned] = [ofSource(results), ofSource(upcoming)];
  return nachTurnierUndFreund(played, planned, {
    namen: new Map(
      favorites.flatMap(({ ref_key, display_name }) =>
        display_name?.trim() ? [[ref_key, display_name.trim()]] : [],
      ),
    ),
    seiten: await favoritenSeiten(played, planned),
  });
}
