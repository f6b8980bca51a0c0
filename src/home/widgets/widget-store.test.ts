/*
 * Runs the widget store against a test backend, comparing what it shows with the device's
 * key-value store and the account's row. The tests share one account and one store module, so
 * lists and the save count carry over from test to test and their order matters.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

/**
 * The store is imported dynamically after this await, because static imports would be evaluated
 * before the backend has started.
 */
const { server, account } = await startSignedIn();
const { keyValue } = await import("@/platform/key-value");
const { cachedHomeWidgets, loadHomeWidgets, setHomeWidgets } = await import("./widget-store");
afterAll(() => server.close());
beforeEach(() => server.faults.clear());

const stored = async () => {
  const { rows } = await server.db.query<{ home_widgets: unknown }>(
    "select home_widgets from profiles where id = $1",
    [account],
  );
  return rows[0]?.home_widgets;
};

test("a choice is on the device and in the account, and another device's replaces it", async () => {
  // Holds only before the first save: with no list on the device or in the account, nothing is
  // shown.
  expect(await loadHomeWidgets()).toBe(false);
  expect(await setHomeWidgets(["freunde"])).toBe(true);
  expect(await stored()).toEqual(["freunde"]);
  expect(await keyValue.get("lb.homeWidgets")).toBe('["freunde"]');

  // The row is changed behind the store's back, as another device would do it. The unknown "?" is
  // dropped on reading.
  await server.db.query(`update profiles set home_widgets = '["rueckblick", "?"]' where id = $1`, [account]);
  await loadHomeWidgets();
  expect(cachedHomeWidgets()).toEqual(["rueckblick"]);
});

test("a choice made without a connection reaches the account, and is not undone by the older one there", async () => {
  await setHomeWidgets(["freunde"]);
  server.faults.set("profiles", { cut: "before" });
  expect(await setHomeWidgets(["rueckblick"])).toBe(false);
  server.faults.clear();
  // Meanwhile somebody else signed in here, and the device has their list.
  await keyValue.set("lb.homeWidgets", '["naechste"]');
  // The unsent choice is found before the account is read, so its older "freunde" is never taken
  // over. Loading does not wait for the resend, hence the polling below.
  expect(await loadHomeWidgets()).toBe(true);
  expect(cachedHomeWidgets()).toEqual(["rueckblick"]);
  await expect.poll(() => stored()).toEqual(["rueckblick"]);
  const isUnsent = async () => (await keyValue.keys()).some((key) => key.includes("unsent"));
  await expect.poll(() => isUnsent()).toBe(false);

  // With the unsent entry gone, the account's list counts again.
  await server.db.query(`update profiles set home_widgets = '["freunde"]' where id = $1`, [account]);
  await loadHomeWidgets();
  expect(cachedHomeWidgets()).toEqual(["freunde"]);
});

test("an answer from before a choice does not undo it", async () => {
  server.faults.set("mein_profil_links", { delayMs: 100 });
  // Loading notes the save count before its first await; the save on the next line raises it,
  // which voids whatever is read.
  const reading = loadHomeWidgets();
  await setHomeWidgets(["naechste"]);
  await reading;
  expect(cachedHomeWidgets()).toEqual(["naechste"]);
});

test("of two choices in a row the last one stays", async () => {
  // Writes take turns, and one that is outdated when its turn comes is skipped, so the longer list
  // lands last.
  await Promise.all([setHomeWidgets(["naechste"]), setHomeWidgets(["naechste", "freunde"])]);
  expect(await stored()).toEqual(["naechste", "freunde"]);
});
