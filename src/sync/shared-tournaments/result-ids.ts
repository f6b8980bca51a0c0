import type { Tournament, TournamentResult } from "@/store/tournament";

/** Gives every result the id and the time by which the shared results know it. Older records lack them. */
export function ensureResultIds(
  tournament: Tournament,
  newId: () => string,
  account: string,
): { tournament: Tournament; changed: boolean } {
  let changed = false;
  const known = (result: TournamentResult): TournamentResult => {
    if (result.id && result.recorded_at) return result;
    changed = true;
    return {
      ...result,
      id: result.id || newId(),
      recorded_at: result.recorded_at || new Date().toISOString(),
      recorded_by: result.recorded_by ?? account,
    };
  };
  const events = tournament.events.map((event) => ({ ...event, results: event.results.map(known) }));
  return changed ? { tournament: { ...tournament, events }, changed } : { tournament, changed };
}
