import { createClient, type SupabaseClient } from "@supabase/supabase-js";
import type { Backend } from "./backend";

/** The live channel needs a socket that Node 20 does not have; the app uses no live channel. */
class NoSocket {}

/** A client of its own, as on another device: signed out, and with nothing kept between runs. */
export const newClient = (backend: Backend, key = "publishable-key"): SupabaseClient =>
  createClient(backend.url, key, {
    auth: { persistSession: false, autoRefreshToken: false },
    realtime: { transport: NoSocket as never },
  });

export interface Account {
  client: SupabaseClient;
  id: string;
}

/** Signs in with a one-time code; an unknown address becomes a new account. */
export async function signIn(backend: Backend, email: string, name?: string): Promise<Account> {
  const client = newClient(backend);
  await client.auth.signInWithOtp({ email, options: { data: name ? { display_name: name } : {} } });
  const token = backend.codes.get(email) ?? "";
  const { data, error } = await client.auth.verifyOtp({ email, token, type: "email" });
  if (error) throw error;
  return { client, id: data.user?.id ?? "" };
}

/** A match that this account has begun to record. */
export const matchOf = (tracker: string) => ({
  id: crypto.randomUUID(),
  tracker_profile_id: tracker,
  status: "live",
  match_kind: "itn",
  best_of: 3,
  games_per_set: 6,
  tiebreak_points: 7,
  final_set_mode: "tiebreak",
  scoring_mode: "ad",
  started_at: new Date().toISOString(),
});

/** Tries one thing after another and tells which ends otherwise than with this error, and how. */
export async function endOtherwise(
  code: string,
  attempts: Record<string, PromiseLike<{ data: unknown; error: { code?: string } | null }>>,
): Promise<Record<string, unknown>> {
  const others: Record<string, unknown> = {};
  for (const [attempt, request] of Object.entries(attempts)) {
    const { data, error } = await request;
    if (error?.code !== code) others[attempt] = error ?? data ?? "done";
  }
  return others;
}
