/*
 * Drives PointEntry on top of a LiveMatch and the store, and compares what ends up among the
 * stored events and in the toast. The clock is fake, so a test moves time itself with passing(),
 * which also lets pending writes finish. open() stores a match with its first event and leaves the
 * rest to reopen(), which builds a new entry over the same rows, as after a restart of the app.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { translate } from "@/i18n/translate";
import { getDb } from "@/store/database";
import { appendEventRow, getEvents } from "@/store/events";
import { aMatch, anEvent, aPlayer } from "@/store/match-builder";
import { saveMatch } from "@/store/matches";
import type { MatchRow } from "@/store/types";
import { LiveMatch } from "./live-match";
import { PointEntry } from "./point-entry";
import { keepStoreBusy } from "./test-store";

/**
 * The discipline is what makes PointEntry treat the match as doubles and ask for the person as
 * well.
 */
const DOUBLES: Partial<MatchRow> = {
  discipline: "doubles",
  first_servers: { A: 0, B: 0 },
  players: [aPlayer("A", "Anna"), aPlayer("A", "Alma"), aPlayer("B", "Berta"), aPlayer("B", "Bella")],
};

beforeEach(async () => {
  // Only these are faked. setImmediate has to stay real, because passing() waits for it and would
  // hang if it stood still.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  // The tests share the match id "match", so rows left by one would show up in the next.
  const db = await getDb();
  await db.run("DELETE FROM matches");
  await db.run("DELETE FROM events");
});
afterEach(() => vi.useRealTimers());

/**
 * Detailed statistics are on unless a test says otherwise, since without them an outcome is logged
 * without asking for its shot. The given fields come last and therefore win.
 */
async function open(fields: Partial<MatchRow> = {}, confirmMode = false): Promise<PointEntry> {
  await saveMatch(aMatch({ advanced_stats: true, ...fields }));
  await appendEventRow(anEvent("match", 0));
  return reopen(confirmMode);
}

/**
 * Loads everything from the store, so nothing that an earlier entry held in memory is carried
 * over.
 */
async function reopen(confirmMode = false): Promise<PointEntry> {
  const live = new LiveMatch("match");
  await live.load();
  return new PointEntry(live, { confirmMode, haptic: () => {} }, (key, params) =>
    translate("de", key, params),
  );
}

/** Lets time pass and everything that is being stored come to its end. */
async function passing(ms = 0): Promise<void> {
  // Timers that are due fire first, as they may start a write; the wait after them lets it finish.
  // With 0 the clock stands still.
  vi.advanceTimersByTime(ms);
  await new Promise(setImmediate);
}

/** What was logged, in short: who, what, and the details. */
async function logged(): Promise<unknown[]> {
  // Leaves out the first event, which open() stored.
  const events = (await getEvents("match")).slice(1).map(({ event }) => event);
  return events.map((event) => {
    if (event.type !== "point_outcome") return event.type;
    const { actor, action, errorSubtype, wing, stroke, actorPlayerRef } = event;
    // Parts without a value drop out, so the third place may hold an error's subtype, a wing, a
    // stroke or a person.
    return [actor, action, errorSubtype, wing, stroke, actorPlayerRef].filter((part) => part !== undefined);
  });
}

