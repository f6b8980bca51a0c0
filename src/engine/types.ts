/** One side of a match: a player, in doubles a pair. Side "A" of a stored match is "P1". */
export type PlayerSlot = "P1" | "P2";

export type BySlot<T> = Record<PlayerSlot, T>;

export type CourtEnd = "A" | "B";

export type ServeNumber = 1 | 2;

export type MatchType = "itn" | "fun";

export type FinalSetRule = { kind: "tiebreak" | "advantage" } | { kind: "match_tiebreak"; to: number };

/** The rules of one match. */
export interface EngineConfig {
  matchType: MatchType;
  bestOf: number;
  gamesPerSet: number;
  /** The games-all score that brings the tiebreak; `gamesPerSet` when absent. */
  tiebreakAt?: number;
  tiebreakTo: number;
  /** Every set played in games starts at this score on both sides; 0 when absent. */
  gamesStart?: number;
  setsAsTiebreaks?: boolean;
  scoring: "ad" | "no_ad";
  finalSet: FinalSetRule;
  timeMode: { endRule: "freeze" } | null;
  /** Points are recorded with the shot that decided them, not only by who won them. */
  advancedStats: boolean;
  firstServer: PlayerSlot;
  startingEnds?: BySlot<CourtEnd>;
  /** For each pair, the index of the member who serves its first service game. */
  doubles?: { firstServers: BySlot<number> };
}

export const ERROR_SUBTYPES = ["net", "long", "wide", "frame", "other", "unspecified"] as const;
export const WINGS = ["forehand", "backhand"] as const;
export const STROKES = ["topspin", "slice", "volley", "smash", "dropshot", "lob"] as const;

export type ErrorSubtype = (typeof ERROR_SUBTYPES)[number];
export type Wing = (typeof WINGS)[number];
export type Stroke = (typeof STROKES)[number];
/** Index into the side's list of players. */
export type Member = 0 | 1;

/** What may be known about the shot that decided a point. */
export interface ShotDetail {
  errorSubtype?: ErrorSubtype;
  wing?: Wing;
  stroke?: Stroke;
  actorPlayerRef?: Member;
}

export type OutcomeAction = "ace" | "double_fault" | "winner" | "forced_error" | "unforced_error";

export interface PointOutcome extends ShotDetail {
  type: "point_outcome";
  actor: PlayerSlot;
  actorRole: "server" | "returner";
  action: OutcomeAction;
  serveNumber: ServeNumber;
}

export interface PointWon {
  type: "point_won";
  winner: PlayerSlot;
  serveNumber: ServeNumber;
}

/** A detail added to an earlier point. Of several of one kind on one point, the latest counts. */
export type Annotation = { type: "annotation"; targetEventId: string } & (
  | { annotationKind: "error_subtype"; value: ErrorSubtype }
  | { annotationKind: "wing"; value: Wing }
  | { annotationKind: "stroke"; value: Stroke }
  | { annotationKind: "actor_player"; value: Member }
);

/** An event before the match service has numbered and stamped it. */
export type MatchEventBody =
  | { type: "match_start" }
  | { type: "fault" }
  | PointOutcome
  | PointWon
  | { type: "time_whistle" }
  | { type: "retirement"; retiree: PlayerSlot }
  | { type: "abandon" }
  | { type: "server_correction"; server: PlayerSlot }
  | { type: "undo"; targetEventId: string }
  | Annotation;

export interface MatchEventHead {
  id: string;
  matchId: string;
  /** Place in the match's log; the match start has 0. */
  seq: number;
  /** Milliseconds since the match started. */
  tOffsetMs: number;
  schemaVersion: 1;
}

/** One entry of a match's log. The log only grows: a mistake is taken back by an "undo". */
export type MatchEvent = MatchEventHead & MatchEventBody;

export type MatchEventOf<T extends MatchEvent["type"]> = Extract<MatchEvent, { type: T }>;

/** A resolved log: what is in force after every undo. */
export interface EffectiveEvents {
  /** Everything that moves the score, in order, without what was taken back. */
  tracking: readonly MatchEvent[];
  /** All annotations, whether or not their point is still in force. */
  annotations: readonly MatchEventOf<"annotation">[];
}

