import type { AuthError } from "@supabase/supabase-js";
import { backend } from "./client";

export type AccountLookup = { id: string | null; error: AuthError | null };

/** Who is signed in, read from the stored session without a request. */
export async function leseKonto(): Promise<AccountLookup> {
  const { data, error } = await backend.auth.getSession();
  return { id: data.session?.user.id ?? null, error };
}

export async function eigeneKontoId(): Promise<string | null> {
  try {
    return (await leseKonto()).id;
  } catch {
    return null;
  }
}
