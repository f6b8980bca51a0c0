/*
 * Runs the first-start choices and their sync against a real test backend, with the app's modules
 * loaded afresh for each test. Choices are stored on the device, synced after sign-in, and then
 * checked by reading the table directly. All tests share one server, so each uses its own email
 * addresses and injected faults are cleared after each test.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../../server/backend";

let server: Backend;

/** A device on which someone has made a choice and signs in. */
async function start() {
  // Fresh modules, so state such as the queue in `interest-sync` starts anew. The address is set
  // before the imports, so it is there however early a module reads it.
  vi.resetModules();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const [federations, purpose, sync, code, out, state, { keyValue }, { leereAlleMemos }] = await Promise.all([
    import("@/session/federations"),
    import("@/session/purpose"),
    import("./interest-sync"),
    import("../sign-in/email-code"),
    import("../sign-in/sign-out"),
    import("../sign-in/session-state"),
    import("@/platform/key-value"),
    import("@/backend/memo"),
  ]);
  state.startSession();
  const signIn = async (email: string) => {
    await code.sendOtp(email);
    // The code is taken from the server's memory instead of from a mail.
    await code.verifyOtp(email, server.codes.get(email) ?? "");
    return state.sessionState().session?.user.id ?? "";
  };
  return { ...federations, ...purpose, ...sync, signOut: out.signOut, signIn, keyValue, leereAlleMemos };
}

const wishesOf = async (account: string) => {
  const sql = "select verband from verband_interesse where user_id = $1 order by verband";
  return (await server.db.query<{ verband: string }>(sql, [account])).rows.map(({ verband }) => verband);
};

beforeAll(async () => {
  server = await startBackend();
});
afterEach(() => server.faults.clear());
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

test("the choice made before the first sign-in goes to that account and to no other", async () => {
  const app = await start();
  await app.speichereVerbaende(["oetv", "dtb", "fft"]);
  // Nobody is signed in, so the choice stays pending for a later call.
  expect(await app.syncVerbandInteresse()).toBe(false);
  const first = await app.signIn("erste@example.org");
  expect(await app.syncVerbandInteresse()).toBe(true);
  // `oetv` was chosen as well but is not stored as a wish.
  expect(await wishesOf(first)).toEqual(["dtb", "fft"]);

  await app.signOut();
  await app.speichereVerbaende(["dtb"]);
  const second = await app.signIn("zweite@example.org");
  // The device's choice still belongs to the first account, so it is dropped instead of sent. That
  // counts as done, hence true with no rows.
  expect(await app.syncVerbandInteresse()).toBe(true);
  expect(await wishesOf(second)).toEqual([]);
  expect(await app.ladeVerbaende()).toEqual([]);
});

test("a choice changed while the one before is being sent arrives too", async () => {
  const app = await start();
  const account = await app.signIn("dritte@example.org");
  // The delay keeps the first sync under way while the choice changes.
  server.faults.set("verband_interesse", { delayMs: 100 });
  await app.speichereVerbaende(["dtb", "fft"]);
  const sending = app.syncVerbandInteresse();
  await app.speichereVerbaende(["fft", "usta"]);
  // Either the first run still reads the new choice, or it leaves the pending mark in place and
  // the second run, queued behind it, sends the rest.
  expect(await Promise.all([sending, app.syncVerbandInteresse()])).toEqual([true, true]);
  expect(await wishesOf(account)).toEqual(["fft", "usta"]);

  server.faults.set("verband_interesse", { status: 500 });
  await app.speichereVerbaende([]);
  // A failed request keeps the pending mark, so the next call tries again and deletes both rows.
  expect(await app.syncVerbandInteresse()).toBe(false);
  server.faults.clear();
  expect(await app.syncVerbandInteresse()).toBe(true);
  expect(await wishesOf(account)).toEqual([]);
});

test("a link is a step of the first start until it is made or passed over", async () => {
  const app = await start();
  const account = await app.signIn("vierte@example.org");
  await app.speichereZweck(["oetv", "glta"]);
  expect(await app.naechsterSchritt()).toBe("oetv");
  await app.schrittErledigt("oetv");
  expect(await app.naechsterSchritt()).toBe("glta");

  await app.ergaenzeZweck("oetv");
  await server.db.query("insert into oetv_links (user_id, nu_intern_nr) values ($1, 'NU1')", [account]);
  // The link was written past the app, so a remembered answer could still say that there is none.
  app.leereAlleMemos();
  expect(await app.naechsterSchritt()).toBe("glta");
  // An existing link also takes its step out of the stored purpose.
  expect(await app.ladeZweck()).toEqual(["glta"]);
});
