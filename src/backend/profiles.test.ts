/*
 * Plays several phones against one started backend to check profiles, search, friendships, the
 * inbox and claims. Each phone is a fresh account with its own copy of the app's modules, so two
 * people can be signed in side by side. All tests share the database, so accounts of earlier tests
 * are still there for later ones.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../server/backend";

let server: Backend;

/** The app on the phone of a new account. */
async function phoneOf(name: string) {
  // Without a reset the imports below would hand out the client of the previous phone, with its
  // session. The address is stubbed first, so that it is in place when the modules load.
  vi.resetModules();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const [{ backend }, profiles, inbox, claims] = await Promise.all([
    import("./client"),
    import("./profiles"),
    import("@/session/inbox"),
    import("@/social/claim/claims"),
  ]);
  const email = `${crypto.randomUUID()}@example.org`;
  await backend.auth.signInWithOtp({ email, options: { data: { display_name: name } } });
  const token = server.codes.get(email) ?? "";
  const { data } = await backend.auth.verifyOtp({ email, token, type: "email" });
  return { id: data.user?.id ?? "", backend, ...profiles, ...inbox, ...claims };
}

beforeAll(async () => {
  server = await startBackend();
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

test("a search takes the text literally and leaves out oneself", async () => {
  await phoneOf("100% Tennis");
  await phoneOf("100 Tennis");
  const me = await phoneOf("Auch 100% Tennis");
  const names = async (text: string) =>
    (await me.searchProfiles(text)).map(({ display_name }) => display_name);
  expect(await names(" 100% ")).toEqual(["100% Tennis"]);
  // Three characters pass the minimum of two. As LIKE wildcards they would match names of three
  // letters or more; taken literally they match none.
  expect(await names("___")).toEqual([]);
  const asked = vi.spyOn(me.backend, "from");
  expect(await names(" a ")).toEqual([]);
  expect(asked).not.toHaveBeenCalled();
});

test("a friend request is seen from both sides until it is answered", async () => {
  const bea = await phoneOf("Bea");
  const adam = await phoneOf("Adam");
  // The second time because no answer came.
  for (let n = 0; n < 2; n++) await adam.sendFriendRequest(bea.id);
  expect(await adam.listFriends()).toMatchObject([{ name: "Bea", status: "pending", direction: "outgoing" }]);

  expect(await bea.ladeInboxStand()).toMatchObject({ offeneAnfragen: true });
  await bea.respondFriend(adam.id, false);
  expect(await bea.listFriends()).toMatchObject([{ name: "Adam", status: "blocked", direction: "incoming" }]);
  expect(await bea.ladeInboxStand()).toMatchObject({ offeneAnfragen: false });
});

test("the inbox asks again after a write that failed", async () => {
  const me = await phoneOf("Ida");
  await me.ladeInboxStand();
  server.faults.set("notifications", { status: 500, message: "kaputt", on: "write" });
  await expect(me.markAllNotificationsRead({ created_at: new Date().toISOString() })).rejects.toThrow(
    "kaputt",
  );
  // Spied on only now, after the first look and the failed write, so a call counted here comes
  // from the second look.
  const asked = vi.spyOn(me.backend, "from");
  await me.ladeInboxStand();
  expect(asked).toHaveBeenCalled();
  server.faults.clear();
});

test("what arrives while the notifications are being read stays new", async () => {
  const me = await phoneOf("Mia");
  for (const title of ["A", "B"])
    await server.db.query("select private.notify($1, 'x', $2, '')", [me.id, title]);
  const [newest] = await me.getNotifications();
  // C is written after the list was fetched; marking goes by the newest row seen then, so C stays
  // unread.
  await server.db.query("select private.notify($1, 'x', 'C', '')", [me.id]);
  await me.markAllNotificationsRead(newest!);
  const unread = (await me.getNotifications()).filter(({ read_at }) => !read_at);
  expect(unread.map(({ title }) => title)).toEqual(["C"]);
});

test("the first end of the profile setup is the one that counts", async () => {
  const me = await phoneOf("Uwe");
  expect(await me.getSetupCompletedAt()).toBeNull();
  await me.markSetupCompletedCloud();
  const first = await me.getSetupCompletedAt();
  // The update asks for a column that is still null, so this second one matches no row and the
  // first time stands.
  await me.markSetupCompletedCloud();
  expect(first).not.toBeNull();
  expect(await me.getSetupCompletedAt()).toBe(first);
});

test("an unknown claim code is nothing, without an account nothing is written", async () => {
  const me = await phoneOf("Ole");
  expect(await me.previewClaim("NOPE2345")).toBeNull();
  expect(await me.listPendingClaimsForTracker()).toEqual([]);
  // From here on there is no account: reading the profile gives null, while writing fails in
  // `requireUser` before an update is sent.
  await me.backend.auth.signOut();
  expect(await me.getMyProfile()).toBeNull();
  await expect(me.updateMyProfile({ bio: "x" })).rejects.toThrow("auth_required");
});
