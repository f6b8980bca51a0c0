/*
 * Tests how an account's worlds are read from storage, asked of two link readers and shown, and
 * how a world and a text key follow from them. The fake readers, the check whether anyone still
 * waits and the show callback let each test decide who answers and when. Fake timers replace the
 * wait of six seconds. Storage is the app's own module, and the key used here is removed after
 * each test.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { keyValue } from "@/platform/key-value";
import type { WorldAvailability } from "../types";
import {
  loadAvailability,
  parseWorldAvailability,
  resolveAppWorld,
  verbandsSchluessel,
} from "./availability";

const KEY = "lb.worldAvailability.anna";
const BOTH = { itn: true, glta: true };
/**
 * Never settles. A rejection would not do, as it counts as settled and ends the wait early.
 */
const silent = () => new Promise<never>(() => undefined);

beforeEach(() => vi.useFakeTimers());
afterEach(async () => {
  vi.useRealTimers();
  await keyValue.remove(KEY);
});

test.each([
  ['{"itn":true,"glta":false}', { itn: true, glta: false }],
  ['{"itn":true}', null],
  ['{"itn":"yes","glta":false}', null],
  ["null", null],
  ["{", null],
  [null, null],
])("stored %s reads as %o", (text, available) => expect(parseWorldAvailability(text)).toEqual(available));

test("a federation that does not answer keeps its side, and the device keeps what it knew", async () => {
  await keyValue.set(KEY, JSON.stringify(BOTH));
  const shown: WorldAvailability[] = [];
  const readers = { oetv: async () => null, glta: silent };
  const load = loadAvailability(
    "anna",
    readers,
    () => true,
    (available) => shown.push(available),
  );
  // One millisecond before the limit only the remembered worlds have been shown; the next one ends
  // the wait.
  await vi.advanceTimersByTimeAsync(5_999);
  expect(shown).toEqual([BOTH]);
  await vi.advanceTimersByTimeAsync(1);
  await load;
  // The null from oetv turns itn off, while the silent glta keeps its remembered true. Storage is
  // written only once both have answered, so the old text stays.
  expect(shown).toEqual([BOTH, { itn: false, glta: true }]);
  expect(await keyValue.get(KEY)).toBe(JSON.stringify(BOTH));
});

test("nobody is called unlinked before everybody has answered, and a late answer counts", async () => {
  const show = vi.fn();
  // The promise runs its executor at once, so this placeholder is replaced before anyone calls it.
  let answer: (row: object) => void = () => undefined;
  const slow = new Promise<object>((resolve) => {
    answer = resolve;
  });
  const load = loadAvailability("anna", { oetv: () => slow, glta: async () => null }, () => true, show);
  await vi.advanceTimersByTimeAsync(6_000);
  await load;
  // Nothing was remembered and one side is silent, so the second argument reports the result as
  // undecided.
  expect(show).toHaveBeenCalledExactlyOnceWith({ itn: false, glta: false }, true);
  answer({});
  // Moves no time but lets the waiting promise callbacks run: the load still hangs on the late
  // answer and shows again after it.
  await vi.advanceTimersByTimeAsync(0);
  expect(show).toHaveBeenLastCalledWith({ itn: true, glta: false }, false);
  expect(await keyValue.get(KEY)).toBe('{"itn":true,"glta":false}');
});

test("both answers are kept, and a GLTA profile without a player is no link", async () => {
  const show = vi.fn();
  // For oetv any row is a link, even an empty object; glta also needs a player reference that is
  // not empty.
  const readers = { oetv: async () => ({}), glta: async () => ({ glta_player_ref: "" }) };
  await loadAvailability("anna", readers, () => true, show);
  expect(show).toHaveBeenCalledExactlyOnceWith({ itn: true, glta: false }, false);
  expect(await keyValue.get(KEY)).toBe('{"itn":true,"glta":false}');
});

test("answers that nobody waits for any more are neither shown nor kept", async () => {
  let wanted = true;
  const show = vi.fn();
  const oetv = async () => {
    // The first check has passed by now, so it is the one after the answers that must stop both
    // showing and storing.
    wanted = false;
    return {};
  };
  await loadAvailability("anna", { oetv, glta: async () => null }, () => wanted, show);
  expect(show).not.toHaveBeenCalled();
  expect(await keyValue.get(KEY)).toBeNull();
});

test("guests are linked nowhere, and nobody is asked", async () => {
  const show = vi.fn();
  const asked = vi.fn(silent);
  await loadAvailability("guest", { oetv: asked, glta: asked }, () => true, show);
  expect(show).toHaveBeenCalledWith({ itn: false, glta: false }, false);
  expect(asked).not.toHaveBeenCalled();
});

test("the world follows the choice only where both are open", () => {
  expect(resolveAppWorld("glta", BOTH)).toBe("glta");
  expect(resolveAppWorld("glta", { itn: true, glta: false })).toBe("itn");
  expect(resolveAppWorld("itn", { itn: false, glta: true })).toBe("glta");
  // With neither world open the choice is ignored and itn is the fallback; the text key below
  // follows the same rule.
  expect(resolveAppWorld("glta", { itn: false, glta: false })).toBe("itn");
  expect(verbandsSchluessel("a.b", { itn: false, glta: false })).toBe("a.bItn");
});
