/*
 * Turns the stored log of a match into flat table rows, one for each event, undone ones included.
 * The log is replayed through the scoring engine, and a stack holds the score after each step, so
 * that an undo can go back to the one before. Each row is built from its event and the score on
 * top of the stack, then the event itself moves the stack on. The events must come in the order in
 * which they were entered.
 */
import type { RowOf } from "@/backend/row-of";
import { effectiveEvents } from "@/engine/replay";
import { applyEvent, initialState } from "@/engine/score";
import type { MatchEvent, MatchEventOf, ScoreState } from "@/engine/types";
import { configFromRow, otherSide, playerToSide } from "@/store/match-config";
import type { MatchRow, StoredEventRow } from "@/store/types";

export type PointEventRow = RowOf<"point_events", { payload: Record<string, unknown> }>;

type Context = Pick<PointEventRow, "server_side" | "set_no" | "game_no" | "is_tiebreak">;

/** Where the match stood when an event was entered. */
export function ctxOf(state: ScoreState): Context {
  // Before match_start there is no set, so set_no and game_no become null. At 3:2 in games the
  // sixth is being played: 3 + 2 + 1 = 6.
  const set = state.sets.at(-1);
  return {
    server_side: playerToSide(state.server),
    set_no: state.sets.length || null,
    game_no: set ? set.games.P1 + set.games.P2 + 1 : null,
    is_tiebreak: state.phase === "in_tiebreak",
  };
}

/**
 * The server comes from the role in the event, not from the score: P2 as returner gives actor B
 * and server A. This has to overwrite the server_side of the context, because a point that was
 * taken back may stem from a time when the other side served first.
 */
function shotColumns(event: MatchEventOf<"point_outcome">, context: Context): Partial<PointEventRow> {
  const actor = playerToSide(event.actor);
  return {
    ...context,
    event_type: event.action,
    actor_side: actor,
    server_side: event.actorRole === "server" ? actor : otherSide(actor),
    serve_number: event.serveNumber,
    error_subtype: event.action === "unforced_error" ? (event.errorSubtype ?? "unspecified") : null,
    payload: {
      ...(event.wing && { wing: event.wing }),
      ...(event.stroke && { stroke: event.stroke }),
      ...(event.actorPlayerRef !== undefined && { actor_player: event.actorPlayerRef }),
    },
  };
}

function columnsOf({ event }: StoredEventRow, before: ScoreState): Partial<PointEventRow> {
  const context = ctxOf(before);
  // Cases that leave out the context keep the nulls from toRow, so their rows name no score.
  switch (event.type) {
    case "match_start":
    case "abandon":
      return { event_type: event.type };
    case "time_whistle":
      return { event_type: "whistle", ...context };
    case "undo":
      return { event_type: "undo", target_event_id: event.targetEventId };
    case "annotation":
      return {
        event_type: "annotation",
        target_event_id: event.targetEventId,
        annotation_kind: event.annotationKind,
        annotation_value: String(event.value),
      };
    case "retirement":
      return { event_type: "retire", ...context, actor_side: playerToSide(event.retiree) };
    case "server_correction":
      return { event_type: "server_correction", ...context, actor_side: playerToSide(event.server) };
    // A fault names no player: the serving side is the actor, and a state without a serve number
    // counts as first serve.
    case "fault":
      return {
        event_type: "fault",
        ...context,
        actor_side: context.server_side,
        serve_number: before.serveNumber ?? 1,
      };
    case "point_won":
      return {
        event_type: "point_won",
        ...context,
        actor_side: playerToSide(event.winner),
        serve_number: event.serveNumber,
      };
    case "point_outcome":
      return shotColumns(event, context);
  }
}

/**
 * Sets every column first, so columnsOf names just those its event has; its spread must stay last.
 * Each case there sets event_type, so the one given here reaches no row.
 */
export const toRow = (stored: StoredEventRow, before: ScoreState): PointEventRow => ({
  id: stored.id,
  match_id: stored.match_id,
  seq: stored.seq,
  event_type: "abandon",
  actor_side: null,
  server_side: null,
  serve_number: null,
  error_subtype: null,
  set_no: null,
  game_no: null,
  is_tiebreak: false,
  target_event_id: null,
  annotation_kind: null,
  annotation_value: null,
  payload: {},
  occurred_at: stored.occurred_at,
  ...columnsOf(stored, before),
});

/** The rows of a whole log, in its order. Throws when the rules of the match refuse an event in force. */
export function mapEvents(match: MatchRow, events: readonly StoredEventRow[]): PointEventRow[] {
  const config = configFromRow(match);
  const after = (state: ScoreState, event: MatchEvent): ScoreState => {
    try {
      return applyEvent(config, state, event);
    } catch (error) {
      // What was taken back may fit the other first server alone: it can be swapped since.
      if (effectiveEvents(events.map((row) => row.event)).tracking.includes(event)) throw error;
      // The unchanged score is still pushed as a step of its own, so the later undo of this event
      // takes off exactly that step.
      return state;
    }
  };
  // The scores after each event in force: an undo, which always names the latest, goes back by one.
  const states = [initialState(config)];
  return events.map((stored) => {
    const state = states.at(-1)!;
    // Built before the stack moves, since a row shows the score at which its event was entered.
    const row = toRow(stored, state);
    if (stored.event.type === "undo") {
      // The initial state stays at the bottom, so there is a score to read for the next event.
      if (states.length > 1) states.pop();
    } else if (stored.event.type !== "annotation") {
      states.push(after(state, stored.event));
    }
    return row;
  });
}
