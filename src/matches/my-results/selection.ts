/*
 * Narrows a player's matches down in steps: by scope, then by discipline, then by year. Each step
 * works on what the step before it left, so the disciplines on offer depend on the scope, and the
 * years on the discipline. The choices that took effect are returned together with the matches.
 */
import { jahreAus } from "@/draw-matches/match-origins";
import {
  type Disziplin,
  type DisziplinWahl,
  disziplinenIn,
  geltendeWahl,
  nachDisziplin,
  nurDisziplin,
  type Verfuegbarkeit,
} from "@/federation/discipline";
import type { StatScope } from "@/session/types";
import { toMatchScope } from "@/session/world/stat-scope";
import type { MyMatch } from "../history/my-match";
import { filterMatches } from "../history/scope";

export interface MyResultSelection {
  verfuegbar: Verfuegbarkeit;
  disziplin: Disziplin;
  /** Newest first. */
  jahre: string[];
  /** One of them, or null for all. */
  jahr: string | null;
  matches: MyMatch[];
}

/** The matches of one world, discipline and year. */
export function mySelection(
  matches: readonly MyMatch[],
  scope: StatScope,
  wahl: DisziplinWahl,
  selectedYear: string | null,
): MyResultSelection {
  const counted = filterMatches(matches, toMatchScope(scope));
  const verfuegbar = disziplinenIn(counted);
  const disziplin = nurDisziplin(geltendeWahl(wahl, verfuegbar));
  const played = nachDisziplin(counted, disziplin);
  const jahre = jahreAus(played);
  // A year chosen earlier may have no match in this discipline; it then gives way to null, and all
  // years show.
  const jahr = jahre.find((year) => year === selectedYear) ?? null;
  return {
    verfuegbar,
    disziplin,
    jahre,
    jahr,
    matches: jahr ? played.filter(({ playedOn }) => playedOn.startsWith(jahr)) : played,
  };
}
