import { istSicherEinzel } from "@/federation/discipline";
import type { OetvMatchRow } from "@/federation/types";
import type { Favorite } from "@/social/favorites/favorite";

/** An ÖTV player who was chosen. */
export interface SpielerWahl {
  id: string;
  name: string;
}

export interface Vorschlag extends SpielerWahl {
  /** The user remembers the player. */
  favorit: boolean;
}

const SUGGESTIONS_MAX = 30;

/** Whom the user may want to compare: first those remembered, then the opponents in singles, the last one first. */
export function vorschlaegeAus(
  favorites: readonly Favorite[],
  matches: readonly OetvMatchRow[],
): Vorschlag[] {
  const remembered = favorites
    .filter(({ ref_type }) => ref_type === "oetv")
    .map(({ ref_key, display_name }) => ({ id: ref_key, name: display_name, favorit: true }));
  const met = matches
    .filter(istSicherEinzel)
    .map(({ opponent_id, opponent_name }) => ({ id: opponent_id, name: opponent_name, favorit: false }));

  const players = new Map<string, Vorschlag>();
  for (const player of [...remembered, ...met]) {
    const id = player.id?.trim();
    const name = player.name?.trim();
    if (id && name && !players.has(id)) players.set(id, { id, name, favorit: player.favorit });
  }
  return [...players.values()].slice(0, SUGGESTIONS_MAX);
}
