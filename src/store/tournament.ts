import type { Discipline, GltaDivision, RatingSystemId, TournamentRoundCode } from "./types";

/** What a "META" row settles in a shared team event. */
export type TournamentDecision =
  | { kind: "rr_winner"; value: boolean }
  | { kind: "rr_finals_out"; value: boolean }
  | { kind: "consolation"; value: "won" | "lost" | "none" };

/** One match result, or one decision of a shared team event. Older records lack some of the optional fields. */
export type TournamentResult = {
  id?: string;
  round: TournamentRoundCode;
  won: boolean;
  opponent?: string | null;
  score?: string | null;
  payload?: TournamentDecision | null;
  /** The recorded match that gave this result. */
  match_id?: string | null;
  recorded_by?: string | null;
  recorded_at?: string;
  /** Whether the shared results on the backend have this row. */
  synced?: boolean;
};

/** One competition of an own tournament, such as a singles draw. */
export type TournamentEvent = {
  id: string;
  label: string;
  discipline: Discipline;
  /** Members of a shared tournament play a "team" event together; without a scope it is "personal". */
  scope?: "personal" | "team";
  participant_profile_id?: string | null;
  /** Set when somebody other than the user plays this event. */
  participant_name?: string | null;
  format: "knockout" | "round_robin";
  draw_size?: number;
  has_consolation?: boolean;
  /** Players in the group, the user included. */
  group_size?: number;
  rr_has_finals?: boolean;
  rr_winner?: boolean | null;
  rr_finals_out?: boolean;
  consolation?: "playing" | "won" | "lost" | "none";
  rating_system: RatingSystemId;
  glta_division?: GltaDivision | null;
  /** The user's earlier GLTA results, newest first. */
  glta_baseline?: number[];
  /** Booked events are frozen: their points and results stay as they are. */
  booked?: boolean;
  points_earned?: number | null;
  archived?: boolean;
  results: TournamentResult[];
  /** The ids of results that were taken out, on this device or on another. */
  removed?: string[];
};

/** The user's own record of a tournament they play. */
export type Tournament = {
  id: string;
  name: string;
  location_name?: string | null;
  /** Days without a time: YYYY-MM-DD. */
  starts_on?: string | null;
  ends_on?: string | null;
  status: "active" | "finished";
  events: TournamentEvent[];
  /** Null until an account owns it. */
  owner_profile_id: string | null;
  /** `id` is the shared tournament's id on the backend, not this record's. */
  shared?: { id: string; role: "owner" | "member" } | null;
  created_at: string;
  synced: boolean;
  /** When the state of its backup was written that this device knows. */
  backed_up_at?: string;
  /** The fields that have changed on this device since. Without a list, all of them may have. */
  unsent?: string[];
};
