/*
 * Runs the scope state against a test backend and checks that changes survive a failed write, a
 * change of account and a slow profile read. Each start loads fresh modules, which plays a restart
 * or another device. Saving goes on in the background, so the tests poll the profile, the storage
 * or the shown scope. The server is shared, so a test that sets a fault has to clear it again.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import type { KeyValue } from "@/platform/key-value";
import { type Backend, startBackend } from "../../../server/backend";

let server: Backend;

/** Starts the app on a device that keeps what another start left there. */
async function start(before?: KeyValue) {
  // The scope state lives in module variables; without the reset a second start would find itself
  // already started.
  vi.resetModules();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const { keyValue } = await import("@/platform/key-value");
  // The entries are copied, so both starts have their own storage afterwards. Without an argument
  // nothing is copied, as on a new device.
  for (const key of (await before?.keys()) ?? []) {
    await keyValue.set(key, (await before?.get(key)) ?? "");
  }
  const [{ backend }, { endSession }, scope] = await Promise.all([
    import("@/backend/client"),
    import("@/backend/account"),
    import("./scope-state"),
  ]);
  return { keyValue, backend, endSession, ...scope };
}

async function signIn({ backend }: Awaited<ReturnType<typeof start>>, email: string): Promise<string> {
  await backend.auth.signInWithOtp({ email });
  const { data } = await backend.auth.verifyOtp({
    email,
    token: server.codes.get(email) ?? "",
    type: "email",
  });
  return data.user?.id ?? "";
}

const onProfile = async (id: string) => {
  const { rows } = await server.db.query(
    "select stat_scope_oetv as oetv, stat_scope_glta as glta, stat_scope_fun as fun from profiles where id = $1",
    [id],
  );
  return rows[0];
};

const GLTA = { oetv: false, glta: true, fun: true };
const ITN = { oetv: true, glta: false, fun: false };

beforeAll(async () => {
  server = await startBackend();
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

test("a change made offline reaches the profile at the next start, and other devices then", async () => {
  const app = await start();
  const id = await signIn(app, "anna@example.org");
  app.startScope();
  server.faults.set("profiles", { status: 500 });
  app.changeScope(GLTA);
  // The failed write leaves a mark with the account's id. Waiting for it also ensures that the
  // write has met the fault before the fault is cleared.
  await expect.poll(() => app.keyValue.get("lb.statScope.offen")).toBe(JSON.stringify({ konto: id }));
  server.faults.clear();

  // The copied mark names the same account, so this start pushes the device's scope up and does
  // not adopt the profile's.
  const later = await start(app.keyValue);
  later.startScope();
  await expect.poll(() => onProfile(id)).toEqual(GLTA);
  expect(later.currentScope()).toEqual(GLTA);
  await expect.poll(() => later.keyValue.get("lb.statScope.offen")).toBeNull();

  // Gets no storage from the others, so it can learn the scope only from the profile.
  const other = await start();
  await signIn(other, "anna@example.org");
  other.startScope();
  await expect.poll(() => other.currentScope()).toEqual(GLTA);
});

test("the next account brings its own scope and leaves the one before alone", async () => {
  const app = await start();
  const first = await signIn(app, "erste@example.org");
  app.startScope();
  app.changeScope(ITN);
  await expect.poll(() => onProfile(first)).toEqual(ITN);
  await app.endSession();
  // Made while nobody is signed in, so its mark carries no account. It therefore matches no later
  // one, and the second account's profile wins.
  app.changeScope(GLTA);
  await signIn(app, "zweite@example.org");
  await expect.poll(() => app.currentScope()).toEqual({ oetv: true, glta: true, fun: true });
  expect(await onProfile(first)).toEqual(ITN);
});

test("a change made while the profile is being read wins", async () => {
  const app = await start();
  const id = await signIn(app, "eilig@example.org");
  server.faults.set("mein_profil_links", { delayMs: 150 });
  app.startScope();
  // The answer is delayed by 150 ms, so changes made after 50 ms fall between the question and the
  // answer.
  await new Promise((resolve) => setTimeout(resolve, 50));
  app.changeScope(ITN);
  // Raises the change counter again, so a first save that is still queued finds itself outdated
  // and writes nothing.
  app.changeScope(GLTA);
  await expect.poll(() => onProfile(id)).toEqual(GLTA);
  // Outlasts the delayed answer, which must not replace the newer scope when it arrives.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(app.currentScope()).toEqual(GLTA);
  server.faults.clear();
});
