/*
 * Counts serves and shots for the members of both pairs in a doubles match. The log is first
 * resolved to the events in force, then replayed point by point. Each point updates counters in
 * place: the serve counters of the member whose turn it was, and a shot counter of the acting pair
 * when the member is known. Whose turn it was comes from a running count of service turns, so
 * points must arrive in the order of play.
 */
import { effectiveEvents, replayPoints } from "./replay";
import { type PointEvent, pointWinner } from "./score";
import type {
  BySlot,
  EffectiveEvents,
  EngineConfig,
  MatchEvent,
  Member,
  PersonStatCounters,
  PersonStats,
  PlayerSlot,
  ScoreState,
  TeamPersonStats,
} from "./types";

const SHOT_COUNTERS = {
  winner: "winners",
  forced_error: "forcedErrors",
  unforced_error: "unforcedErrors",
} as const;

export const emptyPersonStats = (): PersonStatCounters => ({
  winners: 0,
  forcedErrors: 0,
  unforcedErrors: 0,
  aces: 0,
  doubleFaults: 0,
  firstServeIn: 0,
  firstServeTotal: 0,
  servicePointsWon: 0,
  servicePointsTotal: 0,
});

const emptyTeam = (): TeamPersonStats => ({
  members: [emptyPersonStats(), emptyPersonStats()],
  attributable: 0,
  attributed: 0,
});

/** Splits a doubles match between the members of each pair; null when the first servers are not known. */
export function derivePersonStats(config: EngineConfig, events: readonly MatchEvent[]): PersonStats | null {
  if (!config.doubles) return null;
  const { firstServers } = config.doubles;
  const effective = effectiveEvents(events);
  const namedLater = annotatedMembers(effective);
  const perTeam = { P1: emptyTeam(), P2: emptyTeam() };
  const servingMember = memberRotation(firstServers);

  replayPoints(config, effective.tracking, (point, before) => {
    countServe(perTeam[before.server].members[servingMember(before)], point, before);
    countShot(perTeam, point, namedLater.get(point.id));
  });
  return { perTeam };
}

function annotatedMembers({ annotations }: EffectiveEvents): Map<string, Member> {
  const members = new Map<string, Member>();
  for (const annotation of annotations) {
    // A later annotation of the same point replaces an earlier one. Entries for points taken back
    // may stay in the map, because just the replayed points look themselves up.
    if (annotation.annotationKind === "actor_player") members.set(annotation.targetEventId, annotation.value);
  }
  return members;
}

/** The members of a pair take turns from one service turn to the next, across sets and through tiebreaks. */
function memberRotation(firstServers: BySlot<number>): (before: ScoreState) => Member {
  const turns: BySlot<number> = { P1: 0, P2: 0 };
  let last: { key: string; server: PlayerSlot } | undefined;
  return (before) => {
    const { server } = before;
    const key = turnKey(before);
    const sameTurn = last?.key === key;
    // A serve corrected during a game makes that game the other pair's turn.
    if (last && sameTurn && last.server !== server) turns[last.server] -= 1;
    if (!sameTurn || last?.server !== server) turns[server] += 1;
    last = { key, server };
    // The first turn already counts as 1. With a first server of 0 it gives (0 + 1) % 2 = 1, so
    // member 0; the second turn gives 2 % 2 = 0, so member 1.
    return (firstServers[server] + turns[server]) % 2 === 1 ? 0 : 1;
  };
}

/** Changes with every game and, in a tiebreak, with every change of serve. */
function turnKey({ phase, sets, tiebreakPointsPlayed = 0 }: ScoreState): string {
  // With 0 points played the quotient is 0, with 1 or 2 it is 1, with 3 or 4 it is 2: one point
  // for the first server, then two for each turn.
  if (phase === "in_tiebreak") return `tb:${sets.length}:${Math.floor((tiebreakPointsPlayed + 1) / 2)}`;
  const games = sets.at(-1)?.games;
  return `g:${sets.length}:${(games?.P1 ?? 0) + (games?.P2 ?? 0)}`;
}

function countServe(server: PersonStatCounters, point: PointEvent, before: ScoreState): void {
  server.servicePointsTotal += 1;
  server.firstServeTotal += 1;
  if (before.serveNumber === 1) server.firstServeIn += 1;
  if (pointWinner(point) === before.server) server.servicePointsWon += 1;
  if (point.type !== "point_outcome") return;
  if (point.action === "ace") server.aces += 1;
  if (point.action === "double_fault") server.doubleFaults += 1;
}

function countShot(perTeam: BySlot<TeamPersonStats>, point: PointEvent, namedLater?: Member): void {
  if (point.type !== "point_outcome" || point.action === "ace" || point.action === "double_fault") return;
  const team = perTeam[point.actor];
  team.attributable += 1;
  const member = namedLater ?? point.actorPlayerRef;
  // The shot is already in `attributable` here, so one without a known member remains visible as
  // the gap to `attributed`.
  if (member !== 0 && member !== 1) return;
  team.attributed += 1;
  team.members[member][SHOT_COUNTERS[point.action]] += 1;
}
