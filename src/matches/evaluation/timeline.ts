/*
 * Replays a match log through the scoring engine and turns each point into a timeline entry,
 * together with the lead in games after it. For every tracked event the state before and after is
 * kept, and `scoreOf` reads from the two what the point changed. `shotOf` adds who hit what, with
 * later notes laid over the recorded point. The leads are gathered in playing order and become the
 * momentum curve, while the timeline is handed out in reverse.
 */
import { effectiveEvents } from "@/engine/replay";
import { applyEvent, initialState, type PointEvent, pointWinner } from "@/engine/score";
import { annotatedDetails } from "@/engine/stats";
import type { BySlot, EngineConfig, PlayerSlot, ScoreState, SetScore, ShotDetail } from "@/engine/types";
import type { StoredEventRow } from "@/store/types";
import { momentumAusWerten } from "./momentum";
import type { GamesCurve, TimelineEntry } from "./types";

/** A match tiebreak is one game for its winner. */
const gamesIn = (set: SetScore, player: PlayerSlot): number =>
  set.kind === "match_tiebreak" ? Number(set.wonBy === player) : set.games[player];

/** All games of a player in the match. */
export const gamesOf = ({ sets }: Pick<ScoreState, "sets">, player: PlayerSlot): number =>
  sets.reduce((games, set) => games + gamesIn(set, player), 0);

const asText = ({ P1, P2 }: BySlot<number | string>) => `${P1}:${P2}`;
/**
 * A set that does not exist yet counts as 0 games, so the first point of a match falls into game
 * 1.
 */
const gamesPlayed = (set: SetScore | undefined) => (set ? set.games.P1 + set.games.P2 : 0);

type Shot = Pick<TimelineEntry, "actor" | "action" | "editable" | "subtype" | "wing" | "stroke" | "person">;

function shotOf(point: PointEvent, later: ShotDetail | undefined): Shot {
  if (point.type === "point_won") return { actor: null, action: "point_won", editable: false };
  const { actor, action } = point;
  if (action === "ace" || action === "double_fault") return { actor, action, editable: false };
  // Later notes are spread last, so they override what was recorded with the point itself.
  const { errorSubtype, wing, stroke, actorPlayerRef } = { ...point, ...later };
  const shot: Shot = { actor, action, editable: true, person: actorPlayerRef };
  if (action !== "winner") shot.subtype = errorSubtype;
  // Forced errors keep only the subtype and the person. Stroke and wing are left off entirely, not
  // set to undefined.
  if (action === "forced_error") return shot;
  shot.stroke = stroke;
  // A smash is neither forehand nor backhand.
  if (stroke !== "smash") shot.wing = wing;
  return shot;
}

/** What the point did to the score. A set that it ended keeps its place when the next one opens. */
function scoreOf(before: ScoreState, after: ScoreState) {
  // The place is taken from the state before the point, because afterwards the last set may
  // already be the next one. Without any set yet, -1 is raised to 0.
  const place = Math.max(before.sets.length - 1, 0);
  const setBefore = before.sets[place];
  const set = after.sets[place];
  const isMatchTiebreak = set?.kind === "match_tiebreak";
  // The phase is read before the point, since the point that wins a tiebreak also ends that phase.
  const tiebreak = isMatchTiebreak || before.phase === "in_tiebreak";
  // The second condition catches a set that is won without its count of games going up.
  const gameWon = gamesPlayed(set) > gamesPlayed(setBefore) || (!!set?.wonBy && !setBefore?.wonBy);
  const tiebreakPoints = set?.tiebreak ? asText(set.tiebreak) : "";
  return {
    setNo: place + 1,
    gameNo: gamesPlayed(setBefore) + 1,
    tiebreak,
    gameWon,
    gamesAfter: isMatchTiebreak ? tiebreakPoints : set ? asText(set.games) : "",
    score: tiebreak && gameWon ? tiebreakPoints : asText(after.gameDisplay),
  };
}

export interface MatchCourse {
  /** The last point first. */
  timeline: TimelineEntry[];
  momentum: GamesCurve;
}

/** The points of a match. A log that the engine refuses raises its error. */
export function buildVerlauf(
  config: EngineConfig,
  log: readonly Pick<StoredEventRow, "event">[],
): MatchCourse {
  const effective = effectiveEvents(log.map(({ event }) => event));
  const details = annotatedDetails(effective);
  const timeline: TimelineEntry[] = [];
  const leads: number[] = [];
  let state = initialState(config);
  for (const event of effective.tracking) {
    // `before` has to hold the old state until `scoreOf` has compared it with the new one.
    const before = state;
    state = applyEvent(config, before, event);
    // Other events still move the state on above, but add neither an entry nor a lead, so both
    // lists keep one item per point.
    if (event.type !== "point_outcome" && event.type !== "point_won") continue;
    leads.push(gamesOf(state, "P1") - gamesOf(state, "P2"));
    timeline.push({
      eventId: event.id,
      seq: event.seq,
      winner: pointWinner(event),
      ...scoreOf(before, state),
      ...shotOf(event, details.get(event.id)),
    });
  }
  // `reverse` turns the array in place, which is harmless here because the loop is done and the
  // leads are a separate list.
  return { timeline: timeline.reverse(), momentum: momentumAusWerten(leads) };
}
