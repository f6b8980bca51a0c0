/*
 * Narrows the user's match history to singles against one person that did not come from the local
 * source. It reloads on focus and ties the reload after a lost connection to whether a federation
 * is missing.
 */
import { gehoertZuDisziplin } from "@/federation/discipline";
import { useBackOnline } from "@/loading/use-back-online";
import { useFocusReload } from "@/loading/use-focus-reload";
import { isFederationMissing } from "@/matches/history/missing-source";
import type { MyMatch } from "@/matches/history/my-match";
import { useMatchHistory } from "@/matches/history/use-match-history";
import { useAppWorld } from "@/session/app-world";
import { matchesAgainst } from "../compare/known-opponent";

/** The user's federation singles against one person. */
export interface OfficialMatches {
  matches: readonly MyMatch[];
  /** The federations have not answered yet. */
  offen: boolean;
  /** There may be more than could be read. */
  isIncomplete: boolean;
  laden: () => Promise<void>;
}

const isOfficialSingles = (match: MyMatch): boolean =>
  match.source !== "local" && gehoertZuDisziplin(match, "einzel");

export function useOfficialMatches(name: string): OfficialMatches {
  const { world, available } = useAppWorld();
  const { matches, offen, quellenFehler, laden } = useMatchHistory();
  // Nothing counts as missing while answers are pending, so offen and isIncomplete are never true
  // together.
  const isIncomplete = !offen && isFederationMissing(world, available, quellenFehler);
  useFocusReload(laden);
  useBackOnline(isIncomplete, laden);
  // A history that isn't there yet gives an empty list; offen tells it apart from a finished one
  // without matches.
  return {
    matches: matchesAgainst(matches ?? [], name).filter(isOfficialSingles),
    offen,
    isIncomplete,
    laden,
  };
}
