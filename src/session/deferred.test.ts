/*
 * Checks that things kept before sign-in are handed out once, by saving and consuming them against
 * the key-value store. Each test gets newly loaded modules in app, so state held in a module
 * doesn't carry over.
 */
import { beforeEach, expect, test, vi } from "vitest";

let app: typeof import("./deferred") & { keyValue: typeof import("@/platform/key-value")["keyValue"] };

beforeEach(async () => {
  vi.resetModules();
  // Loaded after the reset, like deferred, so both use the same store module; an import at the top
  // would be another instance.
  const { keyValue } = await import("@/platform/key-value");
  app = { ...(await import("./deferred")), keyValue };
});

test("a claim code waits for the first sign-in and is given out once", async () => {
  await app.saveDeferredClaimCode(" ab12cd ");
  await app.saveDeferredClaimCode("   ");
  expect(await app.consumeDeferredClaimCode()).toBe("AB12CD");
  expect(await app.consumeDeferredClaimCode()).toBeNull();
});

test("the link to a GLTA player is offered once on a device", async () => {
  expect(await app.consumeDeferredGltaLink()).toBeNull();
  const link = { name: "Eva Muster", memberId: "123" };
  await app.saveDeferredGltaLink(link);
  expect(await app.consumeDeferredGltaLink()).toEqual(link);
  await app.saveDeferredGltaLink(link);
  expect(await app.consumeDeferredGltaLink()).toBeNull();
});

test.each(['{"name":"A"}', "{", "null"])("an unreadable GLTA link %s counts as offered", async (stored) => {
  // Written directly, since the save function would produce readable JSON.
  await app.keyValue.set("lb.gltaDeferredLink", stored);
  expect(await app.consumeDeferredGltaLink()).toBeNull();
  expect(await app.keyValue.get("lb.gltaDeferredLink")).toBeNull();
  await app.saveDeferredGltaLink({ name: "Eva", memberId: "1" });
  expect(await app.consumeDeferredGltaLink()).toBeNull();
});
