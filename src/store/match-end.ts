import { effectiveEvents } from "@/engine/replay";
import { isPoint } from "@/engine/score";
import { type ScoreLog, standAusLog } from "@/engine/score-log";
import { formatScore } from "@/engine/score-text";
import type { EngineConfig, FinishedReason, MatchEvent, ScoreState } from "@/engine/types";
import { heuteLokal } from "@/i18n/formats";
import { playedDay } from "./local-matches";
import { playerToSide } from "./match-config";
import type { MatchRow, MatchStatus } from "./types";

/** What a match row says of its end. */
export type MatchEnd = Pick<
  MatchRow,
  | "status"
  | "winner_side"
  | "score_summary"
  | "finished_at"
  | "first_finished_at"
  | "played_on"
  | "itn_applied"
>;

/** What a match row says of its log: whoever takes the log over from another record takes this with it. */
export const fieldsOfLog = (match: MatchRow): MatchEnd & Pick<MatchRow, "first_server"> => ({
  first_server: match.first_server,
  status: match.status,
  winner_side: match.winner_side,
  score_summary: match.score_summary,
  finished_at: match.finished_at,
  first_finished_at: match.first_finished_at ?? null,
  played_on: match.played_on ?? null,
});

const STATUS: Record<FinishedReason, MatchStatus> = {
  completed: "finished",
  time: "finished",
  retirement: "retired",
  abandon: "aborted",
};

const ENDED: readonly MatchStatus[] = Object.values(STATUS);

export const hasEnded = ({ status }: Pick<MatchRow, "status">): boolean => ENDED.includes(status);

export const isOver = ({ state }: ScoreLog): boolean => state.phase === "finished";

const winnerSide = ({ winner }: ScoreState) => (winner && winner !== "draw" ? playerToSide(winner) : null);

export const reopened = (match: MatchRow): MatchEnd => ({
  status: "live",
  winner_side: null,
  score_summary: null,
  finished_at: null,
  first_finished_at: match.finished_at ?? match.first_finished_at ?? null,
  played_on: match.finished_at ? playedDay(match) : (match.played_on ?? null),
  // It may end with another winner, and then does something else to the players' ITN.
  itn_applied: false,
});

const pointsIn = (events: readonly MatchEvent[]): number =>
  effectiveEvents(events).tracking.filter(isPoint).length;

/** Whether a match was over then. What was taken back since may fit the other first server alone: it can be swapped. */
const wasOver = (config: EngineConfig, events: readonly MatchEvent[]): boolean =>
  (["P1", "P2"] as const).some((firstServer) => {
    try {
      return isOver(standAusLog({ ...config, firstServer }, events));
    } catch {
      return false;
    }
  });

/**
 * When a match ended that was taken up again. With more points on the same day it was played on, and the time until it
 * was taken up is no part of it. Otherwise it was corrected, and keeps its end.
 */
function endAgain(match: MatchRow, { config, events }: ScoreLog, firstEnd: string, now: Date): string {
  const reopening = events.findLastIndex(
    ({ type }, i) => type === "undo" && wasOver(config, events.slice(0, i)),
  );
  const reopened = events[reopening];
  if (!reopened || match.finished_at) return firstEnd;
  const reopenedAt = new Date(Date.parse(match.started_at) + reopened.tOffsetMs);
  const isPlayedOn =
    heuteLokal(reopenedAt) === playedDay(match) && pointsIn(events) > pointsIn(events.slice(0, reopening));
  // Another device may have taken it up, by another clock.
  const playedMs = isPlayedOn ? Math.max(0, now.getTime() - reopenedAt.getTime()) : 0;
  return playedMs > 0 ? new Date(Date.parse(firstEnd) + playedMs).toISOString() : firstEnd;
}

/** The end that a match's log has come to, or that it has no more. */
export function endOfLog(match: MatchRow, log: ScoreLog, now: Date): MatchEnd {
  if (!isOver(log)) return reopened(match);
  const { config, state } = log;
  const firstEnd = match.finished_at ?? match.first_finished_at;
  const finishedAt = firstEnd ? endAgain(match, log, firstEnd, now) : now.toISOString();
  return {
    status: STATUS[state.finishedReason ?? "completed"],
    winner_side: winnerSide(state),
    score_summary: formatScore(config, state),
    finished_at: finishedAt,
    played_on: finishedAt === firstEnd ? match.played_on : heuteLokal(new Date(finishedAt)),
  };
}
