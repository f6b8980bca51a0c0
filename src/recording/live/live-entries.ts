/*
 * Turns what is tapped on the live screen into builders that look at the current score and return
 * one event body, or null when the entry does not fit. Most builders go through one guard that
 * lets them run only during play; the server correction and the undo have conditions of their own.
 * Nothing is stored or changed here, so a builder can be handed over early and judged against the
 * score that holds when it runs.
 */
import type {
  MatchEventBody,
  OutcomeAction,
  PlayerSlot,
  PointOutcome,
  ScoreState,
  ShotDetail,
} from "@/engine/types";
import type { BuildEvent } from "@/store/match-service";
import type { Discipline } from "@/store/types";

// What each entry of the live screen appends to the log. An entry that the score does not allow builds nothing.

const isPlaying = ({ phase }: ScoreState): boolean => phase === "in_game" || phase === "in_tiebreak";

const whilePlaying =
  (body: (state: ScoreState) => MatchEventBody | null): BuildEvent =>
  (state) =>
    isPlaying(state) ? body(state) : null;

/**
 * A fault on the second serve builds nothing, because it ends the point: that is entered as the
 * outcome double_fault, which in turn needs serveNumber 2.
 */
export const faultEntry: BuildEvent = whilePlaying(({ serveNumber }) =>
  serveNumber === 1 ? { type: "fault" } : null,
);

export const pointEntry = (winner: PlayerSlot): BuildEvent =>
  whilePlaying(({ serveNumber }) => ({ type: "point_won", winner, serveNumber }));

export const whistleEntry: BuildEvent = whilePlaying(() => ({ type: "time_whistle" }));

export const retireEntry = (retiree: PlayerSlot): BuildEvent =>
  whilePlaying(() => ({ type: "retirement", retiree }));

export const abandonEntry: BuildEvent = whilePlaying(() => ({ type: "abandon" }));

/** In a tiebreak the order of serve follows from its first server, so it cannot be corrected there. */
export const serverEntry =
  (server: PlayerSlot): BuildEvent =>
  ({ phase }) =>
    phase === "in_game" ? { type: "server_correction", server } : null;

/**
 * Does not ask whether play is on, so that an entry which ended the match can be taken back too.
 * The match_start stays, since the score rests on it.
 */
export const undoEntry: BuildEvent = (_state, { tracking }) => {
  const last = tracking.at(-1);
  return last && last.type !== "match_start" ? { type: "undo", targetEventId: last.id } : null;
};

export interface Outcome extends ShotDetail {
  actor: PlayerSlot;
  action: OutcomeAction;
}

const SHOTS: readonly OutcomeAction[] = ["winner", "unforced_error"];

/** Keeps of a detail what says something about this kind of point. */
function detailOf(
  { action, errorSubtype, wing, stroke, actorPlayerRef }: Outcome,
  discipline: Discipline,
): ShotDetail {
  const isShot = SHOTS.includes(action);
  const isPersonal = discipline === "doubles" && (isShot || action === "forced_error");
  // Spreading false or undefined adds no key, so a dropped detail is absent from the entry. The
  // player is compared with undefined because 0 is a valid reference that a plain truth test would
  // lose.
  return {
    ...(action === "unforced_error" && { errorSubtype: errorSubtype ?? "unspecified" }),
    ...(isShot && wing && { wing }),
    ...(isShot && stroke && { stroke }),
    ...(isPersonal && actorPlayerRef !== undefined && { actorPlayerRef }),
  };
}

/**
 * Only an ace and a double fault depend on who serves. With P1 serving a first serve, an ace of P2
 * and a double fault of P1 are both refused.
 */
function isPossible({ actor, action }: Outcome, { server, serveNumber }: ScoreState): boolean {
  if (action === "ace") return actor === server;
  if (action === "double_fault") return actor === server && serveNumber === 2;
  return true;
}

export const outcomeEntry = (outcome: Outcome, discipline: Discipline = "singles"): BuildEvent =>
  whilePlaying((state): PointOutcome | null => {
    if (!isPossible(outcome, state)) return null;
    const { actor, action } = outcome;
    return {
      type: "point_outcome",
      actor,
      actorRole: actor === state.server ? "server" : "returner",
      action,
      serveNumber: state.serveNumber,
      ...detailOf(outcome, discipline),
    };
  });