describe("the shot of a point", () => {
  // A smash completes a winner by itself, while the error takes three choices. The clock never
  // moves here, so the four-second timer cannot be what logs them.
  test("is logged as soon as it is complete", async () => {
    const entry = await open();
    entry.doOutcome("P1", "winner");
    entry.pickDetail({ stroke: "smash" });
    await passing();
    entry.doOutcome("P2", "unforced_error");
    entry.pickDetail({ wing: "backhand" });
    entry.pickDetail({ dir: "long" });
    entry.pickDetail({ stroke: "slice" });
    await passing();
    expect(entry.current()).toEqual({
      detail: null,
      toast: "Unforced Error Berta → +1 Anna",
      isEntered: true,
    });
    expect(await logged()).toEqual([
      ["P1", "winner", "smash"],
      ["P2", "unforced_error", "long", "backhand", "slice"],
    ]);
  });

  // The choice at 3000 ms starts the four seconds anew: at 6000 nothing is logged yet, at 7000 the
  // point is. The second outcome gets no choice at all and goes with an unspecified subtype.
  test("goes without what was not chosen four seconds after the last choice", async () => {
    const entry = await open();
    entry.doOutcome("P1", "winner");
    await passing(3000);
    entry.pickDetail({ wing: "forehand" });
    await passing(3000);
    expect(await logged()).toEqual([]);
    await passing(1000);
    entry.doOutcome("P2", "unforced_error");
    await passing(4000);
    expect(await logged()).toEqual([
      ["P1", "winner", "forehand"],
      ["P2", "unforced_error", "unspecified"],
    ]);
  });

  // The backhand picked first is dropped by the smash. leave() logs whatever is still pending, so
  // the test does not depend on the choices being complete.
  test("of a smash has no wing", async () => {
    const entry = await open(DOUBLES);
    entry.doOutcome("P1", "winner");
    entry.pickDetail({ wing: "backhand" });
    entry.pickDetail({ stroke: "smash" });
    entry.leave();
    await passing();
    expect(await logged()).toEqual([["P1", "winner", "smash"]]);
  });

  test("asks after a forced error only who made it, and only in doubles", async () => {
    const doubles = await open(DOUBLES);
    doubles.doOutcome("P2", "forced_error");
    expect(doubles.current().detail).not.toBeNull();
    doubles.pickDetail({ person: 1 });
    await passing();
    expect(await logged()).toEqual([["P2", "forced_error", 1]]);

    // The second match has the same id, so the doubles point would otherwise still be in the log.
    await (await getDb()).run("DELETE FROM events");
    const singles = await open();
    singles.doOutcome("P2", "forced_error");
    await passing();
    expect(await logged()).toEqual([["P2", "forced_error"]]);
  });

  // The winner is tapped while the fault is still being stored. leave() clears both the pending
  // detail and its timer, so neither the extra commitDetail() nor the ten seconds add a second
  // entry.
  test("is logged once and not lost when the screen is left right after another tap", async () => {
    const entry = await open();
    entry.onServeFault("P1");
    entry.doOutcome("P1", "winner");
    entry.leave();
    entry.commitDetail();
    await passing(10_000);
    expect(await logged()).toEqual(["fault", ["P1", "winner"]]);
  });
});

// The first entry is dropped without leave(), and its timer never fires because the clock stands
// still. The first visit logs the kept outcome and forgets it; the second must find nothing.
test("an outcome that was being asked about when the app ended is logged with the next visit, once", async () => {
  const entry = await open();
  entry.doOutcome("P1", "winner");
  entry.pickDetail({ wing: "forehand" });
  for (let visits = 0; visits < 2; visits++) {
    await (await reopen()).resume();
    await passing();
  }
  expect(await logged()).toEqual([["P1", "winner", "forehand"]]);
});

describe("a tap", () => {
  // The refusal of tap 2 arrives first and sets reported to 2, so the success of tap 1 stays
  // silent. The later tap has number 3 and is announced again.
  test("that came too early says so, and the tap before it does not hide that", async () => {
    const entry = await open({ advanced_stats: false });
    entry.onPoint("P1");
    entry.onPoint("P1");
    await passing();
    expect(await logged()).toEqual(["point_won"]);
    expect(entry.current()).toMatchObject({
      toast: "Nicht gezählt, bitte noch einmal tippen.",
      isEntered: false,
    });
    entry.onPoint("P1");
    await passing();
    expect(entry.current().toast).toBe("Punkt Anna");
    await passing(2800);
    expect(entry.current().toast).toBeNull();
  });

  // undo() raises reported to 1, the number of this tap, so the write that ends afterwards shows
  // no message.
  test("that was taken back while it was being stored is not reported any more", async () => {
    const entry = await open({ advanced_stats: false });
    const release = await keepStoreBusy();
    entry.onPoint("P1");
    await passing();
    entry.undo();
    await release();
    await passing();
    expect(await logged()).toEqual(["point_won", "undo"]);
    expect(entry.current().toast).toBeNull();
  });

  // The tap on P2 replaces the waiting one on P1. After exactly 2500 ms it has run out, so the
  // next tap only starts a new wait, which the last one confirms 2000 ms later.
  test("needs a second one on the same key within 2.5 seconds in confirm mode", async () => {
    const entry = await open({}, true);
    entry.doOutcome("P1", "ace");
    entry.doOutcome("P2", "forced_error");
    expect(entry.current().toast).toBe("Nochmal tippen zum Bestätigen");
    await passing(2500);
    entry.doOutcome("P2", "forced_error");
    await passing(2000);
    expect(await logged()).toEqual([]);
    entry.doOutcome("P2", "forced_error");
    await passing();
    expect(await logged()).toEqual([["P2", "forced_error"]]);
  });

  // The second call comes on the second serve and only asks for confirmation, so the log still
  // holds just the fault; the third logs the double fault.
  test("on a missed first serve counts at once, on a missed second one after its confirmation", async () => {
    const entry = await open({}, true);
    entry.onServeFault("P1");
    await passing();
    expect(entry.current().toast).toBe("Aufschlagfehler Anna");
    entry.onServeFault("P1");
    await passing();
    expect(await logged()).toEqual(["fault"]);
    entry.onServeFault("P1");
    await passing();
    expect(await logged()).toEqual(["fault", ["P1", "double_fault"]]);
    expect(entry.current().toast).toBe("Doppelfehler Anna → +1 Berta");
  });
});
