/*
 * Checks that preferences survive overlapping writes, unreadable text and unknown fields, and that
 * switches are off unless they exist and are on.
 */
import { beforeEach, expect, test } from "vitest";
import { keyValue } from "@/platform/key-value";
import { featureAktiv, loadStoredPrefs, PREFS_KEY, savePref } from "./prefs";

beforeEach(() => keyValue.remove(PREFS_KEY));

test("fields set in one go are all kept, unknown ones too", async () => {
  await keyValue.set(PREFS_KEY, '{"haptics":false,"fromAnotherVersion":1}');
  // Not awaited, so the next write overlaps it; if both read the old text, one of the two fields
  // would be lost.
  void savePref("ratingSystems", ["lk", "itn"]);
  await savePref("trackLocation", true);
  expect(await loadStoredPrefs()).toEqual({
    haptics: false,
    fromAnotherVersion: 1,
    ratingSystems: ["lk", "itn"],
    trackLocation: true,
  });
});

test.each(["no json", "null", "[1]", "7"])("%s in the storage counts as nothing set", async (stored) => {
  await keyValue.set(PREFS_KEY, stored);
  expect(await loadStoredPrefs()).toEqual({});
  await savePref("wakeLock", false);
  expect(await keyValue.get(PREFS_KEY)).toBe('{"wakeLock":false}');
});

test("a switch that does not exist is off", () => {
  // toString is inherited by plain objects, so a lookup without the own-property check would find
  // a function.
  expect(["abzeichen", "gast", "unknown", "toString"].map(featureAktiv)).toEqual([
    false,
    false,
    false,
    false,
  ]);
});
