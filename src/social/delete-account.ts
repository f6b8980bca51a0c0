import { askService } from "@/backend/client";
import { entkoppleMatchesVon } from "@/store/ownership";
import { restoreLogs } from "@/sync/restore";
import { confirmedUser } from "./own-user";

export interface AccountDeletionResult {
  ok: boolean;
  error?: string;
}

/** Deletes the account for good. Its matches on this device stay, as nobody's. */
export async function deleteAccount(): Promise<AccountDeletionResult> {
  const user = await confirmedUser();
  // What only the backend has of them would go with the account.
  if (user) await restoreLogs(user).catch(() => false);
  try {
    const answer = await askService("functions/v1/delete-account", { method: "POST" });
    const ok = (await answer.json())?.deleted === true;
    if (ok && user) await entkoppleMatchesVon(user).catch(() => undefined);
    return { ok };
  } catch (error) {
    return { ok: false, error: String(error) };
  }
}
