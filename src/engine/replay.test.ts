/*
 * Checks how a log is resolved before it is scored, and which entries are offered next. Short
 * scripts build the logs, whose ids are "e" plus the sequence number, with the match start as e0.
 * Undos and annotations are added by number, so an expected id shows directly which entry
 * survived.
 */
import { describe, expect, test } from "vitest";
import { effectiveEvents, legalActions, reduce } from "./replay";
import { scoreAfter, shortLog, testEvent, testRules } from "./test-log";
import type { MatchEvent } from "./types";

const undo = (seq: number, target: number): MatchEvent =>
  testEvent(seq, { type: "undo", targetEventId: `e${target}` });
const annotation = (seq: number, target: number): MatchEvent =>
  testEvent(seq, {
    type: "annotation",
    targetEventId: `e${target}`,
    annotationKind: "wing",
    value: "forehand",
  });
const ids = (events: readonly MatchEvent[]) => events.map(({ id }) => id);

describe("effectiveEvents", () => {
  test("takes back the latest events and keeps their annotations", () => {
    // The annotation between e2 and its undo does not stand in the way, because undos look at the
    // tracked events alone. It also outlives e2, the point it describes.
    const log = [...shortLog("12"), annotation(3, 2), undo(4, 2), undo(5, 1)];
    const { tracking, annotations } = effectiveEvents(log);
    expect(ids(tracking)).toEqual(["e0"]);
    expect(ids(annotations)).toEqual(["e3"]);
  });

  test("counts an entry once that arrives twice, in any order", () => {
    const log = shortLog("121");
    // The copy has the id of e1 but sequence number 9. Sorting puts the original first, so the
    // copy is dropped as already seen.
    const late = { ...log[1]!, seq: 9 };
    expect(ids(effectiveEvents([late, ...log.toReversed(), log[2]!]).tracking)).toEqual(ids(log));
  });

  test.each<[string, MatchEvent[], string]>([
    [
      "DUPLICATE_SEQ",
      [{ ...testEvent(2, { type: "fault" }), id: "x" }],
      "seq 2 doppelt mit unterschiedlicher id",
    ],
    ["UNDO_TARGET_NOT_LATEST", [undo(3, 1)], "undo-Ziel e1, jüngstes aktives Event e2"],
    ["UNDO_TARGET_NOT_LATEST", [annotation(3, 2), undo(4, 3)], "undo-Ziel e3, jüngstes aktives Event e2"],
    ["UNDO_TARGET_IS_UNDO", [undo(3, 2), undo(4, 3)], "undo-Ziel e3, jüngstes aktives Event e1"],
    ["UNDO_NOTHING_TO_UNDO", [undo(3, 2), undo(4, 1), undo(5, 0), undo(6, 0)], "UNDO_NOTHING_TO_UNDO"],
  ])("refuses a log with %s", (code, more, message) => {
    expect(() => effectiveEvents([...shortLog("12"), ...more])).toThrow(
      expect.objectContaining({ code, message }),
    );
  });
});

test("taking back the last point reopens a match", () => {
  const log = shortLog("aaaaaa aaaaaa");
  // The undo names the last event, whose number is one below the length of the log. The final game
  // loses its fourth point and stands at "111" again.
  const reopened = reduce(testRules(), [...log, undo(log.length, log.length - 1)]);
  expect(reopened).toEqual(scoreAfter("aaaaaa aaaaa 111"));
});

test("legal actions follow the serve", () => {
  const actions = (script: string) =>
    legalActions(testRules(), scoreAfter(script)).map(({ actor, action }) => `${actor} ${action}`);
  expect(actions("")).toEqual(["P1 point_won", "P2 point_won", "P1 ace", "P1 fault"]);
  // After one game P2 serves, and the fault turns the next missed serve into a double fault.
  expect(actions("af")).toEqual(["P2 point_won", "P1 point_won", "P2 ace", "P2 double_fault"]);
  expect(actions("x")).toEqual([]);
});
