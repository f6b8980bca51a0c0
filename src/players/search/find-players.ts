import { gltaRankingsVorhanden, searchGltaPlayers } from "@/federation/glta/players";
import { type OetvPlayerHit, searchOetvPlayers } from "@/federation/oetv/player-service";
import type { GltaRankingRow } from "@/federation/types";
import { eineZeileJeSpieler, type NameParts } from "./player-hit";

/** Why a search found nobody, when that says nothing about the name. */
export type PlayerSearchHint = "stoerung" | "keinKonto" | "ranglisteLeer";

export interface FoundPlayers<Row> {
  rows: Row[];
  hinweis: PlayerSearchHint | null;
}

const nobody = (hinweis: PlayerSearchHint): FoundPlayers<never> => ({ rows: [], hinweis });

/** The most players that the federation names for one search. */
export const PORTAL_DECKEL = 100;

const MIN_LETTERS = 2;

export const isEnoughForOetv = ({ nachname, vorname }: NameParts): boolean =>
  Math.max(nachname.trim().length, vorname.trim().length) >= MIN_LETTERS;

export const isEnoughForGlta = (text: string): boolean => text.trim().length >= MIN_LETTERS;

/** Either part may be the surname, and so may a single word. Null when the search was called off. */
export async function findOetvPlayers(
  { nachname, vorname }: NameParts,
  signal?: AbortSignal,
): Promise<FoundPlayers<OetvPlayerHit> | null> {
  const first = await searchOetvPlayers(nachname, vorname, { signal });
  const isNobody = first.art === "treffer" && first.hits.length === 0;
  const answer = isNobody ? await searchOetvPlayers(vorname, nachname, { signal }) : first;
  if (answer.art === "abgebrochen") return null;
  return answer.art === "treffer" ? { rows: answer.hits, hinweis: null } : nobody(answer.art);
}

/** One ranking row a player. */
export async function findGltaPlayers(text: string): Promise<FoundPlayers<GltaRankingRow>> {
  try {
    const rows = await searchGltaPlayers(text);
    if (rows.length === 0 && !(await gltaRankingsVorhanden())) return nobody("ranglisteLeer");
    return { rows: eineZeileJeSpieler(rows), hinweis: null };
  } catch {
    return nobody("stoerung");
  }
}
