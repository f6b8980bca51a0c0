import { newId } from "@/platform/ids";
import type { Tournament, TournamentDecision, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { ComparedResult } from "@/sync/shared-tournaments/shared-results";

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

export const withoutResult =
  (id: string): EventChange =>
  (event) => ({ ...event, results: event.results.filter((result) => result.id !== id) });

/** Settles a conflict: what was chosen becomes the newest result of its round. */
export const resolved = (chosen: ComparedResult, recordedBy: string | null): EventChange => {
  const { round, opponent, score } = chosen;
  return withResult(newResult({ round, won: chosen.won === true, opponent, score }, recordedBy));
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
