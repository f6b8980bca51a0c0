import type { RowOf } from "@/backend/row-of";
import type { Geschlecht } from "./competition";

// Ids are plain texts, but one kind of id is never taken for another.
export type TeamId = string & { readonly of?: "team" };
export type MeetingId = string & { readonly of?: "meeting" };
/** A player's number at the federation. */
export type PlayerNr = string & { readonly of?: "player" };

/** A place on a team's entry list. */
export type ListRow = RowOf<"mm_team_players", { team_id: TeamId; player_id: PlayerNr }>;

/** A meeting of two teams. Its counts are null or 0 until there is a result. */
export type MeetingRow = RowOf<
  "mm_meetings",
  { meeting_id: MeetingId; team_home_id: TeamId | null; team_guest_id: TeamId | null }
>;

/** The games of one set. */
export interface SetScore {
  home: number;
  guest: number;
}

/** One match of a meeting. Side 1 is the home team's. */
export type BoardRow = Omit<BoardColumns, "position">;

type BoardColumns = RowOf<
  "mm_matches",
  {
    meeting_id: MeetingId;
    /** "double" in any case; anything else is a single. */
    game_type: string | null;
    /** For singles the two players' positions, "1 - 1". */
    match_name: string | null;
    side1_ids: PlayerNr[] | null;
    side2_ids: PlayerNr[] | null;
    sets: SetScore[] | null;
  }
>;

/** A team's place in its group's table. */
export type StandingRow = RowOf<"mm_standings", { team_id: TeamId }>;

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
