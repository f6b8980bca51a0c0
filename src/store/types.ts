import type { MatchEvent } from "@/engine/types";

/** A side of a match row. The engine calls side "A" "P1" and side "B" "P2". */
export type Side = "A" | "B";

/** A match is decided when it is "finished" or "retired". Old rows may still say "setup", which reads as live. */
export type MatchStatus = "live" | "finished" | "retired" | "aborted";

/** A row without a discipline is a singles match. */
export type Discipline = "singles" | "doubles";

export type RatingSystemId = "itn" | "lk" | "glta" | "swiss";

export type GltaDivision = "open" | "a" | "b" | "c" | "d";

/** Rounds of an own tournament; "RR3" is the third group match, "META" a decision that no match settles. */
export type TournamentRoundCode = "R32" | "R16" | "QF" | "SF" | "F" | "CONS" | "META" | `RR${number}`;

/** The key of one GLTA draw match. */
export type GltaFixtureRef = { tournamentGuid: string; drawNo: number; round: number; matchIdx: number };

export type MatchPlayerRow = {
  side: Side;
  player_id: string;
  display_name: string;
  is_guest: boolean;
  oetv_player_id?: string;
};

/** The format of a match, as chosen in the setup and spread into its row. */
export type MatchRules = {
  /** "itn" means rated, whatever the rating system. */
  match_kind: "itn" | "fun";
  best_of: number;
  games_per_set: number;
  /** The games-all score that starts a tiebreak; null means `games_per_set`. */
  tiebreak_at: number | null;
  tiebreak_points: number;
  final_set_mode: "tiebreak" | "match_tiebreak" | "no_tiebreak";
  match_tiebreak_points: number | null;
  scoring_mode: "ad" | "no_ad";
  games_start?: number | null;
  nur_tiebreaks?: boolean | null;
  whistle_mode: boolean;
  whistle_countdown_min: number | null;
  advanced_stats: boolean;
  first_server: Side;
};

/** What a match belongs to; a free match has none of these. */
export type MatchBinding = {
  oetv_tournament_id?: string;
  oetv_match_key?: string;
  oetv_tournament_name?: string | null;
  oetv_competition?: string | null;
  oetv_round?: string | null;
  glta_fixture?: GltaFixtureRef;
  tournament_id?: string;
  tournament_event_id?: string;
  tournament_round?: TournamentRoundCode;
  /** The tournament's name as free text. */
  tournament?: string | null;
};

/** Ratings of the first ("a", "b") and second ("a2", "b2") players of each side. */
export type SideRatings<Rating> = {
  a: Rating | null;
  b: Rating | null;
  a2?: Rating | null;
  b2?: Rating | null;
};

export type MatchRatings = {
  lk?: SideRatings<number>;
  glta?: { division: GltaDivision | null };
  swiss?: SideRatings<string>;
};

/** The ITN values of a match: first player of each side, then the second players of a doubles match. */
export type MatchItn = {
  itn_a?: number | null;
  itn_b?: number | null;
  itn_a2?: number | null;
  itn_b2?: number | null;
  itn_secure_a?: boolean;
  itn_secure_b?: boolean;
  itn_secure_a2?: boolean;
  itn_secure_b2?: boolean;
};

/** One recorded match. The store keeps every field it is given, known here or not. */
export type MatchRow = MatchRules &
  MatchBinding &
  MatchItn & {
    id: string;
    /** The account that recorded it; null for a guest. */
    tracker_profile_id: string | null;
    /** Of a match that came from somebody else's recording: who that was. */
    recorder_name?: string;
    status: MatchStatus;
    /** The recording user's side; null when they record other people's match. */
    tracker_side: Side | null;
    winner_side: Side | null;
    score_summary: string | null;
    share_scope: string;
    started_at: string;
    finished_at: string | null;
    /** The day of its end by the calendar of the place where it ended. Older matches have none. */
    played_on?: string | null;
    /** Of a match that was taken up again: when it had ended, to be its end again unless it was played on. */
    first_finished_at?: string | null;
    created_at: string;
    /** Whether the backend has this state. Every local change writes false. */
    synced: boolean;
    /** Side "A" first; within a side the order tells first and second player. */
    players: MatchPlayerRow[];
    discipline?: Discipline;
    /** In doubles: per side, which of its players serves first. */
    first_servers?: { A: number; B: number };
    rating_system?: RatingSystemId;
    ratings?: MatchRatings;
    /** The forecast's new ITN values were taken over into the people. */
    itn_applied?: boolean;
    /** A photo's file name in the document folder, or a full URI. */
    photo_uri?: string | null;
    location_name?: string | null;
    /** The recording has been shown at its draw match. Gone from there, it was withdrawn. */
    was_published?: true;
    /** When the state of its backup was written that this device knows. */
    backed_up_at?: string;
    /** The fields that have changed on this device since. */
    unsent?: string[];
  };

/** One entry of a match's log. Rows are never changed, except that `synced` becomes true. */
export type StoredEventRow = {
  id: string;
  match_id: string;
  seq: number;
  event: MatchEvent;
  occurred_at: string;
  synced: boolean;
};

/** Where a match's log stands: a cheap key to tell whether it changed. */
export type EventStand = { seq: number; anzahl: number };

/** Somebody met in a match, with the last known ITN. The name is the key. */
export type Person = {
  name: string;
  itn: number | null;
  itn_secure: boolean;
  updated_at: string;
};

/** A backend delete that waits for a retry: the rows of `table` whose column `key` equals `id`. */
export type PendingCloudDelete = {
  id: string;
  table:
    | "matches"
    | "match_backups"
    | "oetv_match_recordings"
    | "posts"
    | "shared_tournament_results"
    | "tournament_backups";
  key: string;
  /** The account that deletes. */
  profile_id?: string | null;
};
