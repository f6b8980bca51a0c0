/*
 * Runs the block list against a test backend with one signed-in account and two more, Ben and Ada.
 * Each test starts without faults, rows or a cached list, so what it sees comes from its own
 * steps. Faults set on the server make a read fail, and a mocked clock lets time pass.
 */
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { signIn } from "../../server/testing";

const { server, account, insert } = await startSignedIn();
/**
 * Imported dynamically so that the module is evaluated after startSignedIn has resolved; a static
 * import would run before it.
 */
const { blockUser, getBlockedIds, getBlockedProfiles, unblockUser, vergissBlockierte } = await import(
  "./blocks"
);
const { id: ben } = await signIn(server, "ben@example.org", "Ben");
const { id: ada } = await signIn(server, "ada@example.org", "Ada");

beforeEach(async () => {
  server.faults.clear();
  await server.db.exec("delete from user_blocks");
  // The cache lives in the module and outlives a test, so deleting the rows alone would leave old
  // ids in it.
  vergissBlockierte();
});
afterAll(() => server.close());

const names = async () => (await getBlockedProfiles()).map(({ display_name }) => display_name);

test("blocked people are listed by name until their block is lifted", async () => {
  await blockUser(ben);
  await blockUser(ada);
  // Blocking Ben twice must not fail or list him twice, and blocking oneself does nothing.
  await blockUser(ben);
  await blockUser(account);
  expect(await names()).toEqual(["Ada", "Ben"]);
  await unblockUser(ada);
  expect(await names()).toEqual(["Ben"]);
});

test("a list that cannot be read is not an empty one, and is asked for again", async () => {
  await blockUser(ben);
  server.faults.set("my_blocked_ids", { status: 500 });
  expect(await getBlockedIds()).toEqual(new Set());
  await expect(getBlockedProfiles()).rejects.toThrow();
  server.faults.clear();
  expect(await getBlockedIds()).toEqual(new Set([ben]));
});

test("a block on another device counts here within a minute, and as long as nothing newer can be read", async () => {
  expect(await getBlockedIds()).toEqual(new Set());
  await insert("user_blocks", { blocker_id: account, blocked_id: ben });
  const now = vi.spyOn(Date, "now");
  now.mockReturnValue(Date.now() + 60_000);
  expect(await getBlockedIds()).toEqual(new Set([ben]));
  server.faults.set("my_blocked_ids", { status: 500 });
  // Date.now() is already mocked here, so this adds a second minute to the first.
  now.mockReturnValue(Date.now() + 60_000);
  expect(await getBlockedIds()).toEqual(new Set([ben]));
  now.mockRestore();
});
