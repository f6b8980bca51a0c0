import { EngineError } from "./errors";
import { nachSeq, refuseWrongUndo, resolve } from "./replay";
import { applyEvent, initialState } from "./score";
import type { EffectiveEvents, EngineConfig, MatchEvent, MatchEventOf, ScoreState } from "./types";

/** The most states that a log keeps for undo. */
export const SCHNAPPSCHUSS_MAX = 64;

/**
 * The log of a match being recorded, with its score. A value: every step gives a new log and leaves the old
 * one valid, so a log whose event could not be stored is simply dropped.
 */
export interface ScoreLog {
  config: EngineConfig;
  /** Every event, undos and annotations included, in log order. */
  events: readonly MatchEvent[];
  eff: EffectiveEvents;
  state: ScoreState;
  /** -1 for an empty log. */
  maxSeq: number;
  /** The states before the latest events in force, oldest first. */
  schnappschuesse: readonly ScoreState[];
}

type Replayed = Pick<ScoreLog, "state" | "schnappschuesse">;

/** Builds the log from stored events in any order. */
export function standAusLog(config: EngineConfig, stored: readonly MatchEvent[]): ScoreLog {
  const events = nachSeq(stored);
  const eff = resolve(events);
  return { config, events, eff, maxSeq: events.at(-1)?.seq ?? -1, ...nachspielen(config, eff.tracking) };
}

function nachspielen(config: EngineConfig, tracking: readonly MatchEvent[]): Replayed {
  const schnappschuesse: ScoreState[] = [];
  const firstKept = tracking.length - SCHNAPPSCHUSS_MAX;
  let state = initialState(config);
  tracking.forEach((event, index) => {
    if (index >= firstKept) schnappschuesse.push(state);
    state = applyEvent(config, state, event);
  });
  return { state, schnappschuesse };
}

/** The log with one more event, at the cost of that event alone. A refused event raises an `EngineError`. */
export function standFortschreiben(log: ScoreLog, event: MatchEvent): ScoreLog {
  if (event.seq <= log.maxSeq) {
    throw new EngineError("DUPLICATE_SEQ", `seq ${event.seq} liegt nicht hinter ${log.maxSeq}`);
  }
  const { tracking, annotations } = log.eff;
  const next = { ...log, events: log.events.concat([event]), maxSeq: event.seq };

  if (event.type === "undo") return { ...next, ...takeBack(log, event) };
  if (event.type === "annotation") {
    return { ...next, eff: { tracking, annotations: annotations.concat([event]) } };
  }
  return {
    ...next,
    state: applyEvent(log.config, log.state, event),
    eff: { tracking: tracking.concat([event]), annotations },
    schnappschuesse: [...log.schnappschuesse.slice(1 - SCHNAPPSCHUSS_MAX), log.state],
  };
}

function takeBack(log: ScoreLog, undo: MatchEventOf<"undo">): Replayed & Pick<ScoreLog, "eff"> {
  refuseWrongUndo(undo, log.eff.tracking, log.events, "juengstes aktives Ereignis");
  const eff = { ...log.eff, tracking: log.eff.tracking.slice(0, -1) };
  const state = log.schnappschuesse.at(-1);
  if (!state) return { eff, ...nachspielen(log.config, eff.tracking) };
  return { eff, state, schnappschuesse: log.schnappschuesse.slice(0, -1) };
}

/** Whether there is something to take back besides the match start. */
export const standUndoFaehig = (log: ScoreLog): boolean => log.eff.tracking.length > 1;
