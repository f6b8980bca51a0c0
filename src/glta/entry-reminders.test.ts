import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { keyValue } from "@/platform/key-value";
import { pushTwin } from "@/platform/notifications.node";
import { erinnere, sichereAktuell, vergiss } from "./entry-reminders";
import { meldebeginn, restText } from "./entry-window";

const KEY = "glta_melde_erinnerungen";
const HOUR = 3_600_000;
const MINUTE = 60_000;
const opensIn = (ms: number) => ({ entry_opens: new Date(Date.now() + ms).toISOString() });
const stored = async () => JSON.parse((await keyValue.get(KEY)) ?? "{}");

beforeEach(async () => {
  // The code under test and `opensIn` both ask `Date.now()`; with a clock that runs, the distances
  // would shift between the calls.
  vi.useFakeTimers({ now: Date.parse("2026-05-04T10:00:00Z") });
  Object.assign(pushTwin, { permission: true, posted: [], cancelled: [] });
  await keyValue.remove(KEY);
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

// Reminders are due 60 and 5 minutes ahead. Two hours leave room for both, 30 minutes for the
// later one, and 3 minutes for none, so `erinnere` answers false.
test.each([
  [2 * HOUR, ["Die Meldung öffnet in 1\u00a0Std.", "Die Meldung öffnet in 5\u00a0Min."]],
  [30 * MINUTE, ["Die Meldung öffnet in 5\u00a0Min."]],
  [3 * MINUTE, []],
])("an entry that opens in %i ms is announced in time", async (ms, bodies) => {
  expect(await erinnere("t", "Wien", opensIn(ms))).toBe(bodies.length > 0);
  expect(pushTwin.posted.map(({ message }) => message.body)).toEqual(bodies);
});

test("reminders follow an opening that moves, and end when it comes too close", async () => {
  // The entry for "t" has the older form, a bare list of ids. It is read without an opening time,
  // so it differs from the current opening and is scheduled anew.
  await keyValue.set(KEY, JSON.stringify({ other: { ids: ["x"], um: 1 }, t: ["old"] }));
  const opening = opensIn(5 * HOUR);
  expect(await sichereAktuell("t", "Wien", opening)).toBe(true);
  expect(pushTwin.cancelled).toEqual(["old"]);
  expect((await stored()).t).toEqual({ ids: ["1", "2"], um: Date.parse(opening.entry_opens) });

  // The opening has not moved, so nothing is posted and the count stays at two.
  expect(await sichereAktuell("t", "Wien", opening)).toBe(true);
  expect(pushTwin.posted).toHaveLength(2);

  // One minute ahead, both reminder times have passed. Scheduling fails, the entry is removed and
  // its ids are cancelled, while the other tournament stays.
  expect(await sichereAktuell("t", "Wien", opensIn(MINUTE))).toBe(false);
  expect(pushTwin.cancelled).toEqual(["old", "1", "2"]);
  expect(await stored()).toEqual({ other: { ids: ["x"], um: 1 } });
});

// The calls run one after the other. The second finds the ids of the first in the store, posts 3
// and 4, and then cancels 1 and 2; run at once, both could miss the other's ids.
test("two quick wishes leave one set of reminders", async () => {
  await Promise.all([erinnere("t", "Wien", opensIn(2 * HOUR)), erinnere("t", "Wien", opensIn(2 * HOUR))]);
  expect((await stored()).t.ids).toEqual(["3", "4"]);
  expect(pushTwin.cancelled).toEqual(["1", "2"]);
});

// A failed read must stop before any write, which would drop the other tournaments. A failed write
// comes after posting, so the ids just posted have to be cancelled again.
test("a store that cannot be read is not written, one that cannot be written leaves no reminder", async () => {
  await keyValue.set(KEY, JSON.stringify({ other: { ids: ["x"], um: 1 } }));
  vi.spyOn(keyValue, "get").mockRejectedValue(new Error("full"));
  expect(await erinnere("t", "Wien", opensIn(2 * HOUR))).toBe(false);
  await expect(vergiss("other")).rejects.toThrow();
  vi.restoreAllMocks();
  expect(await stored()).toHaveProperty("other");

  vi.spyOn(keyValue, "set").mockRejectedValue(new Error("full"));
  expect(await erinnere("t", "Wien", opensIn(2 * HOUR))).toBe(false);
  expect(pushTwin.cancelled).toHaveLength(pushTwin.posted.length);
});

// The clocks go forward in Vienna on this day, and midnight must still be the local one. The
// Swedish format prints date and time in a fixed, sortable order.
test.each(["Europe/Vienna", "America/New_York"])("a day without a time is that day in %s", (zone) => {
  vi.stubEnv("TZ", zone);
  expect(new Date(meldebeginn({ entry_opens: "2026-03-29" })!).toLocaleString("sv-SE")).toBe(
    "2026-03-29 00:00:00",
  );
  vi.unstubAllEnvs();
});

// Halves are rounded up: 90 minutes are 1.5 hours and told as 2, and 36 hours are 1.5 days and
// told as 2.
test.each([
  [90 * MINUTE, 2, "stunde"],
  [59.4 * MINUTE, 59, "minute"],
  [36 * HOUR, 2, "tag"],
])("%i ms are told as %i %s", (ms, wert, einheit) => {
  expect(restText(ms)).toEqual({ wert, einheit });
});
