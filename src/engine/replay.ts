import { EngineError } from "./errors";
import { other } from "./player-slot";
import { applyEvent, initialState, isPoint, type PointEvent } from "./score";
import type {
  EffectiveEvents,
  EngineConfig,
  LegalAction,
  MatchEvent,
  MatchEventOf,
  PointAction,
  ScoreState,
} from "./types";

/** The events in log order, each id once: the same log may reach the device from more than one place. */
export function nachSeq(events: readonly MatchEvent[]): MatchEvent[] {
  const seen = new Set<string>();
  return [...events].sort(bySeqThenId).filter(({ id }) => !seen.has(id) && seen.add(id));
}

function bySeqThenId(a: MatchEvent, b: MatchEvent): number {
  if (a.seq !== b.seq) return a.seq - b.seq;
  if (a.id === b.id) return 0;
  return a.id < b.id ? -1 : 1;
}

/** Resolves a log: what every undo leaves in force, with the annotations set aside. */
export function effectiveEvents(events: readonly MatchEvent[]): EffectiveEvents {
  return resolve(nachSeq(events));
}

/** `effectiveEvents` for a list that `nachSeq` has already put in order. */
export function resolve(ordered: readonly MatchEvent[]): EffectiveEvents {
  const tracking: MatchEvent[] = [];
  const annotations: MatchEventOf<"annotation">[] = [];
  let lastSeq: number | undefined;
  for (const event of ordered) {
    if (event.seq === lastSeq) {
      throw new EngineError("DUPLICATE_SEQ", `seq ${event.seq} doppelt mit unterschiedlicher id`);
    }
    lastSeq = event.seq;
    if (event.type === "annotation") annotations.push(event);
    else if (event.type !== "undo") tracking.push(event);
    else {
      refuseWrongUndo(event, tracking, ordered, "jüngstes aktives Event");
      tracking.pop();
    }
  }
  return { tracking, annotations };
}

/** An undo must name the latest event still in force. */
export function refuseWrongUndo(
  { targetEventId }: MatchEventOf<"undo">,
  tracking: readonly MatchEvent[],
  log: readonly MatchEvent[],
  wording: string,
): void {
  const latest = tracking.at(-1);
  if (!latest) throw new EngineError("UNDO_NOTHING_TO_UNDO");
  if (latest.id === targetEventId) return;
  const isUndo = log.some(({ id, type }) => id === targetEventId && type === "undo");
  throw new EngineError(
    isUndo ? "UNDO_TARGET_IS_UNDO" : "UNDO_TARGET_NOT_LATEST",
    `undo-Ziel ${targetEventId}, ${wording} ${latest.id}`,
  );
}

/** The score after a whole log. */
export function reduce(config: EngineConfig, events: readonly MatchEvent[]): ScoreState {
  return effectiveEvents(events).tracking.reduce(
    (state, event) => applyEvent(config, state, event),
    initialState(config),
  );
}

/** Replays events in force and shows each point together with the score in which it was played. */
export function replayPoints(
  config: EngineConfig,
  tracking: readonly MatchEvent[],
  visit: (point: PointEvent, before: ScoreState) => void,
): void {
  let state = initialState(config);
  for (const event of tracking) {
    const before = state;
    state = applyEvent(config, before, event);
    if (isPoint(event)) visit(event, before);
  }
}

/** What a recorder may enter now. Undo, corrections and early ends are not among them. */
export function legalActions(config: EngineConfig, state: ScoreState): LegalAction[] {
  if (state.phase !== "in_game" && state.phase !== "in_tiebreak") return [];
  const { server } = state;
  const returner = other(server);
  const missedServe: PointAction = state.serveNumber === 1 ? "fault" : "double_fault";
  if (!config.advancedStats) {
    return [
      { actor: server, action: "point_won" },
      { actor: returner, action: "point_won" },
      { actor: server, action: "ace" },
      { actor: server, action: missedServe },
    ];
  }
  return [
    { actor: server, action: "ace" },
    { actor: server, action: missedServe },
    { actor: server, action: "winner" },
    { actor: server, action: "forced_error" },
    { actor: server, action: "unforced_error" },
    { actor: returner, action: "winner" },
    { actor: returner, action: "forced_error" },
    { actor: returner, action: "unforced_error" },
  ];
}
