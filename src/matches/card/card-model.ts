import type { Href } from "expo-router";
import { type ItnCalculation, istKampflos } from "@/federation/rating/itn";
import type { ScoreRow } from "@/ui/display";
import { parseScoreSummary } from "@/ui/score/score-summary";

export interface CardPerson {
  name: string;
  itn?: number | null;
  /** The user, or the player whose matches are listed. */
  ich?: boolean;
  /** The person's page. */
  ziel?: Href | null;
  /** How the person's ITN changed that day. */
  delta?: string;
  deltaWert?: number;
}

export interface CardSide {
  namen: CardPerson[];
  /** One count a set. */
  saetze: string[];
}

/** A match as lists show it. The user's side is the upper one. */
export interface MatchCardModel {
  datum: string | null;
  turnier: string | null;
  turnierZiel?: Href | null;
  /** How the upper player's ITN changed. */
  itn: ItnCalculation | null;
  /** The federation left the result out of the rating. */
  gestrichen: boolean;
  aufgabe: "w.o." | "ret." | null;
  oben: CardSide;
  unten: CardSide;
  sieger: ScoreRow | null;
  ziel: Href | null;
  fuss?: string | null;
  warnung?: string | null;
  fun?: boolean;
  /** The point analysis of the match. */
  aufzeichnungZiel?: Href | null;
}

export interface SetColumns {
  oben: string[];
  unten: string[];
  /** Somebody retired. */
  aufgabe: boolean;
}

export function satzSpalten(result: string | null | undefined): SetColumns {
  const { cols, retired } = parseScoreSummary(result);
  return { oben: cols.map(({ a }) => a), unten: cols.map(({ b }) => b), aufgabe: retired };
}

export function siegerZeile(
  won: boolean | null | undefined,
  result: string | null | undefined,
): ScoreRow | null {
  if (won == null || istKampflos(result)) return null;
  return won ? "oben" : "unten";
}

export function endMark(walkover: boolean, retired: boolean): MatchCardModel["aufgabe"] {
  if (walkover) return "w.o.";
  return retired ? "ret." : null;
}

/** A side whose names nobody knows. */
export const NOBODY: CardPerson[] = [{ name: "—" }];

/** The calculation without the ITN that stands beside the user's name already. */
export function rechnungOhneDoppel(
  rechnung: ItnCalculation | null,
  oben: Pick<CardSide, "namen">,
): ItnCalculation | null {
  const shown = oben.namen.some(({ ich, itn }) => ich && itn != null);
  return rechnung?.vorher && shown ? { ...rechnung, vorher: null } : rechnung;
}
