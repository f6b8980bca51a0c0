import { createClient, type SupabaseClient } from "@supabase/supabase-js";
import { afterAll, beforeAll, describe, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";

let backend: Backend;

beforeAll(async () => {
  backend = await startBackend();
});
afterAll(() => backend.close());

class NoSocket {}

const newClient = (): SupabaseClient =>
  createClient(backend.url, "publishable-key", {
    auth: { persistSession: false, autoRefreshToken: false },
    realtime: { transport: NoSocket as never },
  });

async function signIn(email: string, name: string): Promise<{ client: SupabaseClient; id: string }> {
  const client = newClient();
  await client.auth.signInWithOtp({ email, options: { data: { display_name: name } } });
  const { data, error } = await client.auth.verifyOtp({
    email,
    token: backend.codes.get(email) ?? "",
    type: "email",
  });
  if (error || !data.user) throw error ?? new Error("no user");
  return { client, id: data.user.id };
}

describe("a new account", () => {
  test("has a profile and a player of its own", async () => {
    const { client, id } = await signIn("anna@example.org", "Anna");
    const { data } = await client
      .from("players")
      .select("display_name, claim_status, created_by")
      .eq("profile_id", id);
    expect(data).toEqual([{ display_name: "Anna", claim_status: "claimed", created_by: id }]);
    expect((await client.rpc("mein_profil_links")).data).toMatchObject([{ id, setup_completed_at: null }]);
  });
});
