import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";
import type { PlayerNr } from "../league/rows";
import { forgetTeams } from "./clubs";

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

/** An account's part in a club. A sports officer leads all of the club's teams. */
export type ClubRole = RowOf<"mm_vereinsrollen", { player_id: PlayerNr | null }>;

const SPORTS_OFFICER = "sportwart";

export async function meineVereinsrollen(): Promise<ClubRole[]> {
  const { data, error } = await backend
    .from("mm_vereinsrollen")
    .select("user_id, player_id, fed, club_nr, rolle, status, notiz, erstellt_am");
  if (error) throw error;
  return data;
}

/** Hands the role of a club's sports officer back. */
export async function vereinsrolleZurueckgeben(account: string, fed: string, clubNr: string): Promise<void> {
  const role = { user_id: account, fed, club_nr: clubNr, rolle: SPORTS_OFFICER };
  const { error } = await backend.from("mm_vereinsrollen").delete().match(role);
  if (error) throw error;
  forgetTeams();
}

/** Asks to be a club's sports officer, also after a refusal. */
export async function vereinsrolleBeantragen(
  account: string,
  fed: string,
  clubNr: string,
  notiz?: string | null,
): Promise<void> {
  const roles = () => backend.from("mm_vereinsrollen");
  const role = { user_id: account, fed, club_nr: clubNr };
  await roles()
    .delete()
    .match({ ...role, status: "abgelehnt" });
  const request = { ...role, rolle: SPORTS_OFFICER, status: "offen" as const, ...(notiz ? { notiz } : {}) };
  // Asked for again because no answer came, it is still one request.
  const once = { onConflict: "user_id,fed,club_nr,rolle", ignoreDuplicates: true };
  const { error } = await roles().upsert(request, once);
  if (error) throw error;
}
