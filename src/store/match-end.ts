import { effectiveEvents } from "@/engine/replay";
import type { ScoreLog } from "@/engine/score-log";
import { formatScore } from "@/engine/score-text";
import type { FinishedReason, MatchEvent, ScoreState } from "@/engine/types";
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
  effectiveEvents(events).tracking.filter(({ type }) => type === "point_won" || type === "point_outcome")
    .length;

/** A match that got more points on the day of its end was played on. Otherwise it was corrected, and keeps its end. */
function isPlayedOn(match: MatchRow, { events }: ScoreLog, firstEnd: string): boolean {
  const timeOf = ({ tOffsetMs }: MatchEvent) => new Date(Date.parse(match.started_at) + tOffsetMs);
  const next = events.findIndex((event) => timeOf(event) > new Date(firstEnd));
  if (next < 0 || heuteLokal(timeOf(events[next]!)) !== playedDay(match)) return false;
  return pointsIn(events) > pointsIn(events.slice(0, next));
}

/** The end that a match's log has come to, or that it has no more. */
export function endOfLog(match: MatchRow, log: ScoreLog, now: Date): MatchEnd {
  if (!isOver(log)) return reopened(match);
  const { config, state } = log;
  const firstEnd = match.finished_at ?? match.first_finished_at;
  const isAsBefore = !!firstEnd && !isPlayedOn(match, log, firstEnd);
  return {
    status: STATUS[state.finishedReason ?? "completed"],
    winner_side: winnerSide(state),
    score_summary: formatScore(config, state),
    finished_at: isAsBefore ? firstEnd : now.toISOString(),
    played_on: isAsBefore ? match.played_on : heuteLokal(now),
  };
}
