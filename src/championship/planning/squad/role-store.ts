import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";
import type { PlanTeamRef, PlayerNr, TeamId } from "../../league/rows";
import { notizGekuerzt, type Role } from "./roles";

// Roles belong to a team as it goes on over the seasons, so they outlive its id.

export type SquadRoleRow = RowOf<"mm_kaderrollen_sicht", { player_id: PlayerNr; rolle: Role }>;

/** As the team's captains see it. */
export interface NotedRoleRow extends SquadRoleRow {
  notiz: string | null;
}

type Team = Pick<PlanTeamRef, "fed" | "clubNr" | "mannschaft">;

const COLUMNS = "fed, club_nr, mannschaft, player_id, rolle, gesetzt_am";

const keyOf = ({ fed, clubNr, mannschaft }: Team) => ({ fed, club_nr: clubNr, mannschaft });

export async function kaderrollen(team: Team): Promise<SquadRoleRow[]> {
  const { data, error } = await backend.from("mm_kaderrollen_sicht").select(COLUMNS).match(keyOf(team));
  if (error) throw error;
  return data;
}

const roles = () => backend.from("mm_kaderrollen");

export async function kaderrollenMitNotiz(team: Team): Promise<NotedRoleRow[]> {
  const { data, error } = await roles().select(`${COLUMNS}, notiz`).match(keyOf(team));
  if (error) throw error;
  return data;
}

type RoleChange = Pick<NotedRoleRow, "player_id" | "rolle"> & { notiz?: string | null };

async function save(
  team: Team,
  teamId: TeamId | null | undefined,
  changes: readonly RoleChange[],
  ignoreDuplicates = false,
): Promise<void> {
  const season = teamId ? { team_id: teamId } : {};
  const rows = changes.map((change) => ({ ...change, ...season, ...keyOf(team) }));
  const onConflict = "fed,club_nr,mannschaft,player_id";
  const { error } = await roles().upsert(rows, { onConflict, ignoreDuplicates });
  if (error) throw error;
}

/** Without a note the stored one stays; a blank one clears it. */
export function rolleSetzen(
  team: Team,
  playerId: PlayerNr,
  rolle: Role,
  newNote?: string | null,
  teamId?: TeamId | null,
): Promise<void> {
  const note = newNote === undefined ? {} : { notiz: notizGekuerzt(newNote) };
  return save(team, teamId, [{ player_id: playerId, rolle, ...note }]);
}

/** For players who have no role yet: one that a captain has chosen meanwhile stays. */
export async function rollenSetzenMehrere(
  team: Team,
  choices: readonly { playerId: PlayerNr; rolle: Role }[],
  teamId?: TeamId | null,
): Promise<void> {
  if (choices.length === 0) return;
  await save(
    team,
    teamId,
    choices.map(({ playerId, rolle }) => ({ player_id: playerId, rolle })),
    true,
  );
}
