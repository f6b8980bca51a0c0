/*
 * Derives everything a card needs to know about an event from the stored event and the rows of the
 * other members. The results are first merged or sorted into evEff; progress, next round and open
 * questions are then read from that, while conflicts come from the stored event. Nothing is kept
 * between calls, so callers derive the state anew whenever their data changes.
 */
import type { Tournament, TournamentEvent } from "@/store/tournament";
import type { TournamentRoundCode } from "@/store/types";
import type { SharedResultRow } from "@/sync/shared-tournaments/shared-cache";
import {
  byRound,
  effectiveEvent,
  mergeSharedResults,
  type ResultConflict,
} from "@/sync/shared-tournaments/shared-results";
import { consolationEligible, eventFinished, rrState } from "../event-progress";
import { naechsteRunde } from "../next-round";

/** How an event of an own tournament stands, and what is to be done in it. */
export interface EventState {
  isShared: boolean;
  /** The event with everybody's results, round by round. Only to be shown: it is never saved. */
  evEff: TournamentEvent;
  conflicts: ResultConflict[];
  /**
   * Needs the division as well as the rating system; without either, booking is never asked for.
   */
  isGlta: boolean;
  finished: boolean;
  nextRound: TournamentRoundCode | null;
  showNextRound: boolean;
  showConsolation: boolean;
  showRrWinnerQ: boolean;
  showRrFinalsOut: boolean;
  showBooking: boolean;
  hasTodo: boolean;
}

export function deriveEventState(
  event: TournamentEvent,
  { shared }: Pick<Tournament, "shared">,
  sharedRows: readonly SharedResultRow[],
  myId: string | null,
): EventState {
  const isShared = !!shared;
  // The copy matters in the unshared case: sort works in place and would otherwise reorder the
  // stored results.
  const evEff = isShared
    ? effectiveEvent(event, sharedRows, myId)
    : { ...event, results: [...event.results].sort(byRound) };
  const conflicts = isShared ? mergeSharedResults(event, sharedRows, myId).conflicts : [];
  const isGlta = event.rating_system === "glta" && !!event.glta_division;
  const finished = eventFinished(evEff);
  const nextRound = naechsteRunde(evEff);

  const { groupDone, groupWinner, sf, f } = rrState(evEff);
  // Group questions wait until the group is complete, and end with the booking. After "RR1+ RR2+
  // RR3-" without finals groupWinner is null, so the winner is asked for; an answer of false
  // settles it just as true does.
  const isOpenGroup = event.format === "round_robin" && groupDone && !event.booked;
  const shows = {
    showNextRound: nextRound !== null && !finished,
    showConsolation:
      consolationEligible(evEff) && !event.booked && (evEff.consolation ?? "playing") === "playing",
    showRrWinnerQ: isOpenGroup && !evEff.rr_has_finals && groupWinner === null,
    showRrFinalsOut: isOpenGroup && !!evEff.rr_has_finals && !evEff.rr_finals_out && !sf && !f,
    showBooking: isGlta && finished && !event.booked,
  };
  // Every flag in shows counts as something to do, so a purely informative one must not be added
  // there. A conflict is enough by itself, even when all flags are false.
  const hasTodo = conflicts.length > 0 || Object.values(shows).some(Boolean);
  return { isShared, evEff, conflicts, isGlta, finished, nextRound, ...shows, hasTodo };
}
