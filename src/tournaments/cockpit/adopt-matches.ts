import { newId } from "@/platform/ids";
import { isFinished } from "@/store/local-matches";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { MatchRow, Side, TournamentRoundCode } from "@/store/types";
import { type EventChange, newResult, withoutResult, withResult } from "./event-changes";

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

/** Of a match that was recorded for somebody else, side A is theirs. */
const sideOf = (match: MatchRow): Side => match.tracker_side ?? "A";

const outcomeOf = (match: MatchRow) => ({
  won: match.winner_side === sideOf(match),
  score: match.score_summary,
});

function resultOf(match: BoundMatch, account: string | null): TournamentResult {
  const opponents = match.players.filter((player) => player.side !== sideOf(match));
  const result = newResult(
    {
      round: match.tournament_round,
      opponent: opponents.map(({ display_name }) => display_name).join(" / ") || null,
      match_id: match.id,
      ...outcomeOf(match),
    },
    account,
  );
  // The same on each of the account's devices.
  return { ...result, id: match.id };
}

/** How a match has ended since it gave this result; null while both say the same. */
export function correctedOutcome(event: TournamentEvent, { won, score }: TournamentResult, match: MatchRow) {
  const outcome = outcomeOf(match);
  const isSame = outcome.won === won && (outcome.score ?? null) === (score ?? null);
  return isSame || event.booked || !belongsTo(event, match) ? null : outcome;
}

/** Replaces a result by what its match says now, under an id of its own: the old one stays taken out everywhere. */
export const corrected =
  (id: string, match: MatchRow, account: string | null): EventChange =>
  (event) => {
    const old = event.results.find((result) => result.id === id);
    // Another device may have replaced it, or booked the event, since it was shown.
    if (!old || event.booked || !belongsTo(event, match)) return event;
    return withResult({ ...resultOf(match, account), id: newId(), round: old.round })(
      withoutResult(id)(event),
    );
  };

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
