import { backend } from "@/backend/client";

/** A player's request to be a club's sports officer, as administrators see it. */
export interface ClubRoleRequest {
  user_id: string;
  fed: string;
  club_nr: string;
  rolle: string;
  name: string | null;
  player_id: string | null;
  verein: string | null;
  notiz: string | null;
  seit: string;
}

export async function offeneVereinsrollen(): Promise<ClubRoleRequest[]> {
  const { data, error } = await backend
    .rpc("mm_vereinsrollen_offen")
    .overrideTypes<ClubRoleRequest[], { merge: false }>();
  if (error) throw error;
  return data;
}

export async function vereinsrolleEntscheiden(request: ClubRoleRequest, approve: boolean): Promise<void> {
  const { error } = await backend.rpc("mm_vereinsrolle_freigeben", {
    p_user_id: request.user_id,
    p_fed: request.fed,
    p_club_nr: request.club_nr,
    p_rolle: request.rolle,
    p_aktiv: approve,
  });
  if (error) throw error;
}
