import { isAuthApiError } from "@supabase/auth-js";
import { backend } from "@/backend/client";
import { keyValue } from "@/platform/key-value";
import { settings } from "@/platform/settings";
import { settleName } from "./names";
import { changeAccount } from "./session-state";

// The address that last got a code, and when. It is stored, because reading the mail may cost the app its life.
const SENT_KEY = "lb.codeSent";
// The backend sends no other mail so soon.
const JUST_SENT_MS = 60_000;

const isReviewer = (email: string): boolean => email.trim().toLowerCase() === settings.reviewAccountEmail;

const isTooSoon = (error: unknown): boolean => isAuthApiError(error) && error.status === 429;

export async function sendOtp(email: string): Promise<void> {
  if (isReviewer(email)) return;
  const address = email.trim();
  const { error } = await backend.auth.signInWithOtp({ email: address });
  if (error) throw error;
  await keyValue.set(SENT_KEY, JSON.stringify({ address, at: Date.now() }));
}

/** Sends a code unless this device has just got one sent to the address: that one is still to be entered. */
export async function sendFirstOtp(email: string): Promise<void> {
  try {
    await sendOtp(email);
  } catch (error) {
    const { address, at } = JSON.parse((await keyValue.get(SENT_KEY)) ?? "{}");
    const isJustSent = address === email.trim() && Math.abs(Date.now() - at) < JUST_SENT_MS;
    if (!isTooSoon(error) || !isJustSent) throw error;
  }
}

export async function verifyOtp(email: string, code: string): Promise<void> {
  const token = code.trim();
  await changeAccount(async () => {
    const { data, error } = isReviewer(email)
      ? await backend.auth.signInWithPassword({ email: settings.reviewAccountEmail, password: token })
      : await backend.auth.verifyOtp({ email: email.trim(), token, type: "email" });
    if (error) throw error;
    await keyValue.remove(SENT_KEY);
    await settleName(data.user ?? data.session?.user ?? null);
  });
}
