import { aggregatePlayerStats } from "@/engine/stats";
import type { PlayerStatCounters } from "@/engine/types";
import { auswertungen } from "@/matches/evaluation/evaluations";
import type { Tournament } from "@/store/tournament";
import type { MatchRow } from "@/store/types";

const boundIds = ({ events }: Tournament): Set<string> =>
  new Set(events.flatMap(({ results }) => results.flatMap(({ match_id }) => match_id ?? [])));

export interface TournamentRecord {
  played: number;
  won: number;
  /** How many of the matches were recorded on this device. */
  tracked: number;
}

export function recordOf(tournament: Tournament, matches: readonly MatchRow[]): TournamentRecord {
  const played = tournament.events.flatMap(({ results }) => results.filter(({ round }) => round !== "META"));
  const bound = boundIds(tournament);
  return {
    played: played.length,
    won: played.filter(({ won }) => won).length,
    tracked: matches.filter(({ id }) => bound.has(id)).length,
  };
}

/** The recordings of the tournament whose shots were counted for the user. */
export function countedMatches(tournament: Tournament, matches: readonly MatchRow[]): MatchRow[] {
  const bound = boundIds(tournament);
  return matches.filter((match) => bound.has(match.id) && match.advanced_stats && match.tracker_side);
}

/** What the user did in these matches together; null when nothing was counted. */
export async function aggregateOf(matches: readonly MatchRow[]): Promise<PlayerStatCounters | null> {
  const evaluations = await auswertungen(matches);
  const own = matches.flatMap(({ id, tracker_side }) => {
    const evaluation = evaluations.get(id);
    if (!evaluation?.anzahl) return [];
    return evaluation.stats.perPlayer[tracker_side === "A" ? "P1" : "P2"];
  });
  return aggregatePlayerStats(own);
}
