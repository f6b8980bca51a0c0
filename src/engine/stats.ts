/*
 * Derives the counters of a match from its log, from scratch on each call. The log is resolved
 * first, details annotated later are collected by point id, and then the points are replayed, each
 * counted with the help of the state before it. That state supplies what the event need not carry:
 * the server, the set and whether the returner had a break point. The same counting functions fill
 * the totals of the match and those of the current set. The other exports combine finished
 * counters or judge a match by its type and outcome.
 */
import { other } from "./player-slot";
import { effectiveEvents, replayPoints } from "./replay";
import { type PointEvent, pointWinner } from "./score";
import {
  type BySlot,
  type EffectiveEvents,
  type EngineConfig,
  ERROR_SUBTYPES,
  type FinishedReason,
  type MatchEvent,
  type MatchEventOf,
  type MatchStats,
  type MatchType,
  type PlayerStatCounters,
  type ScoreState,
  type ShotDetail,
  STROKES,
  WINGS,
} from "./types";

/**
 * The extra key gives a shot without a recorded wing a place to be counted. `ERROR_SUBTYPES`
 * already contains such a key.
 */
const WING_KEYS = [...WINGS, "unspecified"] as const;
const STROKE_KEYS = [...STROKES, "unspecified"] as const;

/**
 * `value` is a function so that each key gets its own object. With one shared nested record, an
 * increment under one wing would show up under all of them.
 */
function perKey<K extends string, V>(keys: readonly K[], value: () => V): Record<K, V> {
  return Object.fromEntries(keys.map((key) => [key, value()])) as Record<K, V>;
}

const zero = () => 0;
const perSubtype = () => perKey(ERROR_SUBTYPES, zero);
const perWing = () => perKey(WING_KEYS, zero);
const perStroke = () => perKey(STROKE_KEYS, zero);

/**
 * Builds new objects on each call, because counting increments them in place.
 */
export const emptyPlayerStats = (): PlayerStatCounters => ({
  pointsPlayed: 0,
  pointsWon: 0,
  aces: 0,
  doubleFaults: 0,
  winners: 0,
  forcedErrors: 0,
  forcedErrorsInduced: 0,
  unforcedErrors: 0,
  unforcedErrorsBySubtype: perSubtype(),
  winnersByWing: perWing(),
  winnersByStroke: perStroke(),
  unforcedErrorsByWing: perWing(),
  unforcedErrorsByStroke: perStroke(),
  unforcedErrorsByStrokeAndSubtype: perKey(STROKE_KEYS, perSubtype),
  unforcedErrorsByWingAndSubtype: perKey(WING_KEYS, perSubtype),
  winnersByWingAndStroke: perKey(WING_KEYS, perStroke),
  firstServeIn: 0,
  firstServeTotal: 0,
  firstServeWon: 0,
  secondServeWon: 0,
  servicePointsWon: 0,
  servicePointsTotal: 0,
  returnPointsWon: 0,
  returnPointsTotal: 0,
  breakPoints: 0,
  breakPointsWon: 0,
});

const emptySides = (): BySlot<PlayerStatCounters> => ({ P1: emptyPlayerStats(), P2: emptyPlayerStats() });

/** Counts what each side did, for the whole match and for each set. */
export function deriveStats(config: EngineConfig, events: readonly MatchEvent[]): MatchStats {
  const effective = effectiveEvents(events);
  // An annotation may name a point that was taken back. It does no harm, since details are looked
  // up only for replayed points.
  const laterDetails = annotatedDetails(effective);
  const perPlayer = emptySides();
  const perSet: MatchStats["perSet"] = [];

  replayPoints(config, effective.tracking, (point, before) => {
    // The current set is the last one in the list, so its number is the length. Taken from the
    // state before the point, it files a set-winning point under the set it ended.
    const setNo = before.sets.length;
    // An entry is made at the first point of a set, so a set opened but not played gets none.
    // Comparing with the last entry is enough because points arrive in set order.
    if (perSet.at(-1)?.setNo !== setNo) perSet.push({ setNo, perPlayer: emptySides() });
    for (const counters of [perPlayer, perSet.at(-1)!.perPlayer]) {
      countPoint(counters, point, before);
      if (point.type === "point_outcome") {
        // The later details are spread last and so override those of the event, each field
        // separately. A point without annotations spreads `undefined`, which adds nothing.
        countShot(counters, { ...point, ...laterDetails.get(point.id) });
      }
    }
  });
  return { perPlayer, perSet };
}

/** Details added to points later on, by point. */
export function annotatedDetails({
  annotations,
}: Pick<EffectiveEvents, "annotations">): Map<string, ShotDetail> {
  const details = new Map<string, ShotDetail>();
  for (const annotation of annotations) {
    // One object per point gathers annotations of different kinds. A second one of the same kind
    // overwrites the first, so the list must be in log order.
    const detail = details.get(annotation.targetEventId) ?? {};
    details.set(annotation.targetEventId, detail);
    if (annotation.annotationKind === "error_subtype") detail.errorSubtype = annotation.value;
    if (annotation.annotationKind === "wing") detail.wing = annotation.value;
    if (annotation.annotationKind === "stroke") detail.stroke = annotation.value;
    if (annotation.annotationKind === "actor_player") detail.actorPlayerRef = annotation.value;
  }
  return details;
}

