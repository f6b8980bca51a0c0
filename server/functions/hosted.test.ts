import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { SupabaseClient } from "@supabase/supabase-js";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { Tokens } from "../auth/tokens";
import { type Backend, startBackend } from "../backend";
import { newClient, signIn } from "../testing";

type Answer = (
  request: Request,
  context: { supabaseAdmin: SupabaseClient; userClaims: { id: string } | null },
) => Promise<Response>;

const folder = mkdtempSync(join(tmpdir(), "lobbit-hosted-"));
let backend: Backend;

/** A client with the rights of a function. Its storage lists files, which the local one doesn't. */
function adminClient(): SupabaseClient {
  // The backend's own signing key makes a token that it accepts for the service role. The key is
  // read from the data folder, so this works only once the backend has started.
  const key = new Tokens(readFileSync(join(folder, "signing-key")));
  const client = newClient(backend, key.sign({ role: "service_role", exp: Number.MAX_SAFE_INTEGER }));
  // Bound to its object because the method is replaced below, and the replacement still calls this
  // one.
  const from = client.storage.from.bind(client.storage);
  const list = async (owner: string) => {
    // Returns at most 100 names, so a caller with more files has to ask repeatedly. The slash
    // after the owner keeps an id that merely begins the same way from matching.
    const files =
      "select split_part(name, '/', 2) as name from storage.objects where starts_with(name, $1) limit 100";
    return { data: (await backend.db.query(files, [`${owner}/`])).rows, error: null };
  };
  client.storage.from = (bucket) => Object.assign(from(bucket), { list });
  return client;
}

// What a hosted project puts around each function.
vi.mock("npm:@supabase/server@1", () => ({
  // Vitest moves the mock above the imports. That works because backend and newClient are touched
  // only when a request arrives, not while the mock is set up.
  withSupabase:
    ({ auth }: { auth: string }, answer: Answer) =>
    async (request: Request) => {
      const token = request.headers.get("authorization") ?? "";
      const { data } = await newClient(backend).auth.getUser(token);
      // Turns strangers away before the function runs. With any other auth setting the function is
      // called with userClaims null.
      if (auth === "user" && !data.user) return new Response(null, { status: 401 });
      return answer(request, { supabaseAdmin: adminClient(), userClaims: data.user });
    },
}));

/**
 * Gives the parsed body on success and the bare status otherwise, so a test can compare either
 * with one expectation.
 */
async function ask(name: string, client: SupabaseClient, question: object = {}) {
  const hosted = await import(`./hosted/${name}/index.ts`);
  // Without a session the word "none" is sent, which belongs to no user.
  const token = (await client.auth.getSession()).data.session?.access_token ?? "none";
  const request = { method: "POST", headers: { authorization: token }, body: JSON.stringify(question) };
  // The handler is called directly. The backend's address only fills in the URL that a Request
  // must have.
  const answer: Response = await hosted.default.fetch(new Request(backend.url, request));
  return answer.ok ? answer.json() : answer.status;
}

beforeAll(async () => {
  backend = await startBackend({ dataDir: folder });
});
afterAll(async () => {
  // The backend is closed first, as its data lies in the folder removed next.
  await backend.close();
  rmSync(folder, { recursive: true });
});

test("a hosted project looks players up for whoever is signed in", async () => {
  await backend.db.exec(
    "insert into oetv_player_stats (player_id, firstname, lastname) values ('NU1', 'Eva', 'Moser')",
  );
  const { client } = await signIn(backend, "anna@example.org");
  expect(await ask("oetv-player", client, { playerId: "NU1" })).toEqual({ source: "mirror" });
  expect(await ask("oetv-player", client, { playerId: "NU9" })).toBe(404);
  expect(await ask("oetv-player", newClient(backend), { playerId: "NU1" })).toBe(401);
});

test("a hosted project deletes an account with all its pictures, or leaves it whole", async () => {
  const [berta, clara] = [
    await signIn(backend, "berta@example.org"),
    await signIn(backend, "clara@example.org"),
  ];
  // 101 pictures for one account are one more than a single listing returns, so deleting only the
  // first batch would leave one behind. The other account's picture brings the total to 102.
  await backend.db.query(
    `insert into storage.objects (bucket_id, name)
     select 'match-photos', $1 || '/' || n || '.jpg' from generate_series(1, 101) n
     union all select 'match-photos', $2 || '/1.jpg'`,
    [berta.id, clara.id],
  );
  const left = async () => {
    // False sorts before true, so the account compared with $2 comes last and the order does not
    // depend on the generated ids.
    const accounts = "select id from auth.users where id = any ($1) order by id = $2";
    const { rows } = await backend.db.query<{ id: string }>(accounts, [[berta.id, clara.id], clara.id]);
    // Selects no columns but still gives one row for each picture, which is enough to count them.
    const pictures = await backend.db.query("select from storage.objects");
    return { accounts: rows.map(({ id }) => id), pictures: pictures.rows.length };
  };

  expect(await ask("delete-account", newClient(backend))).toBe(401);
  // No number of times is set, so storage keeps failing until the faults are cleared.
  backend.faults.set("storage", { status: 500 });
  expect(await ask("delete-account", berta.client)).toBe(500);
  backend.faults.clear();
  // The failed attempt must have removed neither the account nor a single picture, so that a
  // second attempt finds everything in place.
  expect(await left()).toEqual({ accounts: [berta.id, clara.id], pictures: 102 });
  expect(await ask("delete-account", berta.client)).toEqual({ deleted: true });
  expect(await left()).toEqual({ accounts: [clara.id], pictures: 1 });
});
