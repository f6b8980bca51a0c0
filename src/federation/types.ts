// Rows of the federation mirrors as the backend returns them. Days are YYYY-MM-DD, times ISO 8601 with offset.

/** The account's own link to the ÖTV. */
export interface OetvLinkRow {
  user_id: string;
  nu_intern_nr: string | null;
  firstname: string | null;
  lastname: string | null;
  sex: string | null;
  birthdate: string | null;
  licence_nr: string | null;
  licence_type: string | null;
  licence_expiry: string | null;
  club_name: string | null;
  federation_short: string | null;
  show_class_adult: boolean | null;
  show_class_senior: boolean | null;
  show_class_youth: boolean | null;
  show_class_kids: boolean | null;
  notify_new_tournaments: boolean | null;
  notify_deadlines: boolean | null;
}

export interface OetvStandingRow {
  user_id: string;
  captured_on: string;
  itn: number | null;
  nat_rank: number | null;
  nat_rank_junior: number | null;
  nat_rank_senior: number | null;
}

/** One of the account's own federation matches; its `match_key` is not the one of a draw. */
export interface OetvMatchRow {
  user_id: string;
  match_key: string;
  played_on: string | null;
  tournament: string | null;
  result: string | null;
  has_won: boolean | null;
  single: boolean | null;
  sets_won: number | null;
  sets_lost: number | null;
  /** The backend has these three names in several forms; the loader makes plain text of them. */
  opponent_name: string | null;
  opponent_double_partner: string | null;
  double_partner: string | null;
  opponent_id: string | null;
  opponent_double_partner_id: string | null;
  partner_id: string | null;
  opponent_itn: number | null;
  opponent_double_partner_itn: number | null;
  partner_itn: number | null;
  itn_before: number | null;
  itn_after: number | null;
  itn_delta: number | null;
  discarded: boolean | null;
  counted: boolean | null;
  allowed_to_discard: boolean | null;
  ranking_uuid: string | null;
}

/** One of the account's own tournament entries. */
export interface OetvRegistrationRow {
  user_id: string;
  request_nr: string;
  tournament: string | null;
  competition: string | null;
  partner: string | null;
  city: string | null;
  federation: string | null;
  start_date: string | null;
  end_date: string | null;
  registration_end: string | null;
  /** False once withdrawn. */
  active: boolean | null;
  age_classes: string[] | null;
}

export interface OetvTournamentRow {
  tournament_id: string;
  name: string | null;
  start_date: string | null;
  end_date: string | null;
  registration_end: string | null;
  first_seen_at: string | null;
  class_adult: boolean;
  class_senior: boolean;
  class_youth: boolean;
  class_kids: boolean;
  federation: string | null;
  host_name: string | null;
  location_name: string | null;
  location_city: string | null;
  location_zip: string | null;
  street: string | null;
  online_registration: boolean | null;
  tournament_nr: string | null;
  permission_criteria: string | null;
  website: string | null;
  contact_name: string | null;
  contact_phone: string | null;
  contact_email: string | null;
  court_type: string | null;
  court_surface: string | null;
  court_count: number | null;
  entry_fee: string | null;
  entry_fee_remarks: string | null;
  prize_money: string | null;
  prize_info: string | null;
  ballbrand: string | null;
  schedule_of_draw: string | null;
  remarks: string | null;
  general_conditions: string | null;
}

export interface OetvCompetitionRow {
  competition_id: string;
  tournament_id: string;
  name: string | null;
  category: string | null;
  age_category: string | null;
  fed_rank_from: number | null;
  fed_rank_to: number | null;
  match_condition: string | null;
  registration_end: string | null;
  draw_pdf_url: string | null;
}

export interface OetvDrawMatchRow {
  tournament_id: string;
  match_key: string;
  competition: string | null;
  field: string | null;
  round_info: string | null;
  /** Place within the round, from 1. */
  match_nr: number | null;
  /** 23:59 in Vienna stands for a day without a time. */
  scheduled: string | null;
  court_name: string | null;
  location_name: string | null;
  side1_ids: (string | null)[] | null;
  side1_names: (string | null)[] | null;
  side2_ids: (string | null)[] | null;
  side2_names: (string | null)[] | null;
  winner_side: 1 | 2 | null;
  /** Written from side 1. */
  result: string | null;
  /** Set on a row that a newer draw replaced. */
  superseded_at: string | null;
}

