import { useEffect, useRef, useState } from "react";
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

const IDLE: PlayerSearchState = { treffer: null, sucht: false, hinweis: null };

/** Typing sends one question, not one a letter. */
const WAIT_MS: Readonly<Record<AppWorld, number>> = { itn: 350, glta: 300 };

async function suche(welt: AppWorld, text: string, signal: AbortSignal): Promise<PlayerSearchState | null> {
  if (welt === "glta") {
    const { rows, hinweis } = await findGltaPlayers(text);
    return { treffer: rows.map(ausGltaZeile), sucht: false, hinweis };
  }
  const found = await findOetvPlayers(zerlegeNamen(text), signal);
  return found && { treffer: found.rows.map(ausOetvTreffer), sucht: false, hinweis: found.hinweis };
}

/** Searches a world's players while the user types. */
export function useSpielerSuche(welt: AppWorld, typed: string, isGltaAllowed: boolean) {
  const text = typed.trim();
  const isEnough =
    welt === "glta" ? isGltaAllowed && isEnoughForGlta(text) : isEnoughForOetv(zerlegeNamen(text));
  const [state, setState] = useState(IDLE);
  const [run, setRun] = useState(0);
  const atOnce = useRef(false);

  useEffect(() => {
    if (!isEnough) {
      setState(IDLE);
      return;
    }
    setState((before) => ({ ...before, sucht: true }));
    const stop = new AbortController();
    const search = async () => {
      const answer = await suche(welt, text, stop.signal);
      if (answer && !stop.signal.aborted) setState(answer);
    };
    const timer = setTimeout(() => void search(), atOnce.current ? 0 : WAIT_MS[welt]);
    atOnce.current = false;
    return () => {
      clearTimeout(timer);
      stop.abort();
    };
  }, [welt, text, isEnough, run]);

  const erneut = () => setRun((before) => before + 1);
  const sofort = () => {
    atOnce.current = true;
    erneut();
  };
  return { ...state, erneut, sofort };
}
