/*
 * Reads teams and their entry lists from the backend. The functions for teams add their filters to
 * the query from teams(), while the account's own teams come from a separate source and are kept
 * in a memo. Entry lists are fetched in portions through inPortions, as they can span many teams
 * or players. A failed team query throws, so an empty result means that no row matched.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { memo } from "@/backend/memo";
import type { RowOf } from "@/backend/row-of";
import { ownRowsRenewed } from "@/federation/oetv/mirror";
import { inPortions, teamNumbers } from "./in-portions";
import type { ListRow, PlayerNr, TeamId } from "./rows";

/** A team in one season; the next season it is another row. */
export type TeamRow = RowOf<
  "mm_teams",
  { team_id: TeamId; leader_player_id: PlayerNr | null; coleader_player_id: PlayerNr | null }
>;

export interface MyTeamRow extends TeamRow {
  /** The account's player is on the team's list. */
  auf_liste: boolean;
  ist_kapitaen: boolean;
}

/**
 * The columns for TeamRow, shared by teams() and loadMyTeams. A column dropped here would be
 * missing at run time without a type error in loadMyTeams, where the result type is set by hand.
 */
export const MM_TEAM_SPALTEN =
  "team_id, fed, club_nr, club_name, season_name, championship, name, group_id, group_name, contest_category, team_size, format_singles, format_doubles, leader_player_id, coleader_player_id, rise_fall_state, team_state";

const MM_LISTEN_SPALTEN =
  "team_id, player_id, rank, firstname, lastname, fed_rank, single_win, single_lost, double_win, double_lost";

/**
 * Sorting by club, name and then season downwards puts the rows of one team next to each other,
 * with the newest season on top.
 */
async function loadMyTeams(): Promise<MyTeamRow[]> {
  const { data, error } = await backend
    .from("mm_meine_mannschaften")
    .select(`${MM_TEAM_SPALTEN}, auf_liste, ist_kapitaen`)
    .in("contest_category", ["general", "seniors"])
    .order("club_name")
    .order("name")
    .order("season_name", { ascending: false })
    .overrideTypes<MyTeamRow[], { merge: false }>();
  if (error) throw error;
  return data;
}

/** The teams of the account's clubs, without those of the young. Of one team, the newest season comes first. */
export const meineMannschaften = memo("meineMannschaften", loadMyTeams, 60_000);
// Ties the memo to the renewal of the account's own rows, so that meineMannschaften does not go on
// serving the list from before it.
ownRowsRenewed.subscribe(meineMannschaften.verwerfen);

/**
 * A function and not a shared constant, so that every call starts a fresh query and filters of one
 * caller cannot reach another.
 */
const teams = () => backend.from("mm_teams").select(MM_TEAM_SPALTEN);

/**
 * Null means that there is no such team; maybeSingle does not treat zero rows as an error.
 */
export async function mannschaft(teamId: TeamId): Promise<TeamRow | null> {
  const { data, error } = await teams().eq("team_id", teamId).maybeSingle();
  if (error) throw error;
  return data;
}

export async function mannschaftenDerGruppe(groupId: string): Promise<TeamRow[]> {
  const { data, error } = await teams().eq("group_id", groupId);
  if (error) throw error;
  return data;
}

/** All teams that the clubs have in a season. */
export async function mannschaftenDerSaison(
  fed: string,
  season: string,
  clubNumbers: readonly (string | null | undefined)[],
): Promise<TeamRow[]> {
  // Drops null, undefined and "" and then duplicates: ["12", null, "12"] becomes ["12"].
  const clubs = [...new Set(clubNumbers.flatMap((number) => number || []))];
  // With no club left there is nothing to ask for, so the request is saved.
  if (clubs.length === 0) return [];
  const { data, error } = await teams().eq("fed", fed).eq("season_name", season).in("club_nr", clubs);
  if (error) throw error;
  return data;
}

/** A team's entry list, strongest first. */
export const liste = (teamId: TeamId): Promise<ListRow[]> => listenMehrerer([teamId]);

/**
 * Ranks can be equal or null, so team and player id complete the order. Without them the order of
 * ties could change between two ranges, and a row might come twice or not at all. Rows without a
 * rank come last. Rows of several teams are mixed by rank, so callers must group them by team_id
 * themselves.
 */
export const listenMehrerer = (teamIds: readonly TeamId[]): Promise<ListRow[]> =>
  inPortions(
    teamNumbers(teamIds),
    (ids) => (from, to) =>
      backend
        .from("mm_team_players")
        .select(MM_LISTEN_SPALTEN)
        .in("team_id", ids)
        .order("rank", { nullsFirst: false })
        .order("team_id")
        .order("player_id")
        .range(from, to),
  );

/** Where players stand on any team's list, also of earlier seasons. */
export const listenDerSpieler = (players: readonly PlayerNr[]): Promise<ListRow[]> =>
  inPortions(
    [...new Set(players)],
    (ids) => (from, to) =>
      backend
        .from("mm_team_players")
        .select(MM_LISTEN_SPALTEN)
        .filter("player_id", "in", inList(ids))
        .order("team_id")
        .order("player_id")
        .range(from, to),
  );
