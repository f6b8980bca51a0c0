/*
 * Runs LiveMatch against a real test database and compares three things: what it shows, what the
 * event log holds and what the match row says. Other devices are played by a second LiveMatch on
 * the same match or by direct writes to the store. Many tests depend on whether a call is awaited:
 * two calls in a row without await are taps that overlap, while awaited ones follow each other.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import type { PlayerSlot } from "@/engine/types";
import { getDb } from "@/store/database";
import { appendEventRow, getEvents } from "@/store/events";
import { aMatch, anEvent, aPlayer } from "@/store/match-builder";
import { getMatch, saveMatch, updateMatch } from "@/store/matches";
import { tellRecorder } from "@/store/open-recordings";
import { getPerson } from "@/store/people";
import { readEntry, storeBackedUp } from "@/store/restore-batch";
import type { MatchRow } from "@/store/types";
import { LiveMatch } from "./live-match";
import { keepStoreBusy } from "./test-store";

beforeEach(async () => {
  const db = await getDb();
  // A test that fails between breakRows and repairRows leaves its trigger behind, and updates of
  // match rows would then fail in the tests after it.
  await db.run("DROP TRIGGER IF EXISTS full_disk");
  for (const table of ["matches", "events", "people"]) await db.run(`DELETE FROM ${table}`);
});

afterEach(() => vi.useRealTimers());

/**
 * The row and the event with number 0, the match_start, have to be stored before loading, because
 * a log without its start gives no score.
 */
async function opened(fields: Partial<MatchRow> = {}): Promise<LiveMatch> {
  await saveMatch(aMatch(fields));
  await appendEventRow(anEvent("match", 0));
  return reopened();
}

/**
 * A new LiveMatch knows only what is stored. Tests use it to check what was really written, and
 * also as a second recorder of the same match.
 */
async function reopened(): Promise<LiveMatch> {
  const live = new LiveMatch("match");
  await live.load();
  return live;
}

/**
 * Waits for each point, because a point tapped while another is being stored would be refused.
 */
async function points(live: LiveMatch, winner: PlayerSlot, count: number): Promise<void> {
  for (let played = 0; played < count; played++) expect(await live.logPointWon(winner)).toBe(true);
}

const stored = async (): Promise<MatchRow> => (await getMatch("match"))!;
const storedTypes = async () => (await getEvents("match")).map(({ event }) => event.type);

/** One set of two games, so that a match takes eight points. */
const SHORT = { best_of: 1, games_per_set: 2 } as const;

/** Events can be written, match rows cannot. */
const breakRows = async () =>
  (await getDb()).run(
    "CREATE TRIGGER full_disk BEFORE UPDATE ON matches BEGIN SELECT RAISE(FAIL, 'disk full'); END",
  );
const repairRows = async () => (await getDb()).run("DROP TRIGGER full_disk");

test("what another device has recorded further shows at once, and the next point follows it", async () => {
  const live = await opened();
  // Without hold nothing tells this LiveMatch that another device has written to the match.
  const leave = live.hold();
  const local = (await readEntry("match"))!;
  await storeBackedUp(local, { ...local, events: [...local.events, anEvent("match", 1)] });
  // The reading that hold sets off goes through the queue and nobody gets its promise, so the test
  // has to poll for the result.
  await vi.waitFor(() => expect(live.current().state?.gameDisplay).toEqual({ P1: "15", P2: "0" }));
  await points(live, "P2", 1);
  // The match_start, the point of the other device and the one just tapped.
  expect(await getEvents("match")).toHaveLength(3);
  leave();
});

