/*
 * Words the page of a single match in English, whether it is still scheduled, being recorded or
 * already has a result.
 */
import type { geplant as de } from "@/i18n/de/va/geplant";

/**
 * The quelle texts combine where the match comes from with its state, so a new state needs wording
 * per source. Two draw changes are kept apart: umlosung means the recording belongs to an earlier
 * pairing, ueberholt that the match has left the draw.
 */
export const geplant: typeof de = {
  titel: "Match",
  terminOffen: "Date to be announced",
  duelleHinweis: "Wins {ich} : {gegner} · singles · all years",
  punktanalyse: "Point analysis",
  punktanalyseText: "From your recording · {n, # recorded point, # recorded points}",
  division: "Division\u00a0{d}",
  modusZaehlt: "{modus} · {zaehlt}",
  zumTurnier: "To the tournament",
  zumTurnierText: "Events, draw and results",
  hinweis: "Results and player analyses are available without a recording of your own.",
  aufzeichnungen: "Recordings",
  aufzeichnungOeffnen: "Open recording",
  aufzeichnungOeffnenText: "Your recording of this match",
  aufzeichnungFortsetzenText: "Your recording is still running",
  frueherePaarung: "earlier pairing",
  quelle: {
    itn: "ÖTV schedule · no result yet",
    glta: "GLTA schedule · no result yet",
    itnLive: "ÖTV schedule · being recorded right now",
    itnErgebnis: "ÖTV result",
    gltaErgebnis: "GLTA result",
    itnPrognose: "ITN change is a forecast until the federation calculates",
  },
  umlosung: {
    titel: "The draw has changed.",
    text: "Your recording belongs to the earlier pairing.",
  },
  ueberholt: {
    titel: "No longer in the draw",
    text: "This match is no longer in the draw.",
  },
  fehler: {
    titel: "Match not loaded",
  },
};
