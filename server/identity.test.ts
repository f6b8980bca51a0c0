/*
 * Checks who may take over an identity: a federation member by number, or a guest player by a code
 * that the recorder hands out. The four accounts and the database are shared, and the tests lean
 * on their order. Tries used up in the first test stay used, and the third deletes the recorder's
 * account, after which `invite` can no longer work.
 */
import { createHash } from "node:crypto";
import type { SupabaseClient } from "@supabase/supabase-js";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";
import { newClient, signIn } from "./testing";

let backend: Backend;
let accounts: Record<"recorder" | "Gus" | "thief" | "helper", { client: SupabaseClient; id: string }>;

beforeAll(async () => {
  backend = await startBackend();
  accounts = {
    recorder: await signIn(backend, "recorder@example.org", "Rea"),
    Gus: await signIn(backend, "gus@example.org", "Gus Gast"),
    thief: await signIn(backend, "thief@example.org", "Theo"),
    helper: await signIn(backend, "helper@example.org", "Hedi"),
  };
  await backend.db.exec("insert into glta_members values ('100042', 'Eva Moser', 'g1', 'AUT')");
});
afterAll(() => backend.close());

/** Makes a code for a guest of the recorder's, as the app does. */
async function invite(code: string, guestName: string): Promise<string> {
  const { client, id } = accounts.recorder;
  const guest = { id: crypto.randomUUID(), display_name: guestName, created_by: id };
  // Only the SHA-256 of the code is stored; `claim` later sends the code itself.
  const token = {
    ghost_player_id: guest.id,
    channel: "qr",
    token_hash: createHash("sha256").update(code).digest("hex"),
  };
  expect((await client.from("players").insert(guest)).error).toBeNull();
  expect((await client.from("claim_tokens").insert(token)).error).toBeNull();
  return guest.id;
}

type Who = keyof typeof accounts | "nobody";

const clientOf = (who: Who) => (who === "nobody" ? newClient(backend) : accounts[who].client);

/**
 * Resolves to the error code if there is one, else to the rows found, so that an outcome can be
 * compared as a plain value.
 */
const tryNumber = (member: string, as: "rows" | "one row" | "a read") => async (client: SupabaseClient) => {
  const pair = { p_name: "eva moser", p_member_id: member };
  // With `get` the call runs in a read-only transaction, where a try cannot be written down. It
  // has to fail with 25006 instead of answering uncounted.
  const call = client.rpc("glta_link_verify", pair, { get: as === "a read" });
  // `single()` makes an error of a result without exactly one row, and the request's transaction
  // is rolled back. Such tries must count all the same.
  const { data, error } = await (as === "one row" ? call.single() : call);
  return error?.code ?? data;
};

/**
 * Runs the attempt thirty times, 29 in the loop and once more for the outcome that is returned.
 */
const many = (attempt: (client: SupabaseClient) => Promise<unknown>) => async (client: SupabaseClient) => {
  for (let count = 1; count < 30; count++) await attempt(client);
  return attempt(client);
};

const claim = (code: string, nameFirst?: string) => async (client: SupabaseClient) => {
  const { data: account } = await client.auth.getUser();
  // Building the update sends nothing. It goes out only when awaited, so without `nameFirst` the
  // profile stays as it is.
  const own = client.from("profiles").update({ display_name: nameFirst });
  if (nameFirst) await own.eq("id", account.user?.id);
  const { data, error } = await client.rpc("request_claim", { p_token: code });
  return error?.code ?? data[0].status;
};

