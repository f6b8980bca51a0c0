import type { ListRow, PlayerNr } from "./rows";
import { listenDerSpieler, type TeamRow } from "./teams";

type SeasonTeam = Pick<TeamRow, "team_id" | "fed" | "club_nr" | "season_name">;

/**
 * Those `players` who play for a team or lead it without being on its list, as rows without a place. Any list names
 * them; one of the club's in the same season, if it is among the `known` teams, also tells their rating.
 */
export async function standIns(
  team: SeasonTeam | null,
  list: readonly ListRow[],
  players: readonly (PlayerNr | null | undefined)[],
  known: readonly SeasonTeam[],
): Promise<ListRow[]> {
  const listed = new Set(list.map(({ player_id }) => player_id));
  const missing = [...new Set(players)].flatMap((id) => (id && !listed.has(id) ? id : []));
  if (missing.length === 0) return [];
  const rows = await listenDerSpieler(missing).catch(() => []);
  const ofClub = new Set(
    known
      .filter(
        ({ fed, club_nr, season_name }) =>
          fed === team?.fed && club_nr === team.club_nr && season_name === team.season_name,
      )
      .map(({ team_id }) => team_id),
  );
  return missing.map((player_id) => {
    const own = rows.filter((row) => row.player_id === player_id);
    const current = own.find(({ team_id }) => ofClub.has(team_id));
    return {
      ...NOBODY,
      ...(current ?? own.at(-1)),
      player_id,
      rank: null,
      fed_rank: current?.fed_rank ?? null,
    };
  });
}

const NOBODY = {
  team_id: "",
  firstname: null,
  lastname: null,
  single_win: null,
  single_lost: null,
  double_win: null,
  double_lost: null,
};
