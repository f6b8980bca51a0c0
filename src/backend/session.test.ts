/*
 * Starts the app's client on a stored session and puts it through lost connections, wrong clocks
 * and a busy server, to check when the session survives and when it ends. The tests first call
 * signedIn, which gets a session from the backend, then start, which loads fresh modules with that
 * session or an altered one. Clocks, faults and environment are shared by the tests and put back
 * after each.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../server/backend";

const KEY = "lb.session";
let server: Backend;

/** Starts the app on a device that keeps this session. */
async function start(session?: string) {
  vi.resetModules();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const { keyValue } = await import("@/platform/key-value");
  if (session) await keyValue.set(KEY, session);
  const modules = [import("./client"), import("./account"), import("@/platform/network.node")] as const;
  const [client, account, network] = await Promise.all(modules);
  return { ...client, ...account, ...network, keyValue };
}

async function signedIn(): Promise<{ id: string; session: string }> {
  const { backend, keyValue } = await start();
  const email = `${crypto.randomUUID()}@example.org`;
  await backend.auth.signInWithOtp({ email });
  const { data } = await backend.auth.verifyOtp({
    email,
    token: server.codes.get(email) ?? "",
    type: "email",
  });
  return { id: data.user?.id ?? "", session: (await keyValue.get(KEY)) ?? "" };
}

/**
 * Only the access token and its end change; the refresh token stays, so the session can still be
 * renewed. `expires_at` counts seconds, not milliseconds.
 */
const expired = (session: string): string =>
  JSON.stringify({ ...JSON.parse(session), access_token: "ran.out.long-ago", expires_at: 1_700_000_000 });

/**
 * Time flies, so that the client gives up renewing at once instead of half a minute later. It does not leap with every
 * look at the clock: the database has a timer of ten seconds, and would find it due again for ever.
 */
function hurryFrom(now: number) {
  // One real millisecond counts as ten seconds, so half a minute is over after 3 ms.
  // `performance.now` is not mocked and keeps real time.
  const start = performance.now();
  return vi.spyOn(Date, "now").mockImplementation(() => now + (performance.now() - start) * 10_000);
}

beforeAll(async () => {
  server = await startBackend();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
  server.faults.clear();
});
afterAll(() => server.close());

test("a session that ran out while offline stays the person's, and works once the connection is back", async () => {
  const { id, session } = await signedIn();
  server.faults.set("auth", { cut: "before" });
  server.faults.set("rest", { cut: "before" });
  const clock = hurryFrom(Date.now());
  const { backend, eigeneKontoId, setNetworkOnline } = await start(expired(session));
  setNetworkOnline(false);
  await backend.auth.initialize();
  clock.mockRestore();

  expect(await eigeneKontoId()).toBe(id);
  expect((await backend.auth.getSession()).data.session?.user.id).toBe(id);
  // Without retries the cut request reports its error at once.
  const own = () => backend.from("profiles").select("id").eq("id", id).retry(false);
  expect((await own()).error).not.toBeNull();

  server.faults.clear();
  setNetworkOnline(true);
  expect((await own()).data).toEqual([{ id }]);
});

test("a clock that runs late costs nobody the session", async () => {
  const clock = vi.spyOn(Date, "now").mockReturnValue(Date.now() - 2 * 3600_000);
  const { id, session } = await signedIn();
  clock.mockRestore();
  // The stored end lies an hour ahead, so nothing tells the client to renew beforehand, although
  // the token was got with the clock held two hours back. Both requests, sent at once, must still
  // come through.
  const seemsGood = { ...JSON.parse(session), expires_at: Date.now() / 1000 + 3600 };
  const { backend } = await start(JSON.stringify(seemsGood));
  const own = () => backend.from("profiles").select("id").eq("id", id);
  expect(await Promise.all([own(), own()])).toMatchObject([{ data: [{ id }] }, { data: [{ id }] }]);
});

test("a clock that is two hours fast renews once, not before every request", async () => {
  const { id, session } = await signedIn();
  // Kept before the spy replaces it, or the mock would call itself.
  const ask = globalThis.fetch;
  let renewals = 0;
  vi.spyOn(globalThis, "fetch").mockImplementation(async (request, options) => {
    const answer = await ask(request, options);
    if (!String(request).includes("/auth/v1/token")) return answer;
    renewals += 1;
    const renewed = await answer.json();
    // An end moved 7,200 seconds back looks to the client as it would on a clock two hours fast.
    return Response.json({ ...renewed, expires_at: renewed.expires_at - 2 * 3600 });
  });
  const { backend } = await start(expired(session));
  const own = async () => (await backend.from("profiles").select("id").eq("id", id)).data;
  expect([await own(), await own(), await own()]).toEqual([[{ id }], [{ id }], [{ id }]]);
  expect(renewals).toBe(1);
});

test("a busy server ends no session", async () => {
  const { id, session } = await signedIn();
  server.faults.set("auth", { status: 429 });
  const clock = hurryFrom(Date.now());
  const { backend, eigeneKontoId } = await start(expired(session));
  await backend.auth.initialize();
  clock.mockRestore();
  expect(await eigeneKontoId()).toBe(id);
});

test("a request is never sent as nobody's while someone is signed in", async () => {
  const { id, session } = await signedIn();
  const { backend } = await start(session);
  await backend.auth.initialize();
  server.faults.set("auth", { status: 503 });
  // Two hours ahead the session needs renewing, which the 503 prevents. The request must then fail
  // with an error, not return the answer given to nobody.
  hurryFrom(Date.now() + 2 * 3600_000);
  const { data, error } = await backend.from("profiles").select("id").eq("id", id);
  expect({ data, code: error?.code }).toEqual({ data: null, code: "PGRST303" });
});

test("signing out holds on this device when nobody can be told, and ends the session there when they can", async () => {
  const { session } = await signedIn();
  const offline = await start(session);
  server.faults.set("auth", { cut: "before" });
  const changes: string[] = [];
  offline.backend.auth.onAuthStateChange((change) => void changes.push(change));
  await offline.endSession();
  expect(await offline.keyValue.get(KEY)).toBeNull();
  expect(await offline.eigeneKontoId()).toBeNull();
  expect(changes.at(-1)).toBe("SIGNED_OUT");

  server.faults.clear();
  const sessions = async () => (await server.db.query("select id from auth.sessions")).rows.length;
  // The sign-out above was cut off from the server, so this session still counts here.
  const before = await sessions();
  await (await start(session)).endSession();
  // The row may go only after `endSession` has resolved, so the count is asked again until it has
  // dropped by one.
  await expect.poll(() => sessions()).toBe(before - 1);
});
