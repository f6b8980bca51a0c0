import { NOT_PLAYED_OUT } from "@/federation/match-format";
import type { Side } from "@/store/types";
import { parseScoreSummary, winnerFromCols } from "@/ui/score/score-summary";
import { DEFAULT_CFG, type SetupConfig } from "./setup-config";

/** The base of a result that was typed in: nobody timed it or counted its points. */
export const NACHTRAG_CFG: Readonly<SetupConfig> = {
  ...DEFAULT_CFG,
  whistle_countdown_min: null,
  advanced_stats: false,
};

/**
 * A typed score such as 6:4 3:6 [10:7]. The lookahead reads each set as a whole; without it, a long row of digits
 * and colons would be cut in every possible way, which takes minutes.
 */
export const SCORE_RX = /^(?:\s*(?=(\[\d+:\d+\]|\d+:\d+(?:\(\d+\))?))\1)+\s*$/;

/** The score as it is stored. */
export function mitAufgabe(score: string, retired: boolean): string {
  const trimmed = score.trim();
  return retired && trimmed ? `${trimmed} ret.` : trimmed;
}

/** Sets that never went past 5 games are short ones. A match that was given up does not tell. */
export function gamesProSatz(score: string): 4 | 6 {
  if (NOT_PLAYED_OUT.test(score.trim())) return 6;
  const games = score.split(/\s+/).flatMap((set) => /^(\d+):(\d+)/.exec(set)?.slice(1).map(Number) ?? []);
  return games.length > 0 && Math.max(...games) <= 5 ? 4 : 6;
}

/** The rules by which a match with this score was played. */
export function cfgFuer(score: string): SetupConfig {
  const sets = score.trim().split(/\s+/);
  return {
    ...NACHTRAG_CFG,
    games_per_set: gamesProSatz(score),
    nur_tiebreaks: sets.every((set) => /^\[\d+:\d+\]$/.test(set)),
  };
}

export const winnerByScore = (score: string): Side | null => winnerFromCols(parseScoreSummary(score).cols);
