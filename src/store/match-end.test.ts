import { afterEach, expect, test, vi } from "vitest";
import { standAusLog } from "@/engine/score-log";
import { shortLog } from "@/engine/test-log";
import { playedDay } from "./local-matches";
import { aMatch } from "./match-builder";
import { configFromRow } from "./match-config";
import { endOfLog } from "./match-end";

afterEach(() => vi.unstubAllEnvs());

const live = aMatch({ started_at: "2026-12-31T21:00:00.000Z" });
/** A log whose second game, if any, was begun at `resumedAt`. */
function log(script: string, resumedAt: string) {
  const laterMs = Date.parse(resumedAt) - Date.parse(live.started_at);
  const events = shortLog(script).map((event) =>
    event.seq > 4 ? { ...event, tOffsetMs: event.tOffsetMs + laterMs } : event,
  );
  return standAusLog(configFromRow(live), events);
}
const after = (match: typeof live, script: string, now: string, resumedAt = live.started_at) => ({
  ...match,
  ...endOfLog(match, log(script, resumedAt), new Date(now)),
});

test("a match keeps the day of the place where it ended, also when it is corrected at home", () => {
  vi.stubEnv("TZ", "America/New_York");
  const ended = after(live, "aR", "2027-01-01T00:10:00.000Z");
  expect(playedDay(ended)).toBe("2026-12-31");
  const playedOn = after(ended, "a", "2027-01-01T00:12:00.000Z");
  const overMidnight = after(playedOn, "aaR", "2027-01-01T05:30:00.000Z", "2027-01-01T00:12:00.000Z");
  expect(playedDay(overMidnight)).toBe("2027-01-01");

  vi.stubEnv("TZ", "Europe/Vienna");
  expect(playedDay(ended)).toBe("2026-12-31");
  const reopened = after(ended, "a", "2027-01-01T18:00:00.000Z");
  const corrected = after(reopened, "ar", "2027-01-01T18:01:00.000Z");
  expect([corrected.finished_at, playedDay(corrected)]).toEqual([ended.finished_at, "2026-12-31"]);
});

test("a match from before it kept its day has the one of this device", () => {
  const old = aMatch({ status: "finished", finished_at: "2026-12-31T23:10:00.000Z" });
  expect(playedDay(old)).toBe("2027-01-01");
});
