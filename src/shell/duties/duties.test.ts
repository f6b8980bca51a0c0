/*
 * Tests the background duties of a signed-in account on a fake clock, with the backend, the stores
 * and the push itself replaced by mocks. Each mock writes to `log` or `pushedAt`, and the tests
 * read order and timing from there. The app phase and the network are switched by hand through
 * their node versions. `beforeEach` resets clock, records and outcomes, while `people` and `oetv`
 * are shared and not reset.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppPhase } from "@/platform/app-state.node";
import { setNetworkOnline } from "@/platform/network.node";
import { pushRest, startPush } from "@/sync/push-runner";
import { keepPresent } from "./heartbeat";
import { copyOfficialItn } from "./official-itn";
import { keepSynced } from "./sync-trigger";

const log: string[] = [];
const pushedAt: number[] = [];
/**
 * Looked up at each push, so a test can change the outcome halfway.
 */
let pushResult: () => Promise<{ pushed: number; failed: number }>;
let isRestored: boolean;
let areLogsHere: boolean;
const fails = async () => ({ pushed: 0, failed: 1 });
const works = async () => ({ pushed: 1, failed: 0 });

// Vitest lifts these mocks above the imports. They touch the variables of this file only inside
// functions, which run once those variables exist.
vi.mock("@/sync/push", () => ({
  pushAll: () => {
    log.push("push");
    pushedAt.push(Date.now());
    return pushResult();
  },
}));
vi.mock("@/sync/restore", () => ({
  reconcileLocalData: async (account: string) => {
    log.push(`restore ${account}`);
    if (!isRestored) throw new Error("offline");
    return true;
  },
  restoreLogs: async () => areLogsHere,
}));
vi.mock("@/backend/client", () => ({
  backend: {
    rpc: async (name: string) => {
      log.push(name);
    },
  },
}));

const people = new Map<string, { itn: number | null; itn_secure?: boolean }>();
const oetv = { standing: null as { itn: number } | null, link: null as object | null, refreshed: false };
vi.mock("@/federation/oetv/mirror", () => ({
  getOetvStanding: async () => oetv.standing,
  getMyOetvLink: async () => oetv.link,
}));
vi.mock("@/federation/oetv/player-service", () => ({
  refreshOetvData: async () => {
    oetv.refreshed = true;
    oetv.standing = { itn: 4.2 };
    return { ok: true, matches: 0 };
  },
}));
vi.mock("@/store/people", () => ({
  getPerson: async (name: string) => people.get(name) ?? null,
  // Merges like a patch, so fields that are not passed keep their value; the ITN test relies on
  // that.
  upsertPerson: async (name: string, patch: { itn: number }) => {
    people.set(name, { ...people.get(name), ...patch });
  },
}));

const minutes = (count: number) => vi.advanceTimersByTimeAsync(count * 60_000);
const toForeground = async () => {
  setAppPhase("background");
  setAppPhase("active");
  // Moves no time, but lets waiting promise chains run.
  await vi.advanceTimersByTimeAsync(0);
};

let stop: () => void = () => undefined;

beforeEach(() => {
  // `keepPresent` counts from 0, so the clock has to start at 240,000 or later for the first
  // heartbeat to go out.
  vi.useFakeTimers({ now: 1_800_000_000_000 });
  log.length = 0;
  pushedAt.length = 0;
  pushResult = works;
  isRestored = false;
  areLogsHere = true;
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

/** Starts the duty and waits for its first push. */
async function start(): Promise<void> {
  stop = keepSynced("anna");
  await vi.waitFor(() => expect(log).toContain("push"));
  await vi.advanceTimersByTimeAsync(0);
}

test("fetches before it pushes, even when fetching fails", async () => {
  await start();
  expect(log).toEqual(["restore anna", "push"]);
});

test("a push that keeps failing is tried four times, then again when the app or the connection returns", async () => {
  pushResult = fails;
  // The failed fetch and the failed push both ask for a retry, but share one timer, so each delay
  // is used once.
  await start();
  await minutes(10);
  // `slice(1)` shifts the list by one, so `pushedAt[index]` is the push before `time`.
  const waits = pushedAt.slice(1).map((time, index) => time - (pushedAt[index] ?? 0));
  expect(waits).toEqual([5_000, 15_000, 45_000]);

  await toForeground();
  setNetworkOnline(false);
  setNetworkOnline(true);
  await vi.advanceTimersByTimeAsync(5_000);
  // Four from the first round, one for the foreground, one for the connection, and one retry 5
  // seconds later, because both returns reset the retry count.
  expect(pushedAt).toHaveLength(7);
});

test("what could not be fetched is fetched when the connection returns, and then no more", async () => {
  await start();
  await minutes(10);
  const restores = () => log.filter((entry) => entry === "restore anna").length;
  // Pushing works here; the missing data alone keeps the retries going: at once and after 5, 20
  // and 65 seconds.
  expect(restores()).toBe(4);
  isRestored = true;
  for (const _return of [1, 2]) {
    setNetworkOnline(false);
    setNetworkOnline(true);
    await minutes(10);
    // The first return fetches successfully; the second finds everything complete and only pushes.
    expect(restores()).toBe(5);
  }
  // Four in the first round and one for each return.
  expect(pushedAt).toHaveLength(6);
});

test("one push runs at a time; a sign-out waits for it and then pushes the rest", async () => {
  let end: () => void = () => undefined;
  pushResult = () => new Promise((resolve) => (end = () => resolve({ pushed: 1, failed: 0 })));
  stop = keepSynced("anna");
  await vi.waitFor(() => expect(log).toContain("push"));
  await toForeground();
  expect(startPush()).toBeNull();
  const rest = pushRest();
  await vi.advanceTimersByTimeAsync(1000);
  expect(pushedAt).toHaveLength(1);
  // Has to change before `end()`, or the remaining push would hang like the first and `rest` would
  // never settle.
  pushResult = works;
  end();
  await rest;
  expect(pushedAt).toHaveLength(2);
});

test("nothing runs on after the account is gone", async () => {
  pushResult = fails;
  await start();
  // A retry is waiting at this point, and stopping has to cancel it as well as the listeners.
  stop();
  await toForeground();
  await minutes(10);
  expect(log).toEqual(["restore anna", "push"]);
});

test("the heartbeat comes at most every four minutes", async () => {
  stop = keepPresent();
  await minutes(3);
  await toForeground();
  expect(log).toEqual(["heartbeat"]);
  // Now exactly 240,000 ms have passed, which is enough: only a shorter gap is skipped.
  await minutes(1);
  await toForeground();
  expect(log).toEqual(["heartbeat", "heartbeat"]);
});

test("the official ITN reaches the own person and leaves its mark as it was", async () => {
  await copyOfficialItn("Anna", () => true);
  expect(people.size).toBe(0);
  // With a link but no standing, the refresh runs and its mock supplies the 4.2, which stays for
  // the calls below.
  oetv.link = {};
  await copyOfficialItn("Anna", () => true);
  expect([oetv.refreshed, people.get("Anna")]).toEqual([true, { itn: 4.2, itn_secure: true }]);
  people.set("Berta", { itn: 5, itn_secure: false });
  await copyOfficialItn("Berta", () => true);
  expect(people.get("Berta")).toEqual({ itn: 4.2, itn_secure: false });
  await copyOfficialItn("Carla", () => false);
  expect(people.has("Carla")).toBe(false);
});