test("an identity goes to whoever proves it, and to nobody who tries long enough", async () => {
  await invite("GUESTCODE1", "gus  gast");
  await invite("GUESTCODE2", "Gina");
  const player = [{ profile_guid: "g1", name: "Eva Moser", country: "AUT" }];
  // The order matters. Gus must succeed before the thief's thirty tries, since afterwards even the
  // helper's first try is refused. "gus  gast" matches the name Gus Gast despite case and spaces
  // and is confirmed at once, while a name taken just before the claim leaves it pending.
  const attempts: [
    who: Who,
    what: string,
    attempt: (client: SupabaseClient) => Promise<unknown>,
    outcome: unknown,
  ][] = [
    ["nobody", "tries a member number", tryNumber("100042", "rows"), "42501"],
    ["Gus", "knows the member number", tryNumber("100042", "rows"), player],
    ["thief", "tries one in a request that cannot be counted", tryNumber("100042", "a read"), "25006"],
    ["thief", "tries thirty that are taken back", many(tryNumber("1", "one row")), "PT429"],
    ["thief", "tries the right one after that", tryNumber("100042", "rows"), "PT429"],
    ["helper", "goes on for him with another account", tryNumber("100042", "rows"), "PT429"],

    ["Gus", "has the code and always had the name", claim("GUESTCODE1"), "confirmed"],
    ["thief", "uses the same code again", claim("GUESTCODE1"), "P0001"],
    ["thief", "has a code and takes the name", claim("GUESTCODE2", "Gina"), "pending_tracker_confirmation"],
  ];
  for (const [who, what, attempt, outcome] of attempts) {
    expect([who, what, await attempt(clientOf(who))]).toEqual([who, what, outcome]);
  }
});

test("whoever tries too often uses up nobody else's tries", async () => {
  // The count over `thief` finishes its forty calls before the join yields a row. Then 300 other
  // keys try once each, and not one may be refused.
  const { rows } = await backend.db.query(`
    with thief as materialized (select count(private.may_try('oetv:thief')) from generate_series(1, 40))
    select count(*) filter (where private.may_try('oetv:' || who))::int allowed from thief, generate_series(1, 300) who`);
  expect(rows).toEqual([{ allowed: 300 }]);
});

test("a guest is handed over although the recorder has left", async () => {
  const guest = await invite("LASTCODE42", "Gregor");
  const { recorder, helper } = accounts;
  const match = crypto.randomUUID();
  // A match that somebody else played in stays.
  await backend.db.exec(`
    insert into matches (id, tracker_profile_id, status, match_kind, best_of, games_per_set, tiebreak_points,
      final_set_mode, scoring_mode, started_at)
      values ('${match}', '${recorder.id}', 'finished', 'fun', 3, 6, 7, 'tiebreak', 'ad', now());
    insert into match_players (match_id, player_id, side) select '${match}', id, 'A' from players where profile_id = '${accounts.Gus.id}';
    insert into match_players (match_id, player_id, side) values ('${match}', '${guest}', 'B')`);
  await recorder.client.functions.invoke("delete-account");
  // Hedi does not bear the guest's name, yet the claim is confirmed at once, with the recorder's
  // account gone.
  expect(await claim("LASTCODE42")(helper.client)).toBe("confirmed");
  expect((await helper.client.from("matches").select("id")).data).toEqual([{ id: match }]);
});

test("requests of somebody who has unlinked since can still be decided", async () => {
  const { helper, thief } = accounts;
  await backend.db.exec(`
    insert into administrators values ('${helper.id}');
    insert into oetv_links (user_id, nu_intern_nr) values ('${thief.id}', 'NU1')`);
  const role = { user_id: thief.id, fed: "TTV", club_nr: "1" };
  expect((await thief.client.from("mm_vereinsrollen").insert(role)).error).toBeNull();
  // The role could be requested while the link existed; the decision below must not depend on it
  // any more.
  await thief.client.from("oetv_links").delete().eq("user_id", thief.id);
  const decision = {
    p_user_id: thief.id,
    p_fed: "TTV",
    p_club_nr: "1",
    p_rolle: "sportwart",
    p_aktiv: false,
  };
  expect((await helper.client.rpc("mm_vereinsrolle_freigeben", decision)).error).toBeNull();
});
