/*
 * Loads the ranking rows of the tour player linked to the user and turns the state of that load
 * into one tagged value, so that `rows` can be read only under "da".
 */
import { istGltaVerknuepft, ladeGltaRangliste } from "@/federation/glta/cached-loaders";
import { getMyGltaLink } from "@/federation/glta/link";
import type { GltaRankingRow } from "@/federation/types";
import { useLoad } from "@/loading/use-load";

export type OwnRanking = { art: "aus" | "laedt" | "fehler" } | { art: "da"; rows: GltaRankingRow[] };

async function loadOwnRanking(): Promise<GltaRankingRow[]> {
  const link = await getMyGltaLink();
  // No link, or a link without a player reference, gives an empty list and not an error, so the
  // page then says "da" with no rows.
  return istGltaVerknuepft(link) && link?.glta_player_ref ? ladeGltaRangliste(link.glta_player_ref) : [];
}

/** The user's own rows in the tour's ranking. */
export function useEigeneGltaRangliste(laden: boolean): OwnRanking {
  const { data, failed } = useLoad(laden ? "ownRanking" : null, loadOwnRanking, "once");
  // Comes after `useLoad`, because React needs the same hooks in the same order on every render.
  if (!laden) return { art: "aus" };
  if (data) return { art: "da", rows: data };
  return { art: failed ? "fehler" : "laedt" };
}
