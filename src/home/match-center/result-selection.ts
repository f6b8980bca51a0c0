import { geltendesJahr, jahreAus } from "@/draw-matches/match-origins";
import {
  type Disziplin,
  type DisziplinWahl,
  disziplinenIn,
  geltendeDisziplin,
  nachDisziplin,
  nurDisziplin,
  type Verfuegbarkeit,
} from "@/federation/discipline";
import type { MyMatch } from "@/matches/history/my-match";

export interface ResultSelection {
  verfuegbar: Verfuegbarkeit;
  disziplin: Disziplin;
  /** Newest first. */
  jahre: string[];
  /** One of them, or "alle". */
  jahr: string;
  matches: MyMatch[];
}

/** The matches of one discipline and year. A choice that the list has nothing for gives way. */
export function auswahl(
  matches: readonly MyMatch[],
  wahl: DisziplinWahl,
  selectedYear: string | null,
): ResultSelection {
  const verfuegbar = disziplinenIn(matches);
  const disziplin = geltendeDisziplin(nurDisziplin(wahl), verfuegbar);
  const played = nachDisziplin(matches, disziplin);
  const jahre = jahreAus(played);
  const jahr = geltendesJahr(selectedYear, jahre);
  return {
    verfuegbar,
    disziplin,
    jahre,
    jahr,
    matches: jahr === "alle" ? played : played.filter(({ playedOn }) => playedOn.startsWith(jahr)),
  };
}
