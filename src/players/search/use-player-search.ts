import { useSearch } from "@/loading/use-search";
import type { AppWorld } from "@/session/types";
import {
  findGltaPlayers,
  findOetvPlayers,
  isEnoughForGlta,
  isEnoughForOetv,
  type PlayerSearchHint,
} from "./find-players";
import { ausGltaZeile, ausOetvTreffer, type PlayerSearchHit, zerlegeNamen } from "./player-hit";

export interface PlayerSearchState {
  /** The last answer; null before there is one and while the text is too short. */
  treffer: PlayerSearchHit[] | null;
  sucht: boolean;
  hinweis: PlayerSearchHint | null;
}

/** Typing sends one question, not one a letter. */
const WAIT_MS: Readonly<Record<AppWorld, number>> = { itn: 350, glta: 300 };

async function suche(welt: AppWorld, text: string, signal: AbortSignal) {
  if (welt === "glta") {
    const { rows, hinweis } = await findGltaPlayers(text);
    return { treffer: rows.map(ausGltaZeile), hinweis };
  }
  const found = await findOetvPlayers(zerlegeNamen(text), signal);
  return found && { treffer: found.rows.map(ausOetvTreffer), hinweis: found.hinweis };
}

/** Searches a world's players while the user types. */
export function useSpielerSuche(welt: AppWorld, typed: string, isGltaAllowed: boolean) {
  const text = typed.trim();
  const isEnough =
    welt === "glta" ? isGltaAllowed && isEnoughForGlta(text) : isEnoughForOetv(zerlegeNamen(text));
  const { answer, busy, ask } = useSearch(
    isEnough ? `${welt} ${text}` : null,
    (signal) => suche(welt, text, signal),
    WAIT_MS[welt],
  );
  const { treffer = null, hinweis = null } = answer ?? {};
  const state: PlayerSearchState = { treffer, hinweis, sucht: busy };
  return { ...state, erneut: ask, sofort: ask };
}
