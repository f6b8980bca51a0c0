import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { DrawAnchor } from "@/federation/recordings";
import { aMatch } from "@/store/match-builder";
import { LivePublisher, type PublishedMatch } from "./live-publisher";

const ANCHOR: DrawAnchor = { tournamentId: "t1", matchKey: "m1" };
/**
 * The async variant also lets pending promises run between the timers, which the publisher needs
 * because it plans each score behind the previous publication.
 */
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000);

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** A publisher whose federation notes what it is sent, at which second, and misses the draw match a few times. */
function start(fields: Partial<PublishedMatch> = {}, misses = 0) {
  const begin = Date.now();
  const sent: [second: number, score: string | null, live: boolean][] = [];
  const federation = {
    findDrawMatch: vi.fn(async () => {
      // With 3 misses the first two searches fail, the third finds nothing and the fourth returns
      // the anchor. With 0 the first search succeeds.
      if (misses-- > 1) throw new Error("offline");
      return misses < 0 ? ANCHOR : null;
    }),
    publish: vi.fn(async ({ scoreSummary, live }: { scoreSummary: string | null; live: boolean }) => {
      sent.push([(Date.now() - begin) / 1000, scoreSummary, live]);
    }),
  };
  const onFound = vi.fn();
  const publisher = new LivePublisher(federation, onFound);
  let match: PublishedMatch = {
    enabled: true,
    finished: false,
    sideA: ["Anna"],
    sideB: ["Berta"],
    scoreSummary: null,
    winnerSide: null,
    payload: { match: aMatch() },
    tie: ANCHOR,
    ...fields,
  };
  // Changes add up over the calls. Each one makes a new object, because the publisher keeps the
  // last one it was given and compares the next with it.
  const update = (change: Partial<PublishedMatch> = {}) => {
    match = { ...match, ...change };
    publisher.update(match);
  };
  update();
  return { publisher, federation, onFound, sent, update };
}

test("sends the latest score at most every 20 seconds", async () => {
  const { sent, update } = start({ scoreSummary: "0:0" });
  await seconds(5);
  update({ scoreSummary: "1:0" });
  await seconds(7);
  update({ scoreSummary: "2:0" });
  // The score from second 5 planned a sending for second 20; the one from second 12 replaced that
  // plan but kept its due time.
  await seconds(60);
  expect(sent).toEqual([
    [0, "0:0", true],
    [20, "2:0", true],
  ]);
});

test("a score that is taken back before its turn is not sent", async () => {
  const { sent, update } = start({ scoreSummary: "0:0" });
  await seconds(5);
  update({ scoreSummary: "1:0" });
  await seconds(5);
  update({ scoreSummary: "0:0" });
  await seconds(60);
  expect(sent).toHaveLength(1);
});

test("the end is sent at once and last, and an undone end goes on live", async () => {
  const { sent, update } = start({ scoreSummary: "5:0" });
  await seconds(3);
  update({ scoreSummary: "6:0", finished: true, winnerSide: "A" });
  await seconds(30);
  // The end went out at second 3, so by second 33 the 20 seconds are over and the reopened score
  // need not wait.
  update({ scoreSummary: "5:0", finished: false, winnerSide: null });
  await seconds(30);
  expect(sent).toEqual([
    [0, "5:0", true],
    [3, "6:0", false],
    [33, "5:0", true],
  ]);
});

test("the end waits for a publication that is still on its way", async () => {
  // Without a score nothing goes out yet, since null equals the score the publisher starts with.
  // That leaves time to swap the mock.
  const { federation, update } = start();
  const order: string[] = [];
  federation.publish.mockImplementation(async ({ live }) => {
    await new Promise((resolve) => setTimeout(resolve, live ? 10_000 : 0));
    order.push(live ? "running" : "end");
  });
  update({ scoreSummary: "5:0" });
  await seconds(1);
  update({ scoreSummary: "6:0", finished: true });
  await seconds(30);
  expect(order).toEqual(["running", "end"]);
});

test("counts the pause from the end of a slow publication", async () => {
  const { federation, sent, update } = start();
  const publish = federation.publish.getMockImplementation()!;
  // Only the first publication is slow: it arrives at second 15, so the next is due at 15 + 20 =
  // 35.
  federation.publish.mockImplementationOnce(async (publication) => {
    await new Promise((resolve) => setTimeout(resolve, 15_000));
    await publish(publication);
  });
  update({ scoreSummary: "0:0" });
  await seconds(1);
  update({ scoreSummary: "1:0" });
  await seconds(60);
  expect(sent.map(([second]) => second)).toEqual([15, 35]);
});

test("looks again with each score until the draw match is found, and then no more", async () => {
  const { onFound, sent, update } = start({ scoreSummary: "0:0" }, 3);
  await seconds(1);
  update({ scoreSummary: "1:0" });
  await seconds(1);
  update({ scoreSummary: "2:0" });
  await seconds(30);
  update({ scoreSummary: "3:0" });
  await seconds(30);
  expect(sent.map(([, score]) => score)).toEqual(["2:0", "3:0"]);
  expect(onFound).toHaveBeenCalledTimes(1);
});

test("leaving a running match ends its live score, unless nobody follows it", async () => {
  const followed = start({ scoreSummary: "2:0" });
  await seconds(1);
  followed.update({ scoreSummary: "3:0" });
  // Leaving drops the planned sending of 3:0 and sends that score at once as ended, hence two
  // entries and not three.
  followed.publisher.leave();
  const silent = start({ scoreSummary: "2:0", enabled: false });
  await seconds(1);
  silent.publisher.leave();
  await seconds(60);
  expect(followed.sent.at(-1)).toEqual([1, "3:0", false]);
  expect(followed.sent).toHaveLength(2);
  expect(silent.sent).toEqual([]);
  expect(silent.onFound).toHaveBeenCalled();
});

test("a discarded match is not published again", async () => {
  const { publisher, federation, sent, update } = start();
  const publish = federation.publish.getMockImplementation()!;
  federation.publish.mockImplementationOnce(async (publication) => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
    await publish(publication);
  });
  update({ scoreSummary: "2:0" });
  await seconds(1);
  let isQuiet = false;
  void publisher.stop().then(() => {
    isQuiet = true;
  });
  await seconds(1);
  expect(isQuiet).toBe(false);
  await seconds(10);
  expect(isQuiet).toBe(true);
  expect(await publisher.found()).toEqual(ANCHOR);
  // The match kept by start still says enabled, so it has to be switched off here too, or this
  // update would start the publication again.
  update({ enabled: false, scoreSummary: "3:0" });
  publisher.leave();
  await seconds(60);
  expect(sent).toHaveLength(1);
});