test.each([
  ["before the first point serves here as well", 0, "P2"],
  ["while a point was recorded here does not", 1, "P1"],
] as const)("a first server that another device has chosen %s", async (_case, pointsHere, server) => {
  const live = await opened();
  const leave = live.hold();
  const local = (await readEntry("match"))!;
  const ace = (actor: PlayerSlot) => live.logOutcome({ actor, action: "ace" });
  if (pointsHere > 0) await ace("P1");
  // With B as first server, a stored ace of P1 would be an ace of the returner, which the log does
  // not allow. In the second case readAgain meets that error and turns the order of serve back.
  await storeBackedUp(local, { ...local, match: { ...local.match, first_server: "B" } });
  await vi.waitFor(() => expect(live.current().state?.server).toBe(server));
  expect(await ace(server)).toBe(true);
  // In the first case P2 has one ace, 0 + 1. In the second P1 has two, 1 + 1: the early one is
  // kept and the new one counts.
  expect((await reopened()).current().state?.pointsWon[server]).toBe(pointsHere + 1);
  leave();
});

test("a point tapped while another device's first server is being stored keeps its score", async () => {
  const live = await opened({ advanced_stats: true });
  const leave = live.hold();
  const local = (await readEntry("match"))!;
  const swapped = { ...local, match: { ...local.match, first_server: "B" as const } };
  // Both writes start together, so the row may come to name B while the log holds an ace of P1.
  // The ace has to count whichever is stored first.
  await Promise.all([storeBackedUp(local, swapped), live.logOutcome({ actor: "P1", action: "ace" })]);
  await vi.waitFor(async () => expect((await reopened()).current().state?.pointsWon.P1).toBe(1));
  leave();
});

describe("taps", () => {
  test("of two taps at once the first counts, and the second hears that it did not", async () => {
    const live = await opened();
    // The count of running appends goes up before the first call waits for anything, so the second
    // call already finds it raised and is refused.
    const taps = [live.logPointWon("P1"), live.logPointWon("P1")];
    expect(await Promise.all(taps)).toEqual([true, false]);
    expect(live.current().state?.gameDisplay).toEqual({ P1: "15", P2: "0" });
    expect(await storedTypes()).toEqual(["match_start", "point_won"]);
  });

  test("a busy store delays no score, and no second tap slips through meanwhile", async () => {
    const live = await opened();
    const release = await keepStoreBusy();
    const tap = live.logPointWon("P1");
    // The tap cannot be awaited here, as it ends only after the release. One turn of the event
    // loop gives the preview time to show 15.
    await new Promise(setImmediate);
    expect(live.current().state?.gameDisplay.P1).toBe("15");
    // This can be awaited although the store is busy: the refusal comes before the queue is
    // entered.
    expect(await live.logPointWon("P1")).toBe(false);
    await release();
    expect(await tap).toBe(true);
    expect(await storedTypes()).toEqual(["match_start", "point_won"]);
  });

  test("an undo takes back the point that shows while it is being stored, and no other", async () => {
    const live = await opened();
    await points(live, "P1", 2);
    const release = await keepStoreBusy();
    const tap = live.logPointWon("P2");
    // Called before the preview of P2's point, so it remembers the number of P1's second point.
    // When its turn comes the log ends with a later entry, and it builds nothing.
    const before = live.undo();
    await new Promise(setImmediate);
    // Now P2's point shows, so this undo remembers its number and takes it back once it is stored.
    // That leaves the two points of P1, 30:0.
    const after = live.undo();
    await release();
    expect(await Promise.all([tap, before, after])).toEqual([true, false, true]);
    expect(live.current().state?.gameDisplay).toEqual({ P1: "30", P2: "0" });
    expect((await reopened()).current().state).toEqual(live.current().state);
  });

  test("what was confirmed while the last point is still being stored counts after it", async () => {
    const live = await opened();
    // A retirement waits in the queue instead of being refused, as it is not made by a hasty tap.
    const entries = [live.logPointWon("P1"), live.retire("P1")];
    expect(await Promise.all(entries)).toEqual([true, true]);
    expect(await storedTypes()).toEqual(["match_start", "point_won", "retirement"]);
  });

  test("a tap during a change of the match waits its turn and counts", async () => {
    const live = await opened();
    // A change of the row does not count as an append, so the tap after it is queued and not
    // refused.
    const change = live.patchMatch({ itn_a: 4.2, itn_secure_a: true });
    expect(await live.logPointWon("P2")).toBe(true);
    expect(await change).toBe(true);
    expect(await stored()).toMatchObject({ itn_a: 4.2, synced: false });
    // The rating goes to the person as well as to the row, because patchMatch also hands the patch
    // to syncPeopleFromPatch.
    expect(await getPerson("Anna")).toMatchObject({ itn: 4.2 });
  });

  test("what the score does not allow is refused without a trace", async () => {
    const live = await opened({ advanced_stats: true });
    // There is only the match_start, which undo never takes back. The two outcomes below fail
    // because P2 does not serve and because P1 is still at the first serve.
    expect(await live.undo()).toBe(false);
    expect(await live.logOutcome({ actor: "P2", action: "ace" })).toBe(false);
    expect(await live.logOutcome({ actor: "P1", action: "double_fault" })).toBe(false);
    expect(await storedTypes()).toEqual(["match_start"]);
  });

  test("after somebody else wrote the next entry, a tap is refused and the stored score shown", async () => {
    const live = await opened();
    // Takes number 1 in the log while the LiveMatch still believes that the log ends at 0. Its own
    // entry can then not be stored on that score, and it reads the log again.
    await appendEventRow(anEvent("match", 1));
    expect(await live.logPointWon("P2")).toBe(false);
    expect(live.current().state?.gameDisplay).toEqual({ P1: "15", P2: "0" });
    await points(live, "P2", 1);
  });

  test("after somebody else ended the match, an undo lets it go on", async () => {
    const live = await opened(SHORT);
    await points(await reopened(), "P1", 8);
    // The refused tap matters for what follows: it makes this LiveMatch read the finished log, so
    // that the undo sees the last point and can take it back.
    expect(await live.logPointWon("P2")).toBe(false);
    expect(await live.undo()).toBe(true);
    expect(await stored()).toMatchObject({ status: "live", winner_side: null });
  });

  test("a match opened again goes on where it stood", async () => {
    const live = await opened();
    await points(live, "P1", 6);
    await live.undo();
    const again = await reopened();
    expect(again.current()).toEqual(live.current());
    // Six points are a game and 30:0, and the undo makes it 15:0. Three more points win the second
    // game.
    await points(again, "P1", 3);
    expect(again.current().state?.sets[0]?.games).toEqual({ P1: 2, P2: 0 });
  });
});

