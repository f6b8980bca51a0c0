/*
 * Runs the app's sign-in modules against one backend that all tests share, and looks at the
 * session state, the device's storage and the database. Each call of start() stands for a fresh
 * launch: it ends the launch before, loads the modules anew and gives them the stored values they
 * should find. Accounts and rows outlive a test, so the tests use addresses of their own.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../../server/backend";

let server: Backend;
let stop: () => void = () => undefined;

/** Starts the app on a device that keeps these values. */
async function start(kept: Record<string, string> = {}) {
  // The launch before must stop listening first, or its modules would go on reacting beside the
  // new ones.
  stop();
  // The session state, the link already used and the name being settled live in module variables.
  // Only a fresh import forgets them as a restart does.
  vi.resetModules();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const { keyValue } = await import("@/platform/key-value");
  // Written before startSession reads them, through the same fresh key-value module that the
  // imports below get.
  for (const [key, value] of Object.entries(kept)) await keyValue.set(key, value);
  const [state, code, names, google, out, client, target, browser, links, network] = await Promise.all([
    import("./session-state"),
    import("./email-code"),
    import("./names"),
    import("./google-sign-in"),
    import("./sign-out"),
    import("@/backend/client"),
    import("../push/pending-target"),
    import("@/platform/auth-browser.node"),
    import("@/platform/links.node"),
    import("@/platform/network.node"),
  ]);
  const ends = [state.startSession(), google.watchReturnLinks()];
  stop = () => {
    for (const end of ends) end();
  };
  // startSession returns before the storage has been read, so the state is not usable until ready
  // turns true.
  await expect.poll(() => state.sessionState().ready).toBe(true);
  const all = { ...state, ...code, ...names, ...google, ...out, ...client, ...target };
  return { ...all, ...browser, ...links, ...network, keyValue };
}

type App = Awaited<ReturnType<typeof start>>;

async function signIn(app: App, email: string): Promise<string> {
  await app.sendOtp(email);
  // The spaces check that verifyOtp trims both address and code. It resolves after the session has
  // been read again, so the next line needs no polling.
  await app.verifyOtp(` ${email} `, ` ${server.codes.get(email)} `);
  return app.sessionState().session?.user.id ?? "";
}

/** Signs in as a guest whose name is still on its way when that has ended: the first such request hears nothing yet. */
async function signInWithLate(method: "PUT" | "PATCH", app: App, email: string) {
  // Kept before the spy takes its place; calling globalThis.fetch inside the mock would call the
  // mock again.
  const ask = globalThis.fetch;
  let arrive = () => {};
  const onItsWay = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  // Holds one request only, so that later writes of a name go through while the first still hangs.
  let isHeld = false;
  vi.spyOn(globalThis, "fetch").mockImplementation(async (request, options) => {
    if (options?.method === method && !isHeld) {
      isHeld = true;
      await onItsWay;
    }
    return ask(request, options);
  });
  // In place before the sign-in starts, so that the wait in settleName runs on the faked timer.
  // Nothing but setTimeout is faked.
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const signedIn = signIn(app, email);
  // Once the request hangs, settleName is already waiting. The 10 000 ms then pass its limit of 5
  // 000, and the sign-in ends without the name.
  await expect.poll(() => isHeld).toBe(true);
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  return { id: await signedIn, arrive };
}

const profileName = async (id: string): Promise<unknown> =>
  (await server.db.query<{ display_name: string }>("select display_name from profiles where id = $1", [id]))
    .rows[0]?.display_name;

/** What a sign-in page sends back: the tokens of a session that belongs to this address. */
async function returnLinkFor(email: string): Promise<string> {
  // Asks the backend directly, so the app's own client learns nothing of this session before the
  // link arrives.
  await fetch(`${server.url}/auth/v1/otp`, { method: "POST", body: JSON.stringify({ email }) });
  const body = JSON.stringify({ email, token: server.codes.get(email), type: "email" });
  const session = await (await fetch(`${server.url}/auth/v1/verify`, { method: "POST", body })).json();
  const { access_token, refresh_token } = session;
  return `lobbit://auth-callback#${new URLSearchParams({ access_token, refresh_token })}`;
}

beforeAll(async () => {
  server = await startBackend();
});
afterEach(() => {
  // Runs after a failed test too, so a held fetch or a faulty table does not reach the next one.
  vi.restoreAllMocks();
  server.faults.clear();
});
afterAll(async () => {
  stop();
  vi.unstubAllEnvs();
  await server.close();
});

