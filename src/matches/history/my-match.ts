import type { MatchSource } from "@/shell/types";
import type { GltaFixtureRef, RatingSystemId } from "@/store/types";

/** The user's own ITN in one match. */
export interface ItnMove {
  before: number | null;
  delta: number | null;
  after: number | null;
  /** The federation left the result out of the rating. */
  discarded: boolean;
}

/** One match of the user's history, from a federation or recorded on this device. */
export interface MyMatch {
  source: MatchSource;
  /** YYYY-MM-DD. A GLTA match has its tournament's first day, or an empty text. */
  playedOn: string;
  event: string | null;
  /** Null on old ÖTV rows, which are singles. */
  single: boolean | null;
  won: boolean | null;
  opponents: string[];
  partner: string | null;
  /** The sets from the user's side, "6:4 3:6". */
  result: string | null;
  walkover: boolean;
  /** The ÖTV's key of the match. */
  matchKey: string | null;

  // Federation matches only.
  /** The chance that the ratings gave the user before the match. */
  erwartung?: number | null;
  eventKey?: string;
  /** Last day of a GLTA tournament. */
  eventTo?: string | null;
  ort?: string | null;
  consolation?: boolean | null;
  gltaFixture?: GltaFixtureRef | null;
  /** Parallel to `opponents`. */
  opponentIds?: (string | null)[];
  opponentItns?: (number | null)[];
  partnerId?: string | null;
  partnerItn?: number | null;
  opponentItn?: number | null;
  itn?: ItnMove;
  /** The user's own recording of this very match. */
  eigeneAkteId?: string;

  // Recordings on this device only.
  ratingSystem?: RatingSystemId;
  kind?: "itn" | "fun";
  /** The match's id once the backend has it. */
  localId?: string | null;
  /** The match's id. */
  akteId?: string;
}
