/*
 * Turns a small text table into match rows, one for each line. Fields are split at "|", and
 * whatever is not in the text, such as ids, times and rankings, is worked out from the position of
 * the line. Moving a line therefore changes its id, hour and rankings as well.
 */
import { atClock, inDays, TODAY } from "../days";

/**
 * Each line needs all nine fields in order, with empty ones kept as "||", or later values slip
 * into the wrong column.
 */
const MATCHES = `
  atp|Harbour Masters|QF|live|A. Lindqvist|T. Calloway|6:4 3:2|1|0
  atp|Harbour Masters|QF|live|M. Echeverri|R. Kolářík|7:6 4:6 1:1|1|1
  wta|Lakeside Classic|SF|upcoming|I. Fairweather|Z. Jędrysiak|||
  wta|Lakeside Classic|SF|upcoming|C. Bellandi|S. Østerby|||
  atp|Harbour Masters|R16|finished|T. Calloway|J. Hollenbach|6:3 6:4|2|0
  wta|Lakeside Classic|QF|finished|I. Fairweather|K. Wattlebury|4:6 6:2 6:3|2|1
  wta|Harbour Masters|Q2|finished|M. Quintelas|E. Havlíčan|6:4 6:4|2|0
  atp|||finished|P. Vermeulen|O. Tremblett|7:5 6:2|2|0`;

/** A day on tours that do not exist. */
export const proMatches = () =>
  MATCHES.trim()
    .split("\n")
    .map((line, index) => {
      const [tour, tournament, round, status, p1_name, p2_name, score, sets1, sets2] = line.trim().split("|");
      // Empty text becomes null, but a set count of "0" stays 0, because a non-empty string is
      // truthy. "Q2" counts as qualifying, "QF" does not. The third line (index 2) gets the hour
      // 16:00 and the rankings 26 and 41.
      return {
        id: `pro-${index + 1}`,
        tour,
        tournament: tournament || null,
        round: round || null,
        is_qualifying: round?.startsWith("Q") && round !== "QF",
        status,
        scheduled_at: atClock(status === "finished" ? inDays(-1) : TODAY, `${14 + index}:00`),
        stale: index === 1,
        p1_name,
        p2_name,
        p1_ranking: 12 + index * 7,
        p2_ranking: 31 + index * 5,
        score_line: score || null,
        sets_p1: sets1 ? Number(sets1) : null,
        sets_p2: sets2 ? Number(sets2) : null,
      };
    });
