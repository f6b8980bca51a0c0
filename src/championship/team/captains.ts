import { backend } from "@/backend/client";
import { isConnectionFailure } from "@/backend/failure-text";
import type { RowOf } from "@/backend/row-of";
import { personName } from "@/federation/person-name";
import type { ListRow, PlayerNr, TeamId } from "../league/rows";
import { type MyTeamRow, meineMannschaften, type TeamRow } from "../league/teams";

/** A player's request to captain a team, as administrators see it. */
export interface CaptainRequest {
  team_id: string;
  player_id: string;
  name: string | null;
  /** The place on the team's entry list. */
  platz: number | null;
  verein: string | null;
  mannschaft: string | null;
  saison: string | null;
  seit: string;
}

export async function kapitaensAntraege(): Promise<CaptainRequest[]> {
  const { data, error } = await backend
    .rpc("mm_kapitaens_antraege")
    .overrideTypes<CaptainRequest[], { merge: false }>();
  if (error) throw error;
  return data;
}

export async function kapitaenEntscheiden(teamId: string, playerId: string, approve: boolean): Promise<void> {
  const decision = { p_team_id: teamId, p_player_id: playerId, p_aktiv: approve };
  const { error } = await backend.rpc("mm_kapitaen_freigeben", decision);
  if (error) throw error;
}

/** A captain besides those whom the federation names. */
export type CaptainRow = Pick<
  RowOf<"mm_captains", { team_id: TeamId; player_id: PlayerNr }>,
  "team_id" | "player_id" | "quelle" | "status"
>;

const captains = () => backend.from("mm_captains");

/** A row that is there already stays as it is. */
const ONCE = { onConflict: "team_id,player_id,quelle", ignoreDuplicates: true };

export const kapitaene = (teamId: TeamId): Promise<CaptainRow[]> => kapitaeneMehrerer([teamId]);

export async function kapitaeneMehrerer(teamIds: readonly TeamId[]): Promise<CaptainRow[]> {
  const ids = [...new Set(teamIds)];
  if (ids.length === 0) return [];
  const { data, error } = await captains().select("team_id, player_id, quelle, status").in("team_id", ids);
  if (error) throw error;
  return data;
}

/** Asks to lead a team, also after a refusal. */
export async function kapitaenBeantragen(teamId: TeamId, playerId: PlayerNr): Promise<void> {
  const captain = { team_id: teamId, player_id: playerId };
  await captains()
    .delete()
    .match({ ...captain, status: "abgelehnt" });
  const { error } = await captains().upsert({ ...captain, quelle: "beantragt", status: "offen" }, ONCE);
  if (error) throw error;
}

/** A captain appoints another one, who may have asked for it before. */
export async function delegieren(teamId: TeamId, playerId: PlayerNr): Promise<void> {
  const captain = { team_id: teamId, player_id: playerId };
  const { error } = await captains().upsert({ ...captain, quelle: "delegiert", status: "aktiv" }, ONCE);
  meineMannschaften.verwerfen();
  if (error) throw error;
  await captains().delete().match(captain).neq("status", "aktiv");
}

export async function kapitaenEntziehen(teamId: TeamId, playerId: PlayerNr): Promise<void> {
  const { error } = await captains().delete().match({ team_id: teamId, player_id: playerId });
  meineMannschaften.verwerfen();
  if (error) throw error;
}

/** Does something about captains and has them read again, also where another captain was faster. */
export async function changeCaptains(
  change: () => Promise<unknown>,
  reload: () => Promise<unknown>,
): Promise<void> {
  try {
    await change();
  } catch (error) {
    // Without a connection they could not be read either, and would leave the screen.
    if (!isConnectionFailure(error)) await reload();
    throw error;
  }
  await reload();
}

/** Some versions of the REST server wrap each id in a record. */
type AccountRow = PlayerNr | { mm_konten_der_mannschaft: PlayerNr };

/** The players of a team who have an account. */
export async function kontenDerMannschaft(teamId: TeamId): Promise<Set<PlayerNr>> {
  const { data, error } = await backend
    .rpc("mm_konten_der_mannschaft", { p_team_id: teamId })
    .overrideTypes<AccountRow[], { merge: false }>();
  if (error) throw error;
  const ids = data.map((row) => (typeof row === "string" ? row : row.mm_konten_der_mannschaft));
  return new Set(ids.filter(Boolean));
}

/** Someone on a team's list of captains. */
export interface CaptainEntry {
  playerId: PlayerNr;
  name: string;
  quelle: "verband" | "delegiert" | "beantragt";
  status: "offen" | "aktiv";
}

/** The federation's captains first, then those who were appointed or have asked: who is both stands there twice. */
export function captainEntries(
  team: Pick<TeamRow, "leader_player_id" | "coleader_player_id"> | null,
  rows: readonly CaptainRow[],
  nameOf: (player: PlayerNr) => string,
): CaptainEntry[] {
  const official = [...new Set([team?.leader_player_id, team?.coleader_player_id])].flatMap((id) => id || []);
  return [
    ...official.map(
      (playerId): CaptainEntry => ({
        playerId,
        name: nameOf(playerId),
        quelle: "verband",
        status: "aktiv",
      }),
    ),
    ...rows.flatMap(({ player_id: playerId, quelle, status }): CaptainEntry[] =>
      status === "abgelehnt" ? [] : [{ playerId, name: nameOf(playerId), quelle, status }],
    ),
  ];
}

/** Someone who may be made captain. */
export interface CaptainCandidate {
  playerId: PlayerNr;
  name: string;
  /** The place on the team's list. */
  rang: number | null;
}

export function captainCandidates(
  list: readonly ListRow[],
  entries: readonly CaptainEntry[],
): CaptainCandidate[] {
  const captains = new Set(entries.map(({ playerId }) => playerId));
  return list
    .filter(({ player_id }) => !captains.has(player_id))
    .map((row) => ({
      playerId: row.player_id,
      name: personName(row) ?? row.player_id,
      rang: row.rank,
    }));
}

/** Whether the user leads a team: the backend says so for those of the user's clubs; else by the team's captains. */
export function leadsTeam(
  team: TeamRow | null,
  mine: readonly Pick<MyTeamRow, "team_id" | "ist_kapitaen">[],
  rows: readonly CaptainRow[],
  player: PlayerNr | null,
): boolean {
  if (!team) return false;
  const own = mine.find(({ team_id }) => team_id === team.team_id);
  if (own) return own.ist_kapitaen;
  return captainEntries(team, rows, String).some(
    ({ playerId, status }) => playerId === player && status === "aktiv",
  );
}