describe("the match row", () => {
  test("gets the end, loses it with an undo, and gets it again", async () => {
    const live = await opened(SHORT);
    await points(live, "P2", 8);
    const end = { status: "finished", winner_side: "B", score_summary: "0:2", synced: false };
    expect(await stored()).toMatchObject(end);
    expect((await stored()).finished_at).not.toBeNull();
    // The row on show must be the one that was written, with the same finished_at, and not a copy
    // put together separately.
    expect(live.current().match).toEqual(await stored());

    // Marks the rating as applied for this end. The undo takes that end away, so the mark must be
    // gone when the match ends again.
    await live.patchMatch({ itn_applied: true });
    await live.undo();
    const open = { status: "live", winner_side: null, score_summary: null, finished_at: null };
    expect(await stored()).toMatchObject(open);
    // One point is enough, since the undo took back only the eighth.
    await points(live, "P2", 1);
    expect(await stored()).toMatchObject({ ...end, itn_applied: false });
  });

  test.each([
    [
      "a retirement",
      (live: LiveMatch) => live.retire("P1"),
      { status: "retired", winner_side: "B", score_summary: "0:0 ret." },
    ],
    ["an abandoned match", (live: LiveMatch) => live.abandon(), { status: "aborted", winner_side: null }],
  ])("tells %s", async (_end, finish, row) => {
    const live = await opened();
    await finish(live);
    expect(await stored()).toMatchObject(row);
  });

  test("never differs from its log: what ends or reopens a match is stored whole or not at all", async () => {
    const live = await opened(SHORT);
    await points(live, "P1", 7);
    await breakRows();
    // The seven points before did not end the match. This one does, so its event and the row must
    // be stored together, and the broken row has to hold back the event as well.
    expect(await live.logPointWon("P1")).toBe(false);
    expect(live.current().state?.phase).toBe("in_game");
    // The match_start and seven points; the eighth has left no event.
    expect(await storedTypes()).toHaveLength(8);

    await repairRows();
    await points(live, "P1", 1);
    await breakRows();
    expect(await live.undo()).toBe(false);
    expect(live.current().state?.phase).toBe("finished");
    // The match_start and eight points: the undo that failed has not been stored either, and the
    // match still shows as finished.
    expect(await storedTypes()).toHaveLength(9);
    await repairRows();
  });

  test("that an earlier version left without its end gets the time of the last point", async () => {
    await saveMatch(aMatch(SHORT));
    // Writes the start and eight points directly to the log, which leaves the row without an end.
    // Loading then notices that the log is over while the row is not.
    for (let seq = 0; seq <= 8; seq++) await appendEventRow(anEvent("match", seq));
    const live = await reopened();
    // The end is started_at plus the offset of the last entry in the log, not the time of loading.
    const end = { status: "finished", winner_side: "A", finished_at: "2025-05-03T08:00:08.000Z" };
    expect(live.current().match).toMatchObject(end);
    expect(await stored()).toEqual(live.current().match);
  });

  test("that an earlier version left closed opens with the next point", async () => {
    // The row claims an end that the log does not have. The log decides, so the next point sets
    // the row back to live.
    const live = await opened({ ...SHORT, status: "finished", winner_side: "A" });
    await points(live, "P2", 1);
    expect(await stored()).toMatchObject({ status: "live", winner_side: null });
  });

  test.each([
    ["corrected on a later day keeps its day", "2025-05-04T07:00:00.000Z", 0, "2025-05-03T09:00:00.000Z"],
    ["corrected on the same day keeps its end", "2025-05-03T10:00:00.000Z", 0, "2025-05-03T09:00:00.000Z"],
    ["played on has ended later by that time", "2025-05-03T10:00:00.000Z", 1, "2025-05-03T09:05:00.000Z"],
  ])("of a match %s", async (_case, now, morePoints, finishedAt) => {
    // Only Date is faked. Real timers go on running, so that the store and its promises are not
    // held up.
    vi.useFakeTimers({ toFake: ["Date"], now: Date.parse("2025-05-03T09:00:00.000Z") });
    const live = await opened(SHORT);
    await points(live, "P1", 8);
    vi.setSystemTime(now);
    await live.undo();
    expect((await stored()).finished_at).toBeNull();
    await points(live, "P2", morePoints);
    // Five minutes pass between the reopening and the new end. If a point was played on, they are
    // added to the old end: 09:00 becomes 09:05, although the clock says 10:05.
    vi.setSystemTime(Date.parse(now) + 5 * 60_000);
    await points(live, "P1", 1);
    expect((await stored()).finished_at).toBe(finishedAt);
    // Reopened and ended at the same moment, the match gains no time, so a repeated correction
    // does not move the end.
    await live.undo();
    await points(live, "P1", 1);
    expect((await stored()).finished_at).toBe(finishedAt);
  });

  test("keeps what others wrote into it meanwhile", async () => {
    const live = await opened(SHORT);
    // The LiveMatch still holds the row without this place. Storing the end must change the stored
    // row and not write back the held one.
    await updateMatch("match", (match) => ({ ...match, location_name: "Graz, AT" }));
    await points(live, "P1", 8);
    expect(await stored()).toMatchObject({ status: "finished", location_name: "Graz, AT" });
  });
});

