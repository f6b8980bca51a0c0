/*
 * Checks that values stay readable when the browser's storage refuses, either on access or on
 * writing. Each test puts its own window in place, which is taken away afterwards.
 */
import { afterEach, expect, test, vi } from "vitest";
import { keyValue } from "./key-value.web";

afterEach(() => vi.unstubAllGlobals());

const refuse = () => {
  throw new DOMException("refused");
};

test("a browser that keeps nothing is remembered for", async () => {
  vi.stubGlobal("window", {
    // The getter itself throws, so even reaching for the storage fails.
    get localStorage() {
      return refuse();
    },
  });
  await keyValue.set("blocked", "1");
  expect([await keyValue.get("blocked"), await keyValue.keys()]).toEqual(["1", ["blocked"]]);
  await keyValue.remove("blocked");
  expect(await keyValue.get("blocked")).toBeNull();
});

test("what a full storage refused counts, not what it still holds", async () => {
  // Reading still works here and gives "old", so "new" can only come from memory.
  vi.stubGlobal("window", { localStorage: { getItem: () => "old", setItem: refuse } });
  await keyValue.set("session", "new");
  expect(await keyValue.get("session")).toBe("new");
});
