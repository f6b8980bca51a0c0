import { backend } from "@/backend/client";
import { entkoppleMatchesVon } from "@/store/ownership";
import { confirmedUser } from "./own-user";

export interface AccountDeletionResult {
  ok: boolean;
  error?: string;
}

/** Deletes the account for good. Its matches on this device stay, as nobody's. */
export async function deleteAccount(): Promise<AccountDeletionResult> {
  const user = await confirmedUser();
  const { data, error } = await backend.functions.invoke("delete-account");
  if (error) return { ok: false, error: error.message };
  const ok = data?.deleted === true;
  if (ok && user) await entkoppleMatchesVon(user).catch(() => undefined);
  return { ok };
}
