/*
 * Runs a memo against a started backend and counts how often its loader is called. Signing in on
 * one set of modules yields a stored session, with which a second, fresh set starts as an app
 * already signed in. The first auth event there must leave the answer in place, while signing out
 * must drop it.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../server/backend";

const EMAIL = "anna@example.org";
let server: Backend;

async function start(session?: string) {
  vi.resetModules();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const { keyValue } = await import("@/platform/key-value");
  // Stored before the client is imported, so that the client finds the session as it starts.
  if (session) await keyValue.set("lb.session", session);
  const [{ backend }, { memo }] = await Promise.all([import("./client"), import("./memo")]);
  return { backend, memo, keyValue };
}

beforeAll(async () => {
  server = await startBackend();
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

test("an answer is shared until it is old or another account signs in, not loaded again at the start", async () => {
  const first = await start();
  await first.backend.auth.signInWithOtp({ email: EMAIL });
  await first.backend.auth.verifyOtp({ email: EMAIL, token: server.codes.get(EMAIL) ?? "", type: "email" });

  const { backend, memo } = await start((await first.keyValue.get("lb.session")) ?? "");
  const load = vi.fn(async () => "answer");
  const read = memo("test", load, 60_000);
  const told = new Promise((resolve) => backend.auth.onAuthStateChange(resolve));
  await Promise.all([read(), told]);
  await backend.auth.getSession();
  await read();
  expect(load).toHaveBeenCalledTimes(1);

  await backend.auth.signOut({ scope: "local" });
  await read();
  expect(load).toHaveBeenCalledTimes(2);
});
