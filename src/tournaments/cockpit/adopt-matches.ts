import { isFinished } from "@/store/local-matches";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { MatchRow, TournamentRoundCode } from "@/store/types";
import { newResult } from "./event-changes";

type BoundMatch = MatchRow & { tournament_round: TournamentRoundCode };

function belongsTo(event: TournamentEvent, match: MatchRow): match is BoundMatch {
  return (
    match.tournament_event_id === event.id &&
    isFinished(match) &&
    !!match.winner_side &&
    !!match.tournament_round &&
    (!!match.tracker_side || !!event.participant_name)
  );
}

function resultOf(match: BoundMatch, account: string | null): TournamentResult {
  // Of a match that was recorded for somebody else, side A is theirs.
  const side = match.tracker_side ?? "A";
  const opponents = match.players.filter((player) => player.side !== side);
  const result = newResult(
    {
      round: match.tournament_round,
      won: match.winner_side === side,
      opponent: opponents.map(({ display_name }) => display_name).join(" / ") || null,
      match_id: match.id,
      score: match.score_summary,
    },
    account,
  );
  // The same on each of the account's devices.
  return { ...result, id: match.id };
}

/** Turns recorded matches into results of the rounds that have none yet; null when there is nothing new. */
export function adoptFinishedMatches(
  tournament: Tournament,
  matches: readonly MatchRow[],
  account: string | null,
): Tournament | null {
  let found = false;
  const adopt = (event: TournamentEvent): TournamentEvent => {
    const results = [...event.results];
    for (const match of matches) {
      if (!belongsTo(event, match)) continue;
      const isKnown =
        event.removed?.includes(match.id) ||
        results.some(({ round, match_id }) => round === match.tournament_round || match_id === match.id);
      if (!isKnown) results.push(resultOf(match, account));
    }
    if (results.length === event.results.length) return event;
    found = true;
    return { ...event, results };
  };
  const events = tournament.events.map(adopt);
  return found ? { ...tournament, events } : null;
}
