/*
 * Narrows a match list to a scope and draws figures from it: the win-loss record, the number of
 * discarded results, the win percentage and the opponents met in singles. The functions share no
 * state and leave the given matches unchanged. Filtering is a separate step, so a caller who wants
 * figures for a scope passes the filtered list on.
 */
import { foldName } from "@/backend/fold-name";
import { gehoertZuDisziplin } from "@/federation/discipline";
import type { MatchScope, MatchSource } from "@/session/types";
import type { OpponentRecord, WinLossRecord } from "@/store/local-matches";
import { zaehlt } from "./counting";
import { kindOf, type MyMatch } from "./my-match";

function isInScope(match: MyMatch, { sources, kinds, localRatingSystems }: MatchScope): boolean {
  const kind = kindOf(match);
  if (!sources.includes(match.source) || !kinds.includes(kind)) return false;
  // Rating systems restrict only rated recordings; federation matches, fun matches and a scope
  // without such a list pass here.
  if (match.source !== "local" || kind === "fun" || !localRatingSystems) return true;
  // A recording that names no system counts as "itn".
  return localRatingSystems.some((system) => system === (match.ratingSystem ?? "itn"));
}

export const filterMatches = <Match extends MyMatch>(matches: readonly Match[], scope: MatchScope): Match[] =>
  matches.filter((match) => isInScope(match, scope));

/** Wins and losses among the matches that were played and are part of the rating. */
export function recordOf(matches: readonly Pick<MyMatch, "won" | "walkover" | "itn">[]): WinLossRecord {
  const counted = matches.filter(({ walkover, itn }) => !walkover && !itn?.discarded);
  const wins = counted.filter(({ won }) => won === true).length;
  const losses = counted.filter(({ won }) => won === false).length;
  // A match whose `won` is null adds to neither side, so `played` can be smaller than the number
  // of matches given.
  return { wins, losses, played: wins + losses };
}

/** How many matches that were played the record leaves out. */
export const discardedIn = (matches: readonly Pick<MyMatch, "walkover" | "itn">[]): number =>
  matches.filter(({ walkover, itn }) => !walkover && itn?.discarded).length;

/** How many of the matches were won, in whole percent. */
export const siegquote = ({ played, wins }: Pick<WinLossRecord, "played" | "wins">): number | null =>
  played > 0 ? Math.round((wins / played) * 100) : null;

export interface MetOpponent extends OpponentRecord {
  /** Where the matches are from. */
  sources: MatchSource[];
}

/** Everybody met in singles, the most frequent first. */
export function opponentsOf(matches: readonly MyMatch[]): MetOpponent[] {
  const records = new Map<string, MetOpponent>();
  for (const match of matches) {
    if (!zaehlt(match) || !gehoertZuDisziplin(match, "einzel")) continue;
    for (const name of match.opponents.map((given) => given.trim()).filter(Boolean)) {
      // Spellings that fold to the same key share one record, which shows the name as first met.
      const key = foldName(name);
      const record = records.get(key) ?? { name, wins: 0, losses: 0, played: 0, sources: [] };
      records.set(key, record);
      // Anything but a win adds a loss, null included, so undecided matches have to be dropped by
      // the check above.
      record[match.won ? "wins" : "losses"] += 1;
      record.played += 1;
      if (!record.sources.includes(match.source)) record.sources.push(match.source);
    }
  }
  // More matches come first, then more wins: 3 of 5 stands before 2 of 5, and both before 4 of 4.
  // Full ties stay in the order of first meeting.
  return [...records.values()].sort((a, b) => b.played - a.played || b.wins - a.wins);
}
