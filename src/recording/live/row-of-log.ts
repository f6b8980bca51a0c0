/*
 * Works out the status, winner, score and end time of a match row from its score log, as a copy
 * that the caller has to save. The same table of reasons also tells whether a row's status counts
 * as ended.
 */
import type { ScoreLog } from "@/engine/score-log";
import { formatScore } from "@/engine/score-text";
import type { FinishedReason, ScoreState } from "@/engine/types";
import { playerToSide } from "@/store/match-config";
import type { MatchRow, MatchStatus } from "@/store/types";

const STATUS: Record<FinishedReason, MatchStatus> = {
  completed: "finished",
  time: "finished",
  retirement: "retired",
  abandon: "aborted",
};

const ENDED: readonly MatchStatus[] = Object.values(STATUS);

export const hasEnded = ({ status }: Pick<MatchRow, "status">): boolean => ENDED.includes(status);

/**
 * A draw gives null, just like a missing winner.
 */
const winnerSide = ({ winner }: ScoreState) => (winner && winner !== "draw" ? playerToSide(winner) : null);

/** The match row with the end that its log has come to, or open again when the log goes on. */
export function rowOfLog(match: MatchRow, { config, state }: ScoreLog, now: Date): MatchRow {
  if (state.phase !== "finished") {
    return {
      ...match,
      status: "live",
      winner_side: null,
      score_summary: null,
      finished_at: null,
      synced: false,
    };
  }
  // An end time already set is kept, so a repeated call does not move it; reopening clears it, and
  // the next end gets a new one.
  return {
    ...match,
    status: STATUS[state.finishedReason ?? "completed"],
    winner_side: winnerSide(state),
    score_summary: formatScore(config, state),
    finished_at: match.finished_at ?? now.toISOString(),
    synced: false,
  };
}