function countPoint(sides: BySlot<PlayerStatCounters>, point: PointEvent, before: ScoreState): void {
  const returnerSlot = other(before.server);
  const server = sides[before.server];
  const returner = sides[returnerSlot];
  const serverWins = pointWinner(point) === before.server;

  server.pointsPlayed += 1;
  returner.pointsPlayed += 1;
  // Each service point counts as a first serve attempted, including those decided on the second
  // serve. Points on second serve are therefore `firstServeTotal` minus `firstServeIn`, double
  // faults included.
  server.firstServeTotal += 1;
  server.servicePointsTotal += 1;
  returner.returnPointsTotal += 1;
  if (before.serveNumber === 1) server.firstServeIn += 1;

  if (serverWins) {
    server.pointsWon += 1;
    server.servicePointsWon += 1;
    if (before.serveNumber === 1) server.firstServeWon += 1;
    else server.secondServeWon += 1;
  } else {
    returner.pointsWon += 1;
    returner.returnPointsWon += 1;
  }

  // The returner is looked up by slot and not by the kind "break", because a break that also wins
  // the set is labelled "set" or "match". At a no-ad 3:3 both sides are listed, so a non-empty
  // list alone would not do. Tiebreaks are excluded by the phase.
  const isBreakPoint =
    before.phase === "in_game" && before.ballSituation.some(({ player }) => player === returnerSlot);
  if (isBreakPoint) returner.breakPoints += 1;
  if (isBreakPoint && !serverWins) returner.breakPointsWon += 1;
}

function countShot(sides: BySlot<PlayerStatCounters>, shot: MatchEventOf<"point_outcome">): void {
  // Everything is booked to the side that played the shot, not to the winner of the point; a
  // forced error also credits the opponent for inducing it.
  const counters = sides[shot.actor];
  const wing = shot.wing ?? "unspecified";
  const stroke = shot.stroke ?? "unspecified";
  const errorSubtype = shot.errorSubtype ?? "unspecified";
  switch (shot.action) {
    case "ace":
      counters.aces += 1;
      break;
    case "double_fault":
      counters.doubleFaults += 1;
      break;
    case "forced_error":
      counters.forcedErrors += 1;
      sides[other(shot.actor)].forcedErrorsInduced += 1;
      break;
    case "winner":
      counters.winners += 1;
      counters.winnersByStroke[stroke] += 1;
      // Leaves after the counter by stroke and before those by wing. The wing counters therefore
      // add up to `winners` minus the smashes.
      if (stroke === "smash") break;
      counters.winnersByWing[wing] += 1;
      counters.winnersByWingAndStroke[wing][stroke] += 1;
      break;
    case "unforced_error":
      counters.unforcedErrors += 1;
      counters.unforcedErrorsBySubtype[errorSubtype] += 1;
      counters.unforcedErrorsByStroke[stroke] += 1;
      counters.unforcedErrorsByStrokeAndSubtype[stroke][errorSubtype] += 1;
      // The subtype tables by stroke still include smashes; only the tables by wing leave them
      // out.
      if (stroke === "smash") break;
      counters.unforcedErrorsByWing[wing] += 1;
      counters.unforcedErrorsByWingAndSubtype[wing][errorSubtype] += 1;
  }
}

/** Adds counters up group by group; one that a record lacks counts as zero. */
function added<Counts>(sum: Counts, counts: Counts): Counts {
  // The keys of `sum` lead the way, so it must be complete, as `emptyPlayerStats` is. A missing
  // counter adds 0, and a key known only to `counts` is dropped.
  if (typeof sum === "number") return (((counts as number | undefined) ?? 0) + sum) as Counts;
  // A missing group becomes an empty record, so each counter inside it in turn counts as zero. The
  // result is a new object and neither argument is changed.
  const given = (counts ?? {}) as Record<string, unknown>;
  return Object.fromEntries(
    Object.entries(sum as object).map(([key, value]) => [key, added(value, given[key])]),
  ) as Counts;
}

/** The counters of several matches together; null without any. */
export const aggregatePlayerStats = (list: readonly PlayerStatCounters[]): PlayerStatCounters | null =>
  list.length > 0 ? list.reduce(added, emptyPlayerStats()) : null;

/**
 * Aces are kept apart while counting, so adding them here counts none twice.
 */
export const totalWinners = ({ winners, aces }: Pick<PlayerStatCounters, "winners" | "aces">): number =>
  winners + aces;

/**
 * Double faults have their own counter as well: no unforced errors and one double fault give 1.
 */
export const totalUnforced = ({
  unforcedErrors,
  doubleFaults,
}: Pick<PlayerStatCounters, "unforcedErrors" | "doubleFaults">): number => unforcedErrors + doubleFaults;

/** Whether a match counts for the ITN rating. */
export const computeItnEligible = (matchType: MatchType, finishedReason?: FinishedReason): boolean =>
  matchType === "itn" && (finishedReason === "completed" || finishedReason === "retirement");
