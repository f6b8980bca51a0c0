import type { MatchRow } from "@/store/types";

/** In milliseconds; 0 where nobody timed the match. */
export const matchDuration = ({ started_at, finished_at }: MatchRow): number =>
  finished_at ? Math.max(0, Date.parse(finished_at) - Date.parse(started_at)) || 0 : 0;
