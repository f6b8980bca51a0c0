/*
 * Signs a new account in on a backend held in memory, then checks that one claimed player row,
 * created by the account itself, belongs to its profile, and that the profile's setup is still
 * open.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";
import { signIn } from "./testing";

let backend: Backend;

beforeAll(async () => {
  backend = await startBackend();
});
afterAll(() => backend.close());

test("a new account has a profile and a player of its own", async () => {
  const { client, id } = await signIn(backend, "anna@example.org", "Anna");
  const { data } = await client
    .from("players")
    .select("display_name, claim_status, created_by")
    .eq("profile_id", id);
  expect(data).toEqual([{ display_name: "Anna", claim_status: "claimed", created_by: id }]);
  expect((await client.rpc("mein_profil_links")).data).toMatchObject([{ id, setup_completed_at: null }]);
});