/** A recording published on a draw match; `payload` comes from other people's devices. */
export interface OetvMatchRecordingRow {
  id: string;
  tournament_id: string;
  match_key: string;
  recorded_by: string;
  recorder_name: string | null;
  score_summary: string | null;
  winner_side: "A" | "B" | null;
  payload: unknown;
  live: boolean;
  created_at: string;
  updated_at: string;
}

/** An entry of any player; a doubles pair is two rows that name each other. */
export interface OetvTournamentRegistrationRow {
  tournament_id: string;
  competition: string | null;
  competition_id: string | null;
  player_id: string;
  firstname: string | null;
  lastname: string | null;
  club_name: string | null;
  fed_nickname: string | null;
  fed_rank: number | null;
  nat_rank: number | null;
  partner_id: string | null;
  partner_name: string | null;
  synced_at: string | null;
}

/** A match of any player, seen from that player; `fed_rank` is the ITN before it. */
export interface OetvPlayerMatchRow {
  player_id: string;
  match_key: string;
  played_on: string | null;
  event: string | null;
  result: string | null;
  won: boolean | null;
  single: boolean | null;
  discarded: boolean | null;
  fed_rank: number | null;
  fed_rank_delta: number | null;
  opponent_id: string | null;
  opponent_name: string | null;
  opponent_partner_id: string | null;
  opponent_partner_name: string | null;
  partner_name: string | null;
  opponent_rank: number | null;
  opponent_partner_rank: number | null;
  partner_rank: number | null;
}

export interface OetvPlayerStatsRow {
  player_id: string;
  firstname: string | null;
  lastname: string | null;
  club_name: string | null;
  fed_nickname: string | null;
  fed_rank: number | null;
  nat_rank: number | null;
  birthyear: number | null;
  age: number | null;
  single_count: number | null;
  single_win: number | null;
  double_count: number | null;
  double_win: number | null;
  synced_at: string | null;
}

export interface GltaTournamentRow {
  guid: string;
  kind: string;
  title: string | null;
  date_from: string | null;
  date_to: string | null;
  city: string | null;
  country: string | null;
  /** The three deadlines are free text: a day, a time, or neither. */
  entry_opens: string | null;
  closing_deadline: string | null;
  withdrawal_deadline: string | null;
}

export interface GltaEventRow {
  tournament_guid: string;
  href: string;
  label: string | null;
  draw_nos: number[] | null;
}

export interface GltaEntryRow {
  tournament_guid: string;
  event_href: string;
  row_idx: number;
  names: string[];
  countries: string[] | null;
  seed: number | null;
  /** No section means the main draw. */
  section: string | null;
}

export interface GltaWinnerRow {
  tournament_guid: string;
  row_idx: number;
  event: string | null;
  cells: string[] | null;
  players: string[] | null;
}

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

export interface GltaDrawMatchRow {
  tournament_guid: string;
  /** A consolation draw has the number of its main draw plus 100000. */
  draw_no: number;
  draw_label: string | null;
  round: number;
  match_idx: number;
  side_top: GltaDrawSide;
  side_bottom: GltaDrawSide | null;
  sets: GltaSet[];
  status: string | null;
  played_on: string | null;
  start_time: string | null;
  court: string | null;
  superseded_at: string | null;
  namen_gefaltet: string[] | null;
}

export interface GltaRankingRow {
  /** Number of the publication; a higher one is newer. */
  pub: number;
  category: number;
  category_label: string | null;
  level: string | null;
  points: number | null;
  rank: number | null;
  name: string | null;
  country: string | null;
  profile_guid: string | null;
  player_no: string | null;
  tournaments: number | null;
  name_gefaltet: string | null;
}
