import { afterEach, expect, test, vi } from "vitest";
import { keyValue } from "@/platform/key-value";
import { keep, knownFirst, lastKnown, orLastKnown } from "./last-known";

afterEach(() => vi.useRealTimers());

const signIn = (id: string) =>
  keyValue.set("lb.session", JSON.stringify({ access_token: "token", user: { id } }));
const offline = () => Promise.reject(new Error("offline"));

test("what an account has read is known to it alone, with the time, until the day is over", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2025-05-02T09:00") });
  await signIn("anna");
  await keep("anna", ["meeting"], "old", "2025-05-03");
  await keep("anna", ["meeting"], "court 1", "2025-05-03");
  await keep("anna", ["draw"], "court 2");
  const readAt = new Date("2025-05-02T09:00").toISOString();
  expect(await lastKnown(["meeting"])).toMatchObject({ found: "court 1", readAt });
  await signIn("berta");
  expect(await lastKnown(["meeting"])).toBeNull();

  await signIn("anna");
  vi.setSystemTime(new Date("2025-05-03T23:00"));
  expect(await lastKnown(["draw"])).toBeNull();
  expect(await lastKnown(["meeting"])).toMatchObject({ found: "court 1" });
  vi.setSystemTime(new Date("2025-05-04T00:01"));
  expect(await lastKnown(["meeting"])).toBeNull();
});

test("what was read longest ago makes room before there is more than a phone can read again", async () => {
  await signIn("anna");
  const draws = ["first", "second", "third", "fourth"];
  for (const draw of draws) await keep("anna", [draw], "x".repeat(400_000));
  const known = await Promise.all(draws.map((draw) => lastKnown([draw])));
  expect(known.map((draw) => draw !== null)).toEqual([false, false, true, true]);
});

test("an answer of today stands in while the backend cannot be asked, for the account that got it", async () => {
  await signIn("anna");
  const ask = (load: () => Promise<string>) => orLastKnown(["next"], load);
  await expect(ask(offline)).rejects.toThrow("offline");
  expect(await ask(async () => "Eva")).toBe("Eva");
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
    const answer = knownFirst(async (read) => `at ${await read(["time"], load)}`)(begin);
    shown.push(await answer.catch(String));
    return shown;
  };
  expect(await show(offline)).toEqual(["at 17:30", "Error: offline"]);
  expect(await show(async () => "15:30")).toEqual(["at 17:30", "at 15:30"]);
  await vi.waitFor(async () => expect(await show(offline)).toContain("at 15:30"));
  await signIn("berta");
  expect(await show(async () => "9:00")).toEqual(["at 9:00"]);
});
