/*
 * Builds list rows, meetings and boards from a few arguments. For a board the strings are split
 * into letters that serve as both id and name, so two home letters make a double. Singles get a
 * label such as "2 - 2", while doubles get none. Values passed in "more" are spread last and win
 * over the defaults.
 */
import type { BoardRow, ListRow, MeetingRow } from "../rows";

// Rows as the federation has them, with what a test does not care about filled in.

export const aListRow = (
  player_id: string,
  rank: number | null,
  fed_rank: number | null = null,
): ListRow => ({
  team_id: "1",
  player_id,
  rank,
  firstname: null,
  lastname: player_id,
  fed_rank,
  single_win: null,
  single_lost: null,
  double_win: null,
  double_lost: null,
});

/**
 * The id becomes the day of the date, so it must be a single digit from 1 to 9; a higher id is
 * then also a later meeting.
 */
export const aMeeting = (
  meeting_id: string,
  home = "1",
  guest = "2",
  more: Partial<MeetingRow> = {},
): MeetingRow => ({
  meeting_id,
  group_id: "g",
  group_name: null,
  team_home_id: home,
  team_guest_id: guest,
  home: `Team ${home}`,
  guest: `Team ${guest}`,
  scheduled: `2026-05-0${meeting_id}T10:00:00`,
  round_no: null,
  round_name: null,
  court_hall: null,
  matches_home: null,
  matches_guest: null,
  sets_home: null,
  sets_guest: null,
  synced_at: null,
  ...more,
});

/** "A" against "X", or "AB" against "XY": one letter a player. */
export const aBoard = (
  meeting_id: string,
  match_no: number,
  home: string,
  guest: string,
  winner_side: 1 | 2 | null = 1,
  more: Partial<BoardRow> = {},
): BoardRow => ({
  meeting_id,
  match_no,
  game_type: home.length > 1 ? "double" : "single",
  match_name: home.length > 1 ? null : `${match_no} - ${match_no}`,
  side1_ids: [...home],
  side1_names: [...home],
  side2_ids: [...guest],
  side2_names: [...guest],
  winner_side,
  sets: null,
  home_wo: null,
  guest_wo: null,
  home_penalty: null,
  guest_penalty: null,
  ...more,
});
