import { backend } from "@/backend/client";

/** A team in one season; the next season it is another row. */
export interface TeamRow {
  team_id: string;
  fed: string;
  club_nr: string;
  club_name: string | null;
  season_name: string | null;
  championship: string | null;
  name: string;
  group_id: string | null;
  group_name: string | null;
  contest_category: string | null;
  team_size: number | null;
  format_singles: number | null;
  format_doubles: number | null;
  leader_player_id: string | null;
  coleader_player_id: string | null;
  rise_fall_state: string | null;
  team_state: string | null;
}

export interface MyTeamRow extends TeamRow {
  /** The account's player is on the team's list. */
  auf_liste: boolean;
  ist_kapitaen: boolean;
}

export const MM_TEAM_SPALTEN =
  "team_id, fed, club_nr, club_name, season_name, championship, name, group_id, group_name, contest_category, team_size, format_singles, format_doubles, leader_player_id, coleader_player_id, rise_fall_state, team_state";

/** The teams of the account's clubs, without those of the young. */
export async function meineMannschaften(): Promise<MyTeamRow[]> {
  const { data, error } = await backend
    .from("mm_meine_mannschaften")
    .select(`${MM_TEAM_SPALTEN}, auf_liste, ist_kapitaen`)
    .in("contest_category", ["general", "seniors"])
    .order("club_name")
    .order("name")
    .overrideTypes<MyTeamRow[], { merge: false }>();
  if (error) throw error;
  return data;
}
