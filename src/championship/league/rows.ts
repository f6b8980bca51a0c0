import type { Geschlecht } from "./competition";

// Ids are plain texts, but one kind of id is never taken for another.
export type TeamId = string & { readonly of?: "team" };
export type MeetingId = string & { readonly of?: "meeting" };
/** A player's number at the federation. */
export type PlayerNr = string & { readonly of?: "player" };

/** A place on a team's entry list. */
export interface ListRow {
  team_id: TeamId;
  player_id: PlayerNr;
  /** The place on the list. */
  rank: number | null;
  firstname: string | null;
  lastname: string | null;
  /** The player's ITN; lower is stronger. */
  fed_rank: number | null;
  single_win: number | null;
  single_lost: number | null;
  double_win: number | null;
  double_lost: number | null;
}

/** A meeting of two teams. Its counts are null or 0 until there is a result. */
export interface MeetingRow {
  meeting_id: MeetingId;
  group_id: string | null;
  group_name: string | null;
  team_home_id: TeamId | null;
  team_guest_id: TeamId | null;
  /** The teams' names. */
  home: string | null;
  guest: string | null;
  scheduled: string | null;
  round_no: number | null;
  round_name: string | null;
  court_hall: string | null;
  matches_home: number | null;
  matches_guest: number | null;
  sets_home: number | null;
  sets_guest: number | null;
  synced_at: string | null;
}

/** The games of one set. */
export interface SetScore {
  home: number;
  guest: number;
}

/** One match of a meeting. Side 1 is the home team's. */
export interface BoardRow {
  meeting_id: MeetingId;
  match_no: number;
  /** "double" in any case; anything else is a single. */
  game_type: string | null;
  /** For singles the two players' positions, "1 - 1". */
  match_name: string | null;
  side1_ids: PlayerNr[] | null;
  side1_names: string[] | null;
  side2_ids: PlayerNr[] | null;
  side2_names: string[] | null;
  winner_side: 1 | 2 | null;
  sets: SetScore[] | null;
  home_wo: boolean | null;
  guest_wo: boolean | null;
  home_penalty: boolean | null;
  guest_penalty: boolean | null;
}

/** A team's place in its group's table. */
export interface StandingRow {
  group_id: string;
  team_id: TeamId;
  team_name: string | null;
  rank: number | null;
  points: number | null;
  rise_fall_state: string | null;
}

/** A coming date of a season. */
export interface SeasonDate {
  saison: string;
  art: "meldeschluss" | "nachmeldung" | "stichtag_itn" | "rundenstart" | "nachtrag";
  datum: string;
  /** Days from today. */
  tage: number;
}

/** How many singles and doubles a meeting has. */
export interface MeetingFormat {
  einzel: number;
  doppel: number;
}

/** "herren:ak", "damen:35", "herren:60d". */
export type CompetitionKey = `${Geschlecht}:${string}`;

export interface Score {
  eigene: number;
  fremde: number;
}

export interface WinLoss {
  siege: number;
  niederlagen: number;
}

/** What a club's team has in common with itself in other seasons, when the federation gives it another id. */
export interface PlanTeamRef {
  fed: string;
  clubNr: string;
  mannschaft: string;
  vereinName?: string | null;
}
