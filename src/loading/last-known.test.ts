/*
 * Checks what the device keeps of earlier answers: for whom, until when, how much, and which of
 * two answers wins. The tests run against `keyValue` itself and change accounts by writing another
 * session. `loadAndKeep` returns before its answer is stored, so tests that go through it poll
 * with `vi.waitFor` before they rely on what is kept.
 */
import { afterEach, expect, test, vi } from "vitest";
import { keyValue } from "@/platform/key-value";
import { keep, knownFirst, lastKnown, loadAndKeep, orLastKnown } from "./last-known";

afterEach(async () => {
  // Mocks go before the storage is emptied: a spy left over from a failed test could refuse to
  // remove anything.
  vi.useRealTimers();
  vi.restoreAllMocks();
  await Promise.all((await keyValue.keys()).map(keyValue.remove));
});

const signIn = (id: string) =>
  keyValue.set("lb.session", JSON.stringify({ access_token: "token", user: { id } }));
const offline = () => Promise.reject(new Error("offline"));

test("what an account has read is known to it alone, with the time, until the day is over", async () => {
  // Only `Date` is faked; real timers go on running, so that nothing that waits on one gets stuck.
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2025-05-02T09:00") });
  await signIn("anna");
  await keep("anna", ["meeting"], "old", "2025-05-03");
  // The clock stands still, so both have the same `readAt`. Only a strictly later one would keep
  // its place, and the second replaces the first.
  await keep("anna", ["meeting"], "court 1", "2025-05-03");
  await keep("anna", ["draw"], "court 2");
  const readAt = new Date("2025-05-02T09:00").toISOString();
  expect(await lastKnown(["meeting"])).toMatchObject({ found: "court 1", readAt });
  await signIn("berta");
  expect(await lastKnown(["meeting"])).toBeNull();

  await signIn("anna");
  vi.setSystemTime(new Date("2025-05-03T23:00"));
  // Kept without a last day, it counted for 2 May only. The meeting counts through the whole of 3
  // May, as the last day is included.
  expect(await lastKnown(["draw"])).toBeNull();
  expect(await lastKnown(["meeting"])).toMatchObject({ found: "court 1" });
  vi.setSystemTime(new Date("2025-05-04T00:01"));
  expect(await lastKnown(["meeting"])).toBeNull();
});

// Two answers of 400,000 characters fit into the 1,000,000 that are allowed, three do not. The
// third therefore pushes out the first, and the fourth the second.
test("what was read longest ago makes room before there is more than a phone can read again", async () => {
  await signIn("anna");
  const draws = ["first", "second", "third", "fourth"];
  for (const draw of draws) await keep("anna", [draw], "x".repeat(400_000));
  const known = await Promise.all(draws.map((draw) => lastKnown([draw])));
  expect(known.map((draw) => draw !== null)).toEqual([false, false, true, true]);

  const write = vi.spyOn(keyValue, "set");
  // Only the list and the new answer may be written. The long ones stay in their own places and
  // are not written again.
  await keep("anna", ["fifth"], "of few words");
  expect(write.mock.calls.join().length).toBeLessThan(1000);
});

