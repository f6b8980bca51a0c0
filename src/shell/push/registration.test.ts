/*
 * Runs push registration against a started backend and the Node twin of the notification platform.
 * Each test signs in through start, which loads the app's modules anew, then steers the twin or
 * the backend and looks at three places: the rows in push_tokens, the locally kept token and the
 * stored reason for getting no pushes. The backend is shared by the tests, so its rows are deleted
 * before each one.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../../server/backend";

let server: Backend;

async function start(email = "anna@example.org") {
  // Module state such as the remembered permission answer would otherwise leak from one test into
  // the next. The imports have to come after this and after the address is set.
  vi.resetModules();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const [state, code, out, registration, foreground, notifications, device, { keyValue }] = await Promise.all(
    [
      import("../sign-in/session-state"),
      import("../sign-in/email-code"),
      import("../sign-in/sign-out"),
      import("./registration"),
      import("./foreground"),
      import("@/platform/notifications.node"),
      import("@/platform/device"),
      import("@/platform/key-value"),
    ],
  );
  // The session is started before the code is checked, so the sign-in happens in a running app.
  state.startSession();
  await code.sendOtp(email);
  await code.verifyOtp(email, server.codes.get(email) ?? "");
  return { ...code, ...out, ...registration, ...foreground, ...notifications, ...device, keyValue };
}

/**
 * Reads the table directly, so a test sees what the backend really kept, not what the device
 * believes.
 */
const registered = async () =>
  (await server.db.query<{ expo_token: string }>("select expo_token from push_tokens")).rows.map(
    ({ expo_token }) => expo_token,
  );

beforeAll(async () => {
  server = await startBackend();
});
beforeEach(() => server.db.exec("delete from push_tokens"));
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

test("a device is registered with every session until pushes are switched off", async () => {
  const app = await start();
  // A reason left from earlier has to vanish once registration succeeds.
  await app.keyValue.set(app.PUSH_BLOCKED_KEY, "permission");
  await app.keepRegistered(() => false);
  expect(await registered()).toEqual(["test-token"]);
  expect(await app.keyValue.get(app.PUSH_BLOCKED_KEY)).toBeNull();
  expect(app.pushTwin.channels.map(({ id }) => id)).toEqual(["default", "meisterschaft"]);

  await app.keyValue.set("lb.prefs", '{"notifications":false}');
  // With pushes switched off the permission is not even looked at; otherwise "permission" would be
  // stored as the reason and the last check would fail.
  app.pushTwin.permission = false;
  await app.keepRegistered(() => false);
  expect(await registered()).toEqual([]);
  expect(await app.keyValue.get("lb.pushToken")).toBeNull();
  expect(await app.keyValue.get(app.PUSH_BLOCKED_KEY)).toBeNull();
});

test("whoever refuses is asked again only by the switch, and may still change their mind", async () => {
  const app = await start();
  app.pushTwin.permission = false;
  // A new account's session changes twice while it gets its name.
  await Promise.all([app.keepRegistered(() => true), app.keepRegistered(() => false)]);
  await app.keepRegistered(() => false);
  // Three calls share one question, because the first answer is remembered for as long as the
  // module lives.
  expect(app.pushTwin.asked).toBe(1);
  // Called without its own way of asking, this goes past the remembered answer and asks again, as
  // the switch does.
  await app.holePushToken();
  expect(app.pushTwin.asked).toBe(2);

  app.pushTwin.permission = true;
  // The current permission is checked before the remembered refusal, so permission granted later
  // counts without another question.
  await app.keepRegistered(() => false);
  expect(await registered()).toEqual(["test-token"]);
});

/** The push service answers only when the test says so. */
function slowToken({ pushTwin }: Awaited<ReturnType<typeof start>>): (token: string) => void {
  // The placeholder is replaced before the function returns, because a promise runs its executor
  // at once.
  let deliver: (token: string) => void = () => undefined;
  const answer = new Promise<string>((resolve) => {
    deliver = resolve;
  });
  // The getter hands out a promise where a string is expected, so the registration hangs on its
  // await until deliver is called.
  vi.spyOn(pushTwin, "token", "get").mockReturnValue(answer as unknown as string);
  return deliver;
}

test("a token that comes while someone signs out is not registered", async () => {
  const app = await start();
  // Registers once in full, so that the sign-out has a token to take back.
  await app.holePushToken();
  const deliver = slowToken(app);
  const registration = app.holePushToken();
  // Keeps the sign-out busy with its delete request long enough for the late token to arrive in
  // the middle of it.
  server.faults.set("push_tokens", { delayMs: 200 });
  const leaving = app.signOut();
  // The local token is removed before the delete request is sent, so null shows that the sign-out
  // has reached that point.
  await expect.poll(() => app.keyValue.get("lb.pushToken")).toBeNull();
  deliver("late-token");
  await Promise.all([registration, leaving]);
  server.faults.clear();
  expect(await registered()).toEqual([]);
});

test("a token that comes after a sign-out is forgotten", async () => {
  const app = await start();
  const deliver = slowToken(app);
  const registration = app.holePushToken();
  // Here the sign-out is already over, so the token is dropped because the account is no longer
  // the one the registration began with.
  await app.signOut();
  deliver("late-token");
  await registration;
  expect(await app.keyValue.get("lb.pushToken")).toBeNull();
});

test("settings can tell why a device gets no pushes", async () => {
  const app = await start();
  const reason = async () => {
    await app.holePushToken();
    return app.keyValue.get(app.PUSH_BLOCKED_KEY);
  };
  server.faults.set("claim_push_token", { status: 500 });
  // The wording of the error is left open; it only must not be blank.
  expect(await reason()).toMatch(/\S/);
  server.faults.clear();
  app.pushTwin.permission = false;
  expect(await reason()).toBe("permission");
  // Permission is still refused, yet the reason changes, because the device is checked first.
  app.device.isPhysical = false;
  expect(await reason()).toBe("emulator");
});

test("a push in another language is replaced by a copy in the reader's, once", async () => {
  const app = await start();
  await app.keyValue.set("lb.lang", "en");
  const data = { kind: "friend_request", actor_name: "Eva" };
  const german = { title: "Freundschaftsanfrage", body: "Eva möchte dich hinzufügen.", data };
  expect(await app.presentPush(german)).toBe("hidden");
  const [posted] = app.pushTwin.posted;
  expect(posted?.message).toEqual({
    title: "Friend request",
    body: "Eva wants to add you.",
    data: { ...data, lb_localized: true },
  });
  // The copy carries lb_localized, which stops it from being replaced again and again.
  expect(await app.presentPush(posted!.message)).toBe("banner");
  // Without a kind there is no text to look up, so the push is shown as it came.
  expect(await app.presentPush({ ...german, data: {} })).toBe("banner");
  expect(app.pushTwin.posted).toHaveLength(1);
});
