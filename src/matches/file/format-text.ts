/*
 * Words the rules of a match as one line of parts, each of which appears only if the match has it.
 */
import { dotted } from "@/common/dotted";
import type { Translate } from "@/i18n/translate";
import type { MatchRow } from "@/store/types";
import { matchTiebreakSatzNr } from "../evaluation/set-scope";

/** Best-of 3 · 6 Games pro Satz · Tiebreak ab 6:6 bis 7 */
export function formatText(match: MatchRow, t: Translate): string {
  const { best_of, games_per_set, tiebreak_at, tiebreak_points, games_start, match_tiebreak_points } = match;
  // With tiebreaks only, sets and games mean nothing, so a fixed text replaces the whole line.
  if (match.nur_tiebreaks) return t("setup.nurTiebreaks");
  // Without its own `tiebreak_at` the tiebreak starts at the number of games per set, so 6 games
  // give 6:6.
  const sets = t("setup.summaryFormat", {
    bo: best_of,
    games: games_per_set,
    at: tiebreak_at ?? games_per_set,
    tb: tiebreak_points,
  });
  const start = games_start ? t("setup.summaryStart", { n: games_start }) : null;
  const hasMatchTiebreak = matchTiebreakSatzNr(match) !== null && match_tiebreak_points;
  const end = hasMatchTiebreak ? t("matchDetail.matchTbTo", { n: match_tiebreak_points }) : null;
  return dotted(sets, start, end);
}
