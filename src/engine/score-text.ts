/*
 * Turns the sets of a state into one line of text, joined by spaces. Each set is formatted alone;
 * the ending of the match decides whether a last empty set is dropped and whether a retirement is
 * marked.
 */
import type { EngineConfig, ScoreState, SetScore } from "./types";

/** The score as one line, side "A" first: "6:4 7:6(5)", "6:3 4:6 [10:8]", "6:4 2:1 ret.". */
export function formatScore(config: EngineConfig, state: ScoreState): string {
  const { sets } = state;
  const last = sets.at(-1);
  // An early end right after a set leaves a set behind in which nothing was played.
  const dropLast = state.phase === "finished" && sets.length > 1 && last && isEmpty(config, last);
  const text = (dropLast ? sets.slice(0, -1) : sets).map(formatSet).join(" ");
  return state.finishedReason === "retirement" ? `${text} ret.` : text;
}

function isEmpty(config: EngineConfig, { kind, games, tiebreak, wonBy }: SetScore): boolean {
  // A match tiebreak has no head start, so its games are compared with 0.
  const start = kind === "match_tiebreak" ? 0 : (config.gamesStart ?? 0);
  return !wonBy && games.P1 === start && games.P2 === start && !tiebreak?.P1 && !tiebreak?.P2;
}

function formatSet(set: SetScore): string {
  const { kind, games, tiebreak } = set;
  const mark = !set.wonBy && set.endedBy === "time" ? "*" : "";
  if (kind === "match_tiebreak") return `[${tiebreak?.P1 ?? 0}:${tiebreak?.P2 ?? 0}]${mark}`;
  return `${games.P1}:${games.P2}${tiebreakPart(set)}${mark}`;
}

function tiebreakPart({ tiebreak, wonBy }: SetScore): string {
  if (!tiebreak) return "";
  // A won tiebreak shows the loser's points, so 7:5 becomes "(5)"; an open one shows both sides,
  // as in "(4:3)".
  return wonBy ? `(${Math.min(tiebreak.P1, tiebreak.P2)})` : `(${tiebreak.P1}:${tiebreak.P2})`;
}
