/*
 * Runs the favourites store against a test backend and checks what the device shows and what the
 * backend stores. Faults on player_favorites play the part of a lost connection, either for all
 * requests or only for writes. Adding and removing start a sync in the background, so tests await
 * syncFavorites before they look at the backend. List, removals and owner live in the device's
 * meta store and carry over from test to test, which is why each test begins with a full reset.
 */
import { afterAll, beforeEach, describe, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { signIn } from "../../../server/testing";
import { otherFavorites } from "./favorite";

const { server, account, insert } = await startSignedIn();
/**
 * Imported only after startSignedIn has finished. Both modules are merged into one object, so
 * tests can change the stored meta values beside the store's own functions.
 */
const app = { ...(await import("./favorites")), ...(await import("@/store/meta")) };
afterAll(() => server.close());

// The order matters. The first sync waits for a round that the previous test left running, which
// could otherwise write old entries back after the reset. Setting the owner to this account keeps
// the device from counting as new. listFavorites then publishes the empty list, and the last sync
// waits for the one it started.
beforeEach(async () => {
  server.faults.clear();
  await app.syncFavorites();
  await server.db.exec("truncate player_favorites");
  for (const key of ["player_favorites", "player_favorites_removes"]) await app.setMeta(key, "[]");
  await app.setMeta("player_favorites_owner", account);
  await app.listFavorites();
  await app.syncFavorites();
});

const shown = () => app.cachedFavorites()?.map(({ ref_key }) => ref_key);
const stored = async () =>
  (
    await server.db.query<{ ref_key: string }>("select ref_key from player_favorites order by created_at")
  ).rows.map((row) => row.ref_key);
/**
 * Puts a row straight into the table, as another device would. Its fixed date lies before anything
 * added during a test, so it sorts first.
 */
const onBackend = (ref_key: string, fields = {}) =>
  insert("player_favorites", {
    profile_id: account,
    ref_type: "local",
    ref_key,
    created_at: "2025-05-03T08:00:00Z",
    ...fields,
  });

describe("on the device", () => {
  // Runs after the outer reset, whose syncs therefore still succeed. From here each merge stops
  // before it takes anything over, so only the device's own list is tested.
  beforeEach(() => server.faults.set("player_favorites", { status: 500 }));

  // The first entry is trimmed, the second matches it once folded, and the blank one is dropped
  // before anything is written.
  test("a person is remembered once, in the first spelling", async () => {
    await app.addFavorite("local", " Zoë Huber ");
    await app.addFavorite("local", "zoe  huber");
    await app.addFavorite("local", "  ");
    expect(shown()).toEqual(["Zoë Huber"]);
    await app.removeFavorite("local", "ZOE HUBER");
    expect(shown()).toEqual([]);
  });

  // The store keeps all five, since only local names are compared by spelling. Beside the ÖTV
  // players the name hides the recorded name and both accounts. For "glta" there is no federation
  // player, so the accounts remain and hide only the recorded name; accounts do not hide each
  // other.
  test("each star stands for itself, though the name is the same, and nobody is listed twice", async () => {
    await app.addFavorite("local", "ben huber");
    await app.addFavorite("user", "ben", "Ben Huber");
    await app.addFavorite("user", "namesake", "Ben Huber");
    await app.addFavorite("oetv", "NU1", "Ben Huber");
    await app.addFavorite("oetv", "NU2", "Ben Huber");
    const listed = (source: string) => {
      const all = app.cachedFavorites() ?? [];
      const ofFederation = all.filter(({ ref_type }) => ref_type === source);
      return [...ofFederation, ...otherFavorites(all, ofFederation)].map(({ ref_key }) => ref_key);
    };
    expect(listed("oetv")).toEqual(["NU1", "NU2"]);
    expect(listed("glta")).toEqual(["ben", "namesake"]);
    await app.removeFavorite("oetv", "NU2");
    await app.removeFavorite("user", "ben");
    expect(shown()).toEqual(["ben huber", "namesake", "NU1"]);
  });

  // Only an entry without a name is filled, so the second call finds nothing to change.
  test("a name is filled in, never replaced", async () => {
    await app.addFavorite("oetv", "NU1");
    await app.benenneFavorit("oetv", "NU1", "Eva");
    await app.benenneFavorit("oetv", "NU1", "Ida");
    expect(app.cachedFavorites()).toMatchObject([{ display_name: "Eva" }]);
  });

  // The second rename lands on somebody already remembered, though spelled differently. Ida's
  // entry goes, and the existing one keeps its spelling.
  test("a player keeps the star under a new name", async () => {
    await app.addFavorite("local", "Eva");
    await app.renameLocalFavorite("eva", "Eva Huber");
    expect(shown()).toEqual(["Eva Huber"]);
    await app.addFavorite("local", "Ida");
    await app.renameLocalFavorite("Ida", "EVA huber");
    expect(shown()).toEqual(["Eva Huber"]);
  });
});

describe("with the backend", () => {
  test("both sides come to the same list", async () => {
    await onBackend("Ida");
    await app.addFavorite("local", "Eva");
    await app.syncFavorites();
    expect(shown()).toEqual(["Ida", "Eva"]);
    expect(await stored()).toEqual(["Ida", "Eva"]);
  });

  // The entry is already synced, so the merge replaces the device's copy with the stored row, name
  // included.
  test("an account is listed under the name that it has now", async () => {
    const { id } = await signIn(server, "ben@example.org", "Ben Berger");
    await app.addFavorite("user", id, "Ben Berger");
    await app.syncFavorites();
    await server.db.query("update profiles set display_name = 'Ben Bauer' where id = $1", [id]);
    await app.syncFavorites();
    expect(app.cachedFavorites()).toMatchObject([{ ref_key: id, display_name: "Ben Bauer" }]);
  });

  // Both are missing from the table, and the synced flag tells them apart. Eva was confirmed
  // before, so her absence means removal; Ida was never sent and is kept for the next round.
  test("what another device removed goes, what could not be sent stays", async () => {
    await app.addFavorite("local", "Eva");
    await app.syncFavorites();
    await server.db.exec("truncate player_favorites");
    server.faults.set("player_favorites", { status: 500, on: "write" });
    await app.addFavorite("local", "Ida");
    await app.syncFavorites();
    expect(shown()).toEqual(["Ida"]);
    server.faults.clear();
    await app.syncFavorites();
    expect(await stored()).toEqual(["Ida"]);
  });

  // The failed delete leaves the key among the removals. Reading still works and returns Eva, and
  // the merge filters her out by that key until the delete succeeds.
  test("a player removed without a connection does not come back", async () => {
    await onBackend("Eva");
    await app.syncFavorites();
    server.faults.set("player_favorites", { status: 500, on: "write" });
    await app.removeFavorite("local", "Eva");
    await app.syncFavorites();
    expect(shown()).toEqual([]);
    server.faults.clear();
    await app.syncFavorites();
    expect(await stored()).toEqual([]);
  });

  // The first removal starts a round, and the second can arrive while it runs. Its key has to
  // survive when the finished deletes are struck off, and the awaited sync asks for one more
  // round.
  test("a player removed during a merge does not come back", async () => {
    await onBackend("Eva");
    await onBackend("Ida");
    await app.syncFavorites();
    await app.removeFavorite("local", "Eva");
    await app.removeFavorite("local", "Ida");
    await app.syncFavorites();
    expect(shown()).toEqual([]);
    expect(await stored()).toEqual([]);
  });

  // The table is emptied so that Eva could come only from the device. The change of owner clears
  // the old list before Ida is added, so she is not lost with it.
  test("nobody inherits the favourites of another account, nor loses new ones to it", async () => {
    await app.addFavorite("local", "Eva");
    await app.syncFavorites();
    await server.db.exec("truncate player_favorites");
    await app.setMeta("player_favorites_owner", "somebody");
    server.faults.set("player_favorites", { status: 500 });
    await app.addFavorite("local", "Ida");
    expect(shown()).toEqual(["Ida"]);
    server.faults.clear();
    await app.syncFavorites();
    expect(shown()).toEqual(["Ida"]);
  });
});

// With no owner and an empty list, listFavorites has to sync first and throws if that fails. The
// first list that listeners hear must already hold Eva; an earlier empty one would make heard[0]
// zero.
test("a device that is new to the account waits for its list before it says that there is nobody", async () => {
  await onBackend("Eva");
  await app.setMeta("player_favorites_owner", "");
  const heard: number[] = [];
  const leave = app.subscribeFavorites((list) => heard.push(list.length));
  server.faults.set("player_favorites", { status: 500 });
  await expect(app.listFavorites()).rejects.toThrow();
  server.faults.clear();
  await app.listFavorites();
  leave();
  expect(heard[0]).toBe(1);
});

// No merge succeeds here, so the owner cannot come from taking over the backend's list. It is set
// by the next change that finds a list without an owner.
test("what an account stars without a connection stays with that account", async () => {
  await app.setMeta("player_favorites_owner", "");
  server.faults.set("player_favorites", { status: 500 });
  await app.addFavorite("local", "Eva");
  await app.syncFavorites();
  expect(await app.getMeta("player_favorites_owner")).toBe(account);
});

test("listeners hear of every change until they leave", async () => {
  const listener = vi.fn();
  const leave = app.subscribeFavorites(listener);
  await app.addFavorite("local", "Eva");
  expect(listener).toHaveBeenLastCalledWith([expect.objectContaining({ ref_key: "Eva" })]);
  leave();
  // Lets the sync started by addFavorite finish before the calls are counted.
  await app.syncFavorites();
  const calls = listener.mock.calls.length;
  await app.removeFavorite("local", "Eva");
  expect(listener.mock.calls.length).toBe(calls);
});
