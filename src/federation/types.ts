import type { RowOf } from "@/backend/row-of";

// Rows of the federation mirrors as the backend returns them. Days are YYYY-MM-DD, times ISO 8601 with offset.

/** The account's own link to the ÖTV. */
export type OetvLinkRow = RowOf<"oetv_links">;

export type OetvStandingRow = RowOf<"oetv_standings">;

/** One of the account's own federation matches; its `match_key` is not the one of a draw. */
export type OetvMatchRow = RowOf<
  "oetv_matches",
  {
    /** The backend has these three names in several forms; the loader makes plain text of them. */
    opponent_name: string | null;
    opponent_double_partner: string | null;
    double_partner: string | null;
  }
> & {
  /** Names the tournament where several of one name were played in a year. Only a season asks for it. */
  tournament_key?: string;
};

/** One of the account's own tournament entries, which is `active` until it is withdrawn. */
export type OetvRegistrationRow = RowOf<"oetv_registrations">;

export type OetvTournamentRow = RowOf<"oetv_tournaments">;

export type OetvCompetitionRow = RowOf<"oetv_competitions">;

/**
 * A match of a draw, until `superseded_at` by a newer one. `match_nr` counts within the round, from 1; `result` is written
 * from side 1. `scheduled` at 23:59 in Vienna stands for a day without a time.
 */
export type OetvDrawMatchRow = RowOf<
  "oetv_draw_matches",
  {
    side1_ids: (string | null)[] | null;
    side1_names: (string | null)[] | null;
    side2_ids: (string | null)[] | null;
    side2_names: (string | null)[] | null;
  }
>;

/** A recording published on a draw match; `payload` comes from other people's devices. */
export type OetvMatchRecordingRow = RowOf<"oetv_match_recordings">;

/** An entry of any player; a doubles pair is two rows that name each other. */
export type OetvTournamentRegistrationRow = RowOf<"oetv_tournament_registrations">;

/** A match of any player, seen from that player; `fed_rank` is the ITN before it. */
export type OetvPlayerMatchRow = RowOf<"oetv_player_matches">;

export type OetvPlayerStatsRow = RowOf<"oetv_player_stats">;

/** Its three deadlines (`entry_opens` and the two after it) are free text: a day, a time, or neither. */
export type GltaTournamentRow = RowOf<"glta_tournaments">;

export type GltaEventRow = RowOf<"glta_events">;

/** An entry without a `section` is one for the main draw. */
export type GltaEntryRow = RowOf<"glta_entries">;

export type GltaWinnerRow = RowOf<"glta_winners">;

export interface GltaDrawSide {
  names?: string[] | null;
  player_ids?: (string | null)[] | null;
  nationalities?: (string | null)[] | null;
  seed?: number | string | null;
  won?: boolean | null;
  bye?: boolean | null;
}

export interface GltaSet {
  top: number | null;
  bottom: number | null;
  won_by?: "top" | "bottom" | null;
}

/** The `draw_no` of a consolation draw is that of its main draw plus 100000. */
export type GltaDrawMatchRow = RowOf<
  "glta_draw_matches",
  {
    side_top: GltaDrawSide;
    side_bottom: GltaDrawSide | null;
    sets: GltaSet[];
  }
> & {
  /** The round of each match in the draw. Only the view has it, and older backends don't. */
  draw_rounds?: number[] | null;
};

/** `pub` numbers the publications; a higher one is newer. */
export type GltaRankingRow = RowOf<"glta_rankings">;