test("a guest's name goes to an account without one, and never over the name of an account", async () => {
  const app = await start({ "lb.guestName": "Gast Gerda" });
  expect(app.sessionState()).toMatchObject({ guestName: "Gast Gerda", session: null, onboarded: false });
  const id = await signIn(app, "gerda@example.org");
  expect(await profileName(id)).toBe("Gast Gerda");
  expect(await app.keyValue.get("lb.guestName")).toBeNull();

  await app.signOut();
  // A blank name becomes "Spieler", which is stored like any other guest name. The account already
  // has one, so the sign-in drops it without writing.
  await app.startGuest("   ");
  expect(app.sessionState().guestName).toBe("Spieler");
  await signIn(app, "gerda@example.org");
  expect(await profileName(id)).toBe("Gast Gerda");
  expect(app.sessionState().guestName).toBeNull();
});

test("a guest's name that could not be handed over stays until the account has one", async () => {
  const app = await start({ "lb.guestName": "Gerda" });
  // The account itself takes the name, but the write to profiles fails. The handover breaks off
  // before it removes the guest's name, while the sign-in still succeeds.
  server.faults.set("profiles", { status: 500, on: "write" });
  const id = await signIn(app, "halb@example.org");
  expect(app.sessionState().guestName).toBe("Gerda");
  server.faults.clear();
  await app.setDisplayName(" Gerda  Gruber ");
  expect(await profileName(id)).toBe("Gerda Gruber");
  expect(app.sessionState()).toMatchObject({
    guestName: null,
    session: { user: { user_metadata: { display_name: "Gerda Gruber" } } },
  });
});

test("nobody waits long for a guest's name to arrive, and one that is typed meanwhile stays", async () => {
  const app = await start({ "lb.guestName": "Gerda" });
  // PATCH is the write to profiles, the second of the two places, so the account has the name and
  // the profile does not.
  const { id, arrive } = await signInWithLate("PATCH", app, "spaet@example.org");
  expect(app.sessionState().guestName).toBe("Gerda");

  const typed = app.setDisplayName("Gerda Gruber");
  // Gives setDisplayName time to write too early. Without its wait for the handover, "Gerda
  // Gruber" would be written first and the late "Gerda" over it.
  await new Promise((resolve) => setTimeout(resolve, 100));
  arrive();
  await typed;
  expect(await profileName(id)).toBe("Gerda Gruber");
  expect(app.sessionState()).toMatchObject({
    guestName: null,
    session: { user: { user_metadata: { display_name: "Gerda Gruber" } } },
  });
});

test.each(["PUT", "PATCH"] as const)(
  "a name that arrives late (%s) changes nothing for whoever came since",
  async (method) => {
    const app = await start({ "lb.guestName": "Gerda" });
    const { arrive } = await signInWithLate(method, app, `weg-${method}@example.org`.toLowerCase());
    await app.signOut({ push: false });
    await app.startGuest("Otto");
    arrive();
    // Nothing tells when the late handover is over, so it gets half a second. It must find that
    // the account has changed and leave the stored name to Otto.
    await new Promise((resolve) => setTimeout(resolve, 500));
    expect(app.sessionState()).toMatchObject({ session: null, guestName: "Otto" });
    expect(await app.keyValue.get("lb.guestName")).toBe("Otto");

    // Shows that Otto's name is still whole: the next account without a name receives it.
    const next = await signIn(app, `neu-${method}@example.org`.toLowerCase());
    expect(await profileName(next)).toBe("Otto");
  },
);

test("a session survives a restart without a connection, a sign-out too", async () => {
  const app = await start();
  const id = await signIn(app, "franz@example.org");
  const session = (await app.keyValue.get("lb.session")) ?? "";

  const later = await start({ "lb.session": session, "lb.guestName": "Rest" });
  expect(later.sessionState().session?.user.id).toBe(id);
  // The device counts as offline and the requests are cut as well, so the sign-out has to finish
  // with what is on the device.
  later.setNetworkOnline(false);
  server.faults.set("auth", { cut: "before" });
  server.faults.set("rest", { cut: "before" });
  later.merkeZiel("/post/1");
  await later.signOut();
  expect(later.sessionState()).toMatchObject({ session: null, guestName: null });
  expect(later.lugZiel()).toBeNull();
  expect(await later.keyValue.keys()).toEqual([]);
});

test("the next account starts with nothing of the one before", async () => {
  const app = await start();
  const first = await signIn(app, "erste@example.org");
  await server.db.query("update profiles set avatar_url = 'http://a/1.jpg' where id = $1", [first]);
  await app.refreshAvatar();
  expect(app.sessionState().avatarUrl).toBe("http://a/1.jpg");
  await app.signOut();
  // The second sign-in does not need the table, since without a guest's name nothing is written
  // there. The failed read yields no picture, and the first account's must not remain.
  server.faults.set("profiles", { status: 500 });
  const second = await signIn(app, "zweite@example.org");
  expect(second).not.toBe(first);
  expect(app.sessionState().avatarUrl).toBeNull();
});

