/*
 * Keeps the switch for push messages in the account's profile: reading falls back to on, whereas
 * writing throws without an account.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";

/** Whether the account gets the championship's push messages. Unknown counts as on. */
export async function mmPushStand(): Promise<boolean> {
  const account = await eigeneKontoId();
  if (!account) return true;
  // A failed read leaves data empty and so counts as on, like a missing row.
  const { data } = await backend.from("profiles").select("mm_push").eq("id", account).maybeSingle();
  return data?.mm_push ?? true;
}

export async function mmPushSetzen(on: boolean): Promise<void> {
  const account = await eigeneKontoId();
  if (!account) throw new Error("kein Konto");
  const { error } = await backend.from("profiles").update({ mm_push: on }).eq("id", account);
  if (error) throw error;
}
