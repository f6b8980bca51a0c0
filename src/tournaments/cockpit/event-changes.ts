import { newId } from "@/platform/ids";
import type { Tournament, TournamentDecision, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { ComparedResult, ResultConflict } from "@/sync/shared-tournaments/shared-results";

/** Changes an event as it is stored at that moment, so that nothing entered meanwhile is lost. */
export type EventChange = (event: TournamentEvent) => TournamentEvent;

/** A result that this account enters now. */
export const newResult = (
  result: Omit<TournamentResult, "id" | "recorded_at" | "recorded_by" | "synced">,
  recordedBy: string | null,
): TournamentResult => ({
  id: newId(),
  ...result,
  recorded_at: new Date().toISOString(),
  recorded_by: recordedBy,
  synced: false,
});

export const withResult =
  (result: TournamentResult): EventChange =>
  (event) => ({ ...event, results: [...event.results, result] });

/** Takes a result out, with the answers that followed from it. What a partner has answered stays theirs. */
export const withoutResult =
  (id: string): EventChange =>
  (event) => ({
    ...event,
    results: event.results.filter((result) => result.id !== id && result.round !== "META"),
    // Also one that was entered on another device, and is not in this record yet.
    removed: [...new Set([...(event.removed ?? []), id])],
    consolation: undefined,
    rr_winner: undefined,
    rr_finals_out: undefined,
  });

/** Settles a conflict: what was chosen becomes the newest result of its round, whatever the others' clocks say. */
export const resolved = (
  { round, won, opponent, score }: ComparedResult,
  { winner }: Pick<ResultConflict, "winner">,
  recordedBy: string | null,
): EventChange => {
  const recorded_at = new Date(Math.max(Date.now(), Date.parse(winner.recorded_at) + 1)).toISOString();
  return withResult({ ...newResult({ round, won: won === true, opponent, score }, recordedBy), recorded_at });
};

/** Answers a question about the event. The members of a team learn of it by a row of its own. */
export const decided =
  (
    decision: TournamentDecision,
    { shared }: Pick<Tournament, "shared">,
    recordedBy: string | null,
  ): EventChange =>
  (event) => {
    const answered = { ...event, [decision.kind]: decision.value };
    if (!shared || event.scope !== "team") return answered;
    return withResult(newResult({ round: "META", won: false, payload: decision }, recordedBy))(answered);
  };
