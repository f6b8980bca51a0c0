import { backend } from "@/backend/client";
import { settings } from "@/platform/settings";
import { settleName } from "./names";

const isReviewer = (email: string): boolean => email.trim().toLowerCase() === settings.reviewAccountEmail;

export async function sendOtp(email: string): Promise<void> {
  if (isReviewer(email)) return;
  const { error } = await backend.auth.signInWithOtp({ email: email.trim() });
  if (error) throw error;
}

export async function verifyOtp(email: string, code: string): Promise<void> {
  const token = code.trim();
  const { data, error } = isReviewer(email)
    ? await backend.auth.signInWithPassword({ email: settings.reviewAccountEmail, password: token })
    : await backend.auth.verifyOtp({ email: email.trim(), token, type: "email" });
  if (error) throw error;
  await settleName(data.user ?? data.session?.user ?? null);
}