export type ScorePhase = "not_started" | "in_game" | "in_tiebreak" | "finished";

export type FinishedReason = "completed" | "time" | "retirement" | "abandon";

export interface SetScore {
  kind: "standard" | "advantage" | "match_tiebreak";
  games: BySlot<number>;
  tiebreak?: BySlot<number>;
  wonBy?: PlayerSlot;
  endedBy?: "play" | "time" | "retirement" | "abandon";
}

/** A side that wins the current game or tiebreak with the next point. */
export interface BallSituation {
  player: PlayerSlot;
  /** The most that the next point would win. */
  kind: "match" | "set" | "break" | "game";
  /** Chances in a row. */
  count: number;
}

/** The score at one moment. Never changed once returned, so states may be kept and shared. */
export interface ScoreState {
  phase: ScorePhase;
  /** Every set begun so far; the last one is the current set. */
  sets: readonly SetScore[];
  setsWon: BySlot<number>;
  /** Points of the current game as plain counts; 0:0 during a tiebreak. */
  gamePoints: BySlot<number>;
  gameDisplay: BySlot<string>;
  server: PlayerSlot;
  serveNumber: ServeNumber;
  ends: BySlot<CourtEnd>;
  /** The event just applied made the sides change ends. */
  changeoverPending: boolean;
  /** The event just applied ended a set, and the match goes on. */
  setBreakPending: boolean;
  decidingPoint: boolean;
  ballSituation: readonly BallSituation[];
  pointsWon: BySlot<number>;
  lastEventSeq: number;
  gameStartServer: PlayerSlot;
  tiebreakPointsPlayed?: number;
  tiebreakFirstServer?: PlayerSlot;
  finishedReason?: FinishedReason;
  winner?: PlayerSlot | "draw";
}

export type PointAction = OutcomeAction | "fault" | "point_won";

export interface LegalAction {
  actor: PlayerSlot;
  action: PointAction;
}

export type WingKey = Wing | "unspecified";
export type StrokeKey = Stroke | "unspecified";

export interface PlayerStatCounters {
  pointsPlayed: number;
  pointsWon: number;
  aces: number;
  doubleFaults: number;
  /** Aces not included. */
  winners: number;
  forcedErrors: number;
  forcedErrorsInduced: number;
  /** Double faults not included. */
  unforcedErrors: number;
  unforcedErrorsBySubtype: Record<ErrorSubtype, number>;
  /** Smashes have no wing: every counter by wing leaves them out. */
  winnersByWing: Record<WingKey, number>;
  winnersByStroke: Record<StrokeKey, number>;
  unforcedErrorsByWing: Record<WingKey, number>;
  unforcedErrorsByStroke: Record<StrokeKey, number>;
  unforcedErrorsByStrokeAndSubtype: Record<StrokeKey, Record<ErrorSubtype, number>>;
  unforcedErrorsByWingAndSubtype: Record<WingKey, Record<ErrorSubtype, number>>;
  winnersByWingAndStroke: Record<WingKey, Record<StrokeKey, number>>;
  firstServeIn: number;
  firstServeTotal: number;
  firstServeWon: number;
  secondServeWon: number;
  servicePointsWon: number;
  servicePointsTotal: number;
  returnPointsWon: number;
  returnPointsTotal: number;
  breakPoints: number;
  breakPointsWon: number;
}

export interface MatchStats {
  perPlayer: BySlot<PlayerStatCounters>;
  /** Only sets with at least one point; the first set has number 1. */
  perSet: { setNo: number; perPlayer: BySlot<PlayerStatCounters> }[];
}

export interface PersonStatCounters {
  winners: number;
  forcedErrors: number;
  unforcedErrors: number;
  aces: number;
  doubleFaults: number;
  firstServeIn: number;
  firstServeTotal: number;
  servicePointsWon: number;
  servicePointsTotal: number;
}

export interface TeamPersonStats {
  members: [PersonStatCounters, PersonStatCounters];
  /** Winners and errors of the pair. */
  attributable: number;
  /** Those of them that name the member. */
  attributed: number;
}

export interface PersonStats {
  perTeam: BySlot<TeamPersonStats>;
}
