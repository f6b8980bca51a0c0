import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { ladeMeinProfil } from "@/backend/my-profile";
import { inTurn } from "@/common/in-turn";

/** The continent whose new GLTA tournaments an account can be told about. */
export const EUROPA = "europe";

export interface GltaAlerts {
  /** The account has a player on the tour. */
  verknuepft: boolean;
  europa: boolean;
}

/** What the account is told about, or null when that is not known. */
export async function getGltaAlertAbo(): Promise<GltaAlerts | null> {
  try {
    const account = await eigeneKontoId();
    const row = account && (await ladeMeinProfil(account, ["glta_player_name", "notify_glta_continents"]));
    if (!row) return null;
    const { notify_glta_continents: continents } = row;
    return {
      verknuepft: !!row.glta_player_name,
      europa: Array.isArray(continents) && continents.includes(EUROPA),
    };
  } catch {
    return null;
  }
}

async function writeContinents(on: boolean): Promise<void> {
  const account = await eigeneKontoId();
  if (!account) throw new Error("not signed in");
  const { error } = await backend
    .from("profiles")
    .update({ notify_glta_continents: on ? [EUROPA] : [] })
    .eq("id", account);
  if (error) throw error;
}

/** Writes wait for each other, so that the last tap wins. */
export const setGltaAlertEuropa = (on: boolean): Promise<void> =>
  inTurn("notify_glta_continents", () => writeContinents(on));
