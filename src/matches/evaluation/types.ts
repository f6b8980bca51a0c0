import type {
  ErrorSubtype,
  MatchStats,
  Member,
  OutcomeAction,
  PersonStats,
  PlayerSlot,
  ScoreState,
  Stroke,
  Wing,
} from "@/engine/types";

/** What the log of a recorded match says. */
export interface MatchEvaluation {
  /** Number of stored events. */
  anzahl: number;
  stats: MatchStats;
  state: ScoreState;
  /** Doubles with known first servers only. */
  persons: PersonStats | null;
}

/** One point of a recorded match. */
export interface TimelineEntry {
  eventId: string;
  seq: number;
  setNo: number;
  gameNo: number;
  tiebreak: boolean;
  /** The point ended a game or the set. */
  gameWon: boolean;
  /** The set after the point, "6:4"; the points of a match tiebreak. */
  gamesAfter: string;
  winner: PlayerSlot;
  /** Who hit or missed the deciding shot, where that was recorded. */
  actor: PlayerSlot | null;
  action: OutcomeAction | "point_won";
  /** The shot can be described more closely. */
  editable: boolean;
  subtype?: ErrorSubtype;
  wing?: Wing;
  stroke?: Stroke;
  person?: Member;
  /** The game after the point, "30:15"; the points of a tiebreak that it ended. */
  score: string;
}

/** Games of P1 less those of P2 after each point. */
export interface GamesCurve {
  values: number[];
  maxAbs: number;
}

export interface MomentumCurve {
  /** One value a point, from −1 to 1; above 0 the run belongs to P1. */
  werte: number[];
  /** Where a new set begins. */
  satzGrenzen: number[];
  /** How many points a value looks back. */
  fenster: number;
}

/** "total", or the place of one set in the list of sets as text. */
export type SetScope = string;
