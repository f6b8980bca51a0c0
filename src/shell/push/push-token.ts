import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { keyValue } from "@/platform/key-value";

/** The address under which this device is registered for the signed-in account. */
export const PUSH_TOKEN_KEY = "lb.pushToken";

/** Takes back this device's registration. A backend that cannot be reached keeps its row. */
export async function meldePushAb(): Promise<void> {
  const token = await keyValue.get(PUSH_TOKEN_KEY);
  if (!token) return;
  // Before the request, whose answer may come when the next account has registered.
  await keyValue.remove(PUSH_TOKEN_KEY);
  await backend.from("push_tokens").delete().eq("expo_token", token);
}

/** Ties this device's address to the signed-in account. */
export async function registerPushToken(token: string, platform: string): Promise<void> {
  if (!(await eigeneKontoId())) return;
  const { error } = await backend.rpc("claim_push_token", { p_token: token, p_platform: platform });
  if (error) throw error;
}
