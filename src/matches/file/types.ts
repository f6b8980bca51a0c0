import type { ItnCalculation } from "@/federation/rating/itn";

export type MatchFileStatus =
  | "laeuft"
  | "kampflos"
  | "aufgegeben"
  | "abgebrochen"
  | "abgeschlossen"
  | "ohneErgebnis"
  | "streichresultat"
  | "freilos";

/** How the header of a match shows its status. */
export interface MatchFileState {
  zustand: "laufend" | "retired" | "wo" | "beendet";
  /** The status needs its own word, because the pill does not say it. */
  wortImKopf: boolean;
  gestrichen: boolean;
}

export type MatchFileSource =
  "fuerAndere" | "oetvMitEigener" | "oetv" | "gltaMitEigener" | "glta" | "eigene" | "nachgetragen";

export type MatchFileTab = "overview" | "stats" | "timeline";

export type CompletenessReason =
  "laufend" | "aufgabe" | "abbruch" | "abweichungMitschrift" | "abweichungVerband";

/** How much of a match its recorded points cover. */
export interface CompletenessFinding {
  /** Null without recorded points. */
  stufe: "teilweise" | "vollstaendig" | null;
  gruende: CompletenessReason[];
  erfasstePunkte: number;
  /** The recording's last score where the federation has another result. */
  endStand: string | null;
}

/** Each player's ITN step, in the order of the sides; null where it cannot be told. */
export interface PlayerForecast {
  oben: (ItnCalculation | null)[];
  unten: (ItnCalculation | null)[];
}