test("a name that was changed on one phone is the other's from its next start on", async () => {
  const email = "zwei@example.org";
  const nameOn = (app: App) => app.sessionState().session?.user.user_metadata.display_name;
  const first = await start({ "lb.guestName": "Anna" });
  await signIn(first, email);
  const session = (await first.keyValue.get("lb.session")) ?? "";
  expect(nameOn(first)).toBe("Anna");
  const second = await start();
  await signIn(second, email);
  await second.setDisplayName("Anna Berg");

  // The stored session still says "Anna". After the start, refreshAvatar finds "Anna Berg" in the
  // profile and refreshes the session, which takes a moment, hence the polling.
  const again = await start({ "lb.session": session });
  await expect.poll(() => nameOn(again)).toBe("Anna Berg");
});

test("a link signs in only while a sign-in of this app is open, and only once", async () => {
  const foreign = await returnLinkFor("fremd@example.org");
  const app = await start();
  const adopt = vi.spyOn(app.backend.auth, "setSession");
  // No sign-in was begun, so the stored time is missing and counts as 0, which is long past.
  app.receiveLink(foreign);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(adopt).not.toHaveBeenCalled();

  // The browser is open, and the system ends the app.
  app.useBrowser(() => new Promise(() => undefined));
  // Never resolves, as the browser stays open. The mark is stored before the browser opens, so it
  // can be carried into the restart.
  void app.signInWithGoogle();
  await expect.poll(() => app.keyValue.get("lb.googleSignIn")).not.toBeNull();
  const mark = (await app.keyValue.get("lb.googleSignIn")) ?? "";

  const restarted = await start({ "lb.googleSignIn": mark });
  const own = await returnLinkFor("eigen@example.org");
  // The first two links do not match the return address. They are turned down before the mark is
  // taken, otherwise they would use it up and the third could not sign in.
  for (const link of [`${own.replace("lobbit:", "https:")}`, own.replace("callback", "callbacks"), own]) {
    restarted.receiveLink(link);
  }
  await expect.poll(() => restarted.sessionState().session?.user.email).toBe("eigen@example.org");
  // The mark went with the link before, so this one finds no open sign-in although its form is
  // right.
  restarted.receiveLink(foreign);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(restarted.sessionState().session?.user.email).toBe("eigen@example.org");
});

test("a return that reaches the app twice settles the name once", async () => {
  const app = await start({ "lb.guestName": "Gast" });
  const link = await returnLinkFor("doppelt@example.org");
  // The system's link arrives while the browser is about to return the same one. Whichever comes
  // first starts the work, and the other gets the same promise.
  app.useBrowser(async () => {
    app.receiveLink(link);
    return link;
  });
  const adopt = vi.spyOn(app.backend.auth, "setSession");
  expect(await app.signInWithGoogle()).toBe(true);
  expect(adopt).toHaveBeenCalledTimes(1);
  expect(await profileName(app.sessionState().session?.user.id ?? "")).toBe("Gast");
});

test("a closed browser is no failure, a refusal is told and reported without what it carried", async () => {
  const app = await start();
  // Without useBrowser the sign-in page returns no link, which counts as leaving it.
  expect(await app.signInWithGoogle()).toBe(false);

  app.useBrowser(async () => "lobbit://auth-callback?code=geheim#access_token=streng-geheim");
  await expect(app.signInWithGoogle()).rejects.toThrow(/Google/);
  // The description wins over the bare error code, and its plus sign is read as a space.
  app.useBrowser(async () => "lobbit://auth-callback?error=x&error_description=Nicht+erlaubt");
  await expect(app.signInWithGoogle()).rejects.toThrow("Nicht erlaubt");

  const reports = async () =>
    (await server.db.query<{ report: string }>("select report from crash_reports")).rows;
  // Sign-in does not wait for a report to arrive. The table is shared with the tests above, so a
  // report from one of them would upset the count.
  await expect.poll(() => reports()).toHaveLength(2);
  expect(JSON.stringify(await reports())).not.toContain("geheim");
});

test("the reviewers' address gets no mail", async () => {
  const app = await start();
  // Capitals and spaces must not matter: if the address were not recognised, a code would be sent.
  // What is entered afterwards is tried as a password, hence the message below.
  await app.sendOtp(" Review@Lobbit.example ");
  expect(server.codes.get("review@lobbit.example")).toBeUndefined();
  await expect(app.verifyOtp("review@lobbit.example", "00000000")).rejects.toThrow(
    "Invalid login credentials",
  );
});
