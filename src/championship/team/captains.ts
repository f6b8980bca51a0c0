import { backend } from "@/backend/client";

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