describe("the serve", () => {
  test("is swapped before the first point", async () => {
    const live = await opened();
    expect(await live.swapFirstServer()).toBe(true);
    expect(live.current().state?.server).toBe("P2");
    expect((await stored()).first_server).toBe("B");
  });

  test("swapped after a mistaken end and all before it were taken back lets the match end again", async () => {
    const start = Date.parse("2025-05-03T09:00:00.000Z");
    vi.useFakeTimers({ toFake: ["Date"], now: start });
    const atMinute = (minute: number) => vi.setSystemTime(start + minute * 60_000);
    const live = await opened({ ...SHORT, advanced_stats: true, started_at: new Date(start).toISOString() });
    const ace = (actor: PlayerSlot) => live.logOutcome({ actor, action: "ace" });
    await ace("P1");
    atMinute(5);
    await live.retire("P1");
    atMinute(6);
    await live.undo();
    // The first undo takes back the retirement, the second the ace. With P1's ace in the log, P1
    // could not stop being the first server.
    await live.undo();
    expect(await live.swapFirstServer()).toBe(true);
    // Aces of P2 are allowed only because the swap made P2 the server. Four of them are one game,
    // so the match is still open for the retirement.
    for (let point = 0; point < 4; point++) expect(await ace("P2")).toBe(true);
    atMinute(60);
    expect(await live.retire("P1")).toBe(true);
    const { status, finished_at } = await stored();
    // A minute went by between the first end and the reopening.
    expect([status, Date.parse(finished_at!) - start]).toEqual(["retired", 59 * 60_000]);
  });

  test("stays as it is once an ace of the first server is recorded elsewhere", async () => {
    const live = await opened({ advanced_stats: true });
    await (await reopened()).logOutcome({ actor: "P1", action: "ace" });
    // The swap reads the stored log with the other first server before it writes the row. The ace
    // of P1 does not fit that order, so the reading fails and the row stays as it was.
    expect(await live.swapFirstServer()).toBe(false);
    expect((await reopened()).current().state?.gameDisplay.P1).toBe("15");
  });

  test("swapped while an ace of the first server is being stored is swapped back", async () => {
    const live = await opened({ advanced_stats: true });
    const leave = live.hold();
    const elsewhere = await reopened();
    const release = await keepStoreBusy();
    const swap = live.swapFirstServer();
    await new Promise(setImmediate);
    const ace = elsewhere.logOutcome({ actor: "P1", action: "ace" });
    await release();
    // Both succeed, because the swap has read the log before the ace is in it. Row and log now
    // contradict each other until somebody reads them again.
    expect(await Promise.all([swap, ace])).toEqual([true, true]);
    // Makes the held LiveMatch read again. It finds that the log does not fit the first server,
    // and swaps back so that the ace counts.
    tellRecorder("match");
    await vi.waitFor(async () => expect((await reopened()).current().state?.pointsWon.P1).toBe(1));
    leave();
  });

  test("is corrected within a game and not in a tiebreak", async () => {
    const live = await opened({ ...SHORT, tiebreak_at: 1 });
    expect(await live.korrigiereAufschlag("P2")).toBe(true);
    expect(live.current().state?.server).toBe("P2");
    // Four points each make it 1:1 in games, and tiebreak_at 1 turns that into a tiebreak, where
    // no correction of the server is built.
    await points(live, "P1", 4);
    await points(live, "P2", 4);
    expect(live.current().state?.phase).toBe("in_tiebreak");
    expect(await live.korrigiereAufschlag("P1")).toBe(false);
  });
});

test("a match that is not there, or whose log gives no score, says so", async () => {
  const missing = await reopened();
  expect(missing.current()).toMatchObject({ match: null, state: null, loading: false });

  await saveMatch(aMatch());
  // The log begins with entry 1 and has no match_start, so the match is found but its score cannot
  // be worked out.
  await appendEventRow(anEvent("match", 1));
  const broken = await reopened();
  expect(broken.current()).toMatchObject({ match: { id: "match" }, state: null, loading: false });
  expect(await broken.logPointWon("P1")).toBe(false);
});

test("a doubles point names who played the shot", async () => {
  const live = await opened({
    advanced_stats: true,
    discipline: "doubles",
    first_servers: { A: 0, B: 0 },
    players: [aPlayer("A", "Anna"), aPlayer("A", "Alma"), aPlayer("B", "Berta"), aPlayer("B", "Bella")],
  });
  // The player reference is 0 on purpose: it has to reach the log although it counts as false.
  const shot = { wing: "backhand", stroke: "volley", actorPlayerRef: 0 } as const;
  await live.logOutcome({ actor: "P2", action: "winner", ...shot });
  expect((await getEvents("match"))[1]?.event).toMatchObject({ actorRole: "returner", ...shot });
});
