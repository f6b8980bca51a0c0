/*
 * Checks that something put aside before there was an account is offered exactly once, even when
 * screens come and go or ask at the same time.
 */
import { beforeEach, expect, test, vi } from "vitest";

// Each test is a new start of the app on a new device.
async function start() {
  // The pending offer lives in a module variable, so the modules must be loaded afresh or one
  // test's offer would reach the next.
  vi.resetModules();
  const { keyValue } = await import("@/platform/key-value");
  const stored = await import("@/session/deferred");
  return { keyValue, ...stored, ...(await import("./deferred-offer")) };
}
let app: Awaited<ReturnType<typeof start>>;
beforeEach(async () => {
  app = await start();
});

const link = { name: "Zoë Maier", memberId: "12" };
const shown = () => true;
const gone = () => false;

test("a claim comes first, the GLTA player the next time", async () => {
  await app.saveDeferredClaimCode("ab12");
  await app.saveDeferredGltaLink(link);
  // The code comes back in capitals. The link isn't touched by this call, so the next one still
  // finds it.
  expect(await app.nextOffer(shown)).toEqual({ claimCode: "AB12" });
  expect(await app.nextOffer(shown)).toEqual({ gltaLink: link });
  expect(await app.nextOffer(shown)).toBeNull();
});

test("an offer that came too late for its screen is made by the next one", async () => {
  await app.saveDeferredGltaLink(link);
  expect(await app.nextOffer(gone)).toBeNull();
  expect(await app.nextOffer(shown)).toEqual({ gltaLink: link });
});

test("two screens at once make one offer", async () => {
  await app.saveDeferredClaimCode("ab12");
  // All three wait for the same read. The first no longer wants the offer, the second takes it and
  // clears it, and the third then sees that it is gone.
  const offers = await Promise.all([app.nextOffer(gone), app.nextOffer(shown), app.nextOffer(shown)]);
  expect(offers).toEqual([null, { claimCode: "AB12" }, null]);
});

test("what is put aside after an empty look is offered the next time", async () => {
  // An empty result is not kept, even for a screen that is gone, so the next call reads the device
  // again.
  expect(await app.nextOffer(gone)).toBeNull();
  await app.saveDeferredClaimCode("ab12");
  expect(await app.nextOffer(shown)).toEqual({ claimCode: "AB12" });
});
