import type { MatchRow } from "@/store/types";

/** Ended with a result: played out or given up. */
export const isFinished = ({ status }: Pick<MatchRow, "status">): boolean =>
  status === "finished" || status === "retired";

/** When the match was played, as ISO 8601 text; its first ten characters are the day. */
export const gespieltAm = (match: Pick<MatchRow, "finished_at" | "started_at" | "created_at">): string =>
  match.finished_at ?? match.started_at ?? match.created_at;
