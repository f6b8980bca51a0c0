import { eigeneKontoId } from "./account";
import { backend } from "./client";
import { searchPattern } from "./filters";
import { ladeMeinProfil } from "./my-profile";
import { requireUser } from "./own-user";
import type { RowOf } from "./row-of";

export type Profile = Pick<RowOf<"profiles">, "id" | "display_name" | "avatar_url" | "home_club" | "bio">;

const COLUMNS = "id, display_name, avatar_url, home_club, bio";
const MAX_HITS = 20;

const profiles = () => backend.from("profiles");

/** The own profile, or null when nobody is signed in. */
export async function getMyProfile(): Promise<Profile | null> {
  const account = await eigeneKontoId();
  if (!account) return null;
  const { data, error } = await profiles().select(COLUMNS).eq("id", account).maybeSingle<Profile>();
  if (error) throw error;
  return data;
}

/** Writes exactly these columns of the own profile. */
export async function updateMyProfile(values: Partial<Profile>): Promise<void> {
  const account = await requireUser();
  const { error } = await profiles().update(values).eq("id", account);
  if (error) throw error;
}

/** When the account finished its profile setup, if it did. */
export async function getSetupCompletedAt(): Promise<string | null> {
  const account = await eigeneKontoId();
  if (!account) return null;
  const row = await ladeMeinProfil(account, ["setup_completed_at"]);
  return typeof row?.setup_completed_at === "string" ? row.setup_completed_at : null;
}

export async function markSetupCompletedCloud(): Promise<void> {
  const account = await eigeneKontoId();
  if (!account) return;
  const first = { setup_completed_at: new Date().toISOString() };
  const { error } = await profiles().update(first).eq("id", account).is("setup_completed_at", null);
  if (error) throw error;
}

/** The picture of whoever is linked to an ÖTV player, or null. */
export async function avatarVonOetvId(playerId: string): Promise<string | null> {
  const { data } = await profiles()
    .select("avatar_url")
    .eq("oetv_player_id", playerId)
    .not("avatar_url", "is", null)
    .limit(1)
    .maybeSingle<{ avatar_url: string }>();
  return data?.avatar_url ?? null;
}

/** Other people's profiles whose name contains the text. */
export async function searchProfiles(text: string): Promise<Profile[]> {
  const wanted = text.trim();
  if (wanted.length < 2) return [];
  const account = await eigeneKontoId();
  const found = profiles().select(COLUMNS).regexIMatch("display_name", searchPattern(wanted));
  const { data, error } = await (account ? found.neq("id", account) : found).limit(MAX_HITS);
  if (error) throw error;
  return data ?? [];
}