test("a phone that is switched off in between keeps nothing for good, nor what earlier versions kept", async () => {
  const old = { name: '["anna","old"]', found: "x".repeat(900_000), until: "2999-12-31" };
  await keyValue.set("lb.lastKnown", JSON.stringify([old]));
  // It counts until something new is kept.
  await signIn("anna");
  expect(await lastKnown(["old"])).toMatchObject(old);
  const { set, remove } = keyValue;
  // How many writes and removals succeed before the phone is off. The first `keep` needs three:
  // the old key removed, the list written, the answer written. With two, the list names an answer
  // whose text never came; that name still counts towards the limit, so nothing piles up
  // unnoticed.
  for (const written of [3, 0, 1, 2, 3, 0, 1, 2, 3]) {
    let left = written;
    const unlessOff = async (write: () => Promise<void>) => {
      if (left-- <= 0) throw new Error("switched off");
      await write();
    };
    vi.spyOn(keyValue, "set").mockImplementation((key, value) => unlessOff(() => set(key, value)));
    vi.spyOn(keyValue, "remove").mockImplementation((key) => unlessOff(() => remove(key)));
    // `keep` swallows the failure, so the loop goes on to the next round. The random key makes
    // each answer a new one.
    await keep("anna", [Math.random()], "x".repeat(400_000));
  }
  vi.restoreAllMocks();
  await keep("anna", ["draw"], "court 1");
  const stored = await Promise.all((await keyValue.keys()).map((key) => keyValue.get(key)));
  expect(stored.join("").length).toBeLessThan(1_000_000);
  // Nor does it leave them anything that they would take for an answer, should they come back.
  expect(await keyValue.get("lb.lastKnown")).toBeNull();
});

test("of two answers the one that was asked for later stays, unless the clock was ahead", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2025-05-02T09:00") });
  await signIn("anna");
  const ask = (answer: Promise<string>) => loadAndKeep(["court"], () => answer);
  const known = async () => (await lastKnown(["court"]))?.found;
  let arrive: (answer: string) => void = () => undefined;
  // Asked for at 09:00 but answered only after "court 2", which was asked for at 09:01. The time
  // of asking decides, not that of the answer.
  const late = ask(new Promise((resolve) => (arrive = resolve)));
  vi.setSystemTime(new Date("2025-05-02T09:01"));
  await ask(Promise.resolve("court 2"));
  await vi.waitFor(async () => expect(await known()).toBe("court 2"));
  arrive("court 1");
  await late;
  // `late` is done before its answer has been through `keep`. Waiting for another `keep` lets that
  // happen first; otherwise the check could pass too early.
  await keep("anna", ["other"], "comes after it");
  expect(await known()).toBe("court 2");

  // The kept answer is now dated 09:01, an hour ahead of the clock. Such a date does not count as
  // later, or "court 3" would be refused until the clock caught up.
  vi.setSystemTime(new Date("2025-05-02T08:00"));
  await ask(Promise.resolve("court 3"));
  await vi.waitFor(async () => expect(await known()).toBe("court 3"));
});

test("an answer of today stands in while the backend cannot be asked, for the account that got it", async () => {
  await signIn("anna");
  const ask = (load: () => Promise<string>) => orLastKnown(["next"], load);
  await expect(ask(offline)).rejects.toThrow("offline");
  expect(await ask(async () => "Eva")).toBe("Eva");
  // Repeated until "Eva" has been stored in the background; before that, being offline still
  // rejects.
  await vi.waitFor(async () => expect(await ask(offline)).toBe("Eva"));
  expect(await ask(async () => "Ida")).toBe("Ida");
  await signIn("berta");
  await expect(ask(offline)).rejects.toThrow("offline");
});

test("a screen begins with what the account knew, and goes on to the answer or hears that there is none", async () => {
  await signIn("anna");
  await keep("anna", ["time"], "17:30");
  const show = async (load: () => Promise<string>) => {
    const shown: string[] = [];
    const begin = (time: string) => void shown.push(time);
    // `knownFirst` runs this function twice, once with a `read` that asks the backend and once
    // with one that takes what is kept. "at " shows that the screen gets the finished result both
    // times, not the bare answer.
    const answer = knownFirst(async (read) => `at ${await read(["time"], load)}`)(begin);
    shown.push(await answer.catch(String));
    return shown;
  };
  expect(await show(offline)).toEqual(["at 17:30", "Error: offline"]);
  expect(await show(async () => "15:30")).toEqual(["at 17:30", "at 15:30"]);
  await vi.waitFor(async () => expect(await show(offline)).toContain("at 15:30"));
  await signIn("berta");
  // Nothing is kept for this account, so the run on kept answers fails quietly and `begin` is not
  // called.
  expect(await show(async () => "9:00")).toEqual(["at 9:00"]);
});
