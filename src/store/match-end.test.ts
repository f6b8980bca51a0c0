/*
 * Plays short scripts on a match that starts at 21:00 UTC on New Year's Eve, and checks which end
 * and which day the row keeps when the match is taken up again. Each step hands the row and its
 * events on to the next, as the end depends on both: the row remembers the first end, the events
 * tell when it was reopened.
 */
import { afterEach, expect, test, vi } from "vitest";
import { standAusLog } from "@/engine/score-log";
import { shortLog } from "@/engine/test-log";
import type { MatchEvent } from "@/engine/types";
import { playedDay } from "./local-matches";
import { aMatch } from "./match-builder";
import { configFromRow } from "./match-config";
import { endOfLog } from "./match-end";

// Otherwise the time zone of one test would still hold in the next.
afterEach(() => vi.unstubAllEnvs());

const live = aMatch({ started_at: "2026-12-31T21:00:00.000Z" });
type Played = { match: typeof live; events: MatchEvent[] };
const START: Played = { match: live, events: shortLog("") };

/** The match after these steps at that time; "u" takes the last one back. */
function after({ match, events }: Played, time: string, script: string): Played {
  // A point lends the undo its other fields. Otherwise the script's own start event is dropped,
  // since the log has one already.
  const steps = script.startsWith("u")
    ? [{ ...shortLog("1")[1]!, type: "undo" as const, targetEventId: events.at(-1)!.id }]
    : shortLog(script).slice(1);
  const added = steps.map((event, i) => {
    const seq = events.length + i;
    // The offset is what endOfLog reads the time of reopening from, so it must agree with the time
    // given here.
    return { ...event, seq, id: `e${seq}`, tOffsetMs: Date.parse(time) - Date.parse(live.started_at) };
  });
  const all = [...events, ...added];
  const end = endOfLog(match, standAusLog(configFromRow(live), all), new Date(time));
  return { match: { ...match, ...end }, events: all };
}

test("a match keeps the day of the place where it ended, also when it is corrected at home", () => {
  vi.stubEnv("TZ", "America/New_York");
  const ended = after(START, "2027-01-01T00:10:00.000Z", "aR");
  expect(playedDay(ended.match)).toBe("2026-12-31");
  const playedOn = after(ended, "2027-01-01T00:12:00.000Z", "u");
  // The first end, 00:10 UTC, moves by the 5 h 18 min since the undo to 05:28, which is 00:28 on
  // January 1 in New York.
  const overMidnight = after(playedOn, "2027-01-01T05:30:00.000Z", "aR");
  expect(playedDay(overMidnight.match)).toBe("2027-01-01");

  // Here the same end falls at 01:10 on January 1, so the day has to come from the row, not from
  // the clock.
  vi.stubEnv("TZ", "Europe/Vienna");
  expect(playedDay(ended.match)).toBe("2026-12-31");
  const reopened = after(ended, "2027-01-01T18:00:00.000Z", "u");
  // Reopened on another day than the one it was played on, the match counts as corrected, and its
  // end stays.
  const corrected = after(reopened, "2027-01-01T18:01:00.000Z", "1r");
  expect([corrected.match.finished_at, playedDay(corrected.match)]).toEqual([
    ended.match.finished_at,
    "2026-12-31",
  ]);
});

test("the time until a match is taken up again is not played, however often that happens", () => {
  const ended = after(START, "2026-12-31T21:30:00.000Z", "aR");
  // Of the 42 minutes since the end just the 2 after the undo are added: 21:30 becomes 21:32.
  const longer = after(after(ended, "2026-12-31T22:10:00.000Z", "u"), "2026-12-31T22:12:00.000Z", "1R");
  expect(longer.match.finished_at).toBe("2026-12-31T21:32:00.000Z");
  const again = after(after(longer, "2026-12-31T22:40:00.000Z", "u"), "2026-12-31T22:41:00.000Z", "1R");
  expect(again.match.finished_at).toBe("2026-12-31T21:33:00.000Z");
  // This script brings no more points than there were before the undo, so the minute since then is
  // not added.
  const corrected = after(after(again, "2026-12-31T22:50:00.000Z", "u"), "2026-12-31T22:51:00.000Z", "r");
  expect(corrected.match.finished_at).toBe(again.match.finished_at);
});

test("a match that gets a point more at midnight stays on its day, and no clock lets it end earlier", () => {
  const ended = after(START, "2026-12-31T21:30:00.000Z", "aR");
  const reopened = after(ended, "2026-12-31T22:59:00.000Z", "u");
  const longer = after(reopened, "2026-12-31T23:01:00.000Z", "1R");
  expect([longer.match.finished_at, playedDay(longer.match)]).toEqual([
    "2026-12-31T21:32:00.000Z",
    "2026-12-31",
  ]);
  // Nine minutes before the undo by this clock: the negative time counts as 0.
  const byAnotherClock = after(reopened, "2026-12-31T22:50:00.000Z", "1R");
  expect(byAnotherClock.match.finished_at).toBe(ended.match.finished_at);
});

// Without played_on the day follows the device's zone: 23:10 UTC is January 1 only where clocks
// are at least 50 minutes ahead.
test("a match from before it kept its day has the one of this device", () => {
  const old = aMatch({ status: "finished", finished_at: "2026-12-31T23:10:00.000Z" });
  expect(playedDay(old)).toBe("2027-01-01");
});
