/*
 * Checks the wording of the lines for the next and the last meeting against the real English
 * texts. The cases vary the date, the side from which a meeting is seen and the score.
 */
import { expect, test } from "vitest";
import { type Translate, translate } from "@/i18n/translate";
import { aMeeting } from "../league/strength/test-season";
import { lastMeetingLine, nextMeetingLine } from "./team-card-lines";

const t: Translate = (key, params) => translate("en", key, params);

test.each([
  ["2026-05-30T10:00:00", "Saturday 30 May 10:00 · vs Team 99 · home"],
  // The federation does not know the time yet.
  ["2026-05-30T23:59:00+02:00", "Saturday 30 May · vs Team 99 · home"],
  [null, "Date open · vs Team 99 · home"],
])("a next meeting at %s reads %s", (scheduled, line) => {
  // Team 1 is the home side, hence "home" and the guest's name in each row.
  expect(nextMeetingLine(aMeeting("1", "1", "99", { scheduled }), "1", t, "en")).toBe(line);
});

test("a last meeting reads from the team's side, and not at all without a score", () => {
  const scheduled = "2026-05-30T10:00:00";
  const meeting = aMeeting("1", "1", "2", { scheduled, matches_home: 5, matches_guest: 4 });
  const reads = (team: string) => lastMeetingLine(meeting, team, t, "en");
  expect(reads("1")).toBe("Last 5\u00a0:\u00a04 against Team 2 · Saturday 30 May");
  // For the guest the same 5:4 turns into 4:5.
  expect(reads("2")).toMatch(/^Last 4\u00a0:\u00a05/);
  // One missing side of the score is enough for no line.
  expect(lastMeetingLine({ ...meeting, matches_home: null }, "1", t, "en")).toBeNull();
});
