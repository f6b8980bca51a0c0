import type { Href } from "expo-router";
import type { FormValue } from "@/federation/rating/form";
import type { ItnCalculation } from "@/federation/rating/itn";
import type { MatchState } from "@/federation/rating/itn-history";

/** The state of a match as its page judged it. */
export type MatchViewState = MatchState;

export interface MatchHeaderPlayer {
  name: string;
  /** The player's page. */
  ziel?: Href | null;
  /** This player is the user. */
  du?: boolean;
  itn?: number | null;
  /** Whether the ITN counts as secure; it does unless told otherwise. */
  sicher?: boolean | null;
  /** Shown in the GLTA world in place of the ITN. */
  division?: string | null;
  form?: FormValue | null;
  rechnung?: ItnCalculation | null;
}

/** One player in singles, two in doubles, and the side's games per set. */
export interface MatchHeaderSide {
  spieler: readonly MatchHeaderPlayer[];
  saetze?: readonly string[];
}
