import { eigeneKontoId } from "@/backend/account";
import { askService } from "@/backend/client";
import { entkoppleMatchesVon } from "@/store/ownership";
import { restoreLogs } from "@/sync/restore";

export interface AccountDeletionResult {
  ok: boolean;
  error?: string;
}

/**
 * Deletes the account for good. Its matches on this device stay, as nobody's. Whoever missed the answer asks again, so
 * nothing here may ask the backend who is signed in: it would end the session of an account that is gone.
 */
export async function deleteAccount(): Promise<AccountDeletionResult> {
  const user = await eigeneKontoId();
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
