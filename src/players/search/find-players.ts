import { foldName } from "@/backend/fold-name";
import { gltaRankingsVorhanden, searchGltaPlayers } from "@/federation/glta/players";
import { type OetvPlayerHit, searchOetvPlayers } from "@/federation/oetv/player-service";
import type { GltaRankingRow } from "@/federation/types";
import { ausOetvTreffer, eineZeileJeSpieler, type NameParts, zerlegeNamen } from "./player-hit";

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

/** The number of the one ÖTV player of that name; null where there is none, or several. */
export async function oetvNumberOf(name: string): Promise<string | null> {
  const found = await findOetvPlayers(zerlegeNamen(name));
  const key = foldName(name);
  const [only, ...others] = (found?.rows ?? []).filter((hit) => foldName(ausOetvTreffer(hit).name) === key);
  return only && others.length === 0 ? only.playerId : null;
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
