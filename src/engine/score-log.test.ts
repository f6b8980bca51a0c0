/*
 * Checks the log that grows event by event against one built from the whole list. Both ways must
 * give the same score, undo must work past the kept states, and a refused event must leave the old
 * log as it was.
 */
import { describe, expect, test } from "vitest";
import { SCHNAPPSCHUSS_MAX, standAusLog, standFortschreiben, standUndoFaehig } from "./score-log";
import { shortLog, testEvent, testRules } from "./test-log";
import type { MatchEventBody } from "./types";

const POINT: MatchEventBody = { type: "point_won", winner: "P1", serveNumber: 1 };
const logOf = (script: string) => standAusLog(testRules(), shortLog(script));
const undoOf = (targetEventId: string): MatchEventBody => ({ type: "undo", targetEventId });

describe("running log", () => {
  test("starts empty and takes the match start", () => {
    const empty = standAusLog(testRules(), []);
    // The -1 lets an event with sequence number 0 pass the check that each number lies behind the
    // last.
    expect(empty).toMatchObject({ maxSeq: -1, schnappschuesse: [], state: { phase: "not_started" } });
    const started = standFortschreiben(empty, testEvent(0, { type: "match_start" }));
    expect(started.state.phase).toBe("in_game");
    expect([empty, started, logOf("1")].map(standUndoFaehig)).toEqual([false, false, true]);
  });

  test("takes everything back, also beyond the states it keeps", () => {
    // Makes 99 alternating points, so the game keeps returning to deuce and the match cannot end.
    // With the match start, 100 events are in force but 64 states are kept. The 65th undo finds
    // none left and rebuilds them from the remaining 35 events.
    const points = "12".repeat(50).slice(1);
    let log = logOf(points);
    for (let left = points.length; left > 0; left -= 1) {
      log = standFortschreiben(log, testEvent(log.maxSeq + 1, undoOf(`e${left}`)));
      expect(log.state).toEqual(logOf(points.slice(0, left - 1)).state);
      expect(log.schnappschuesse.length).toBeLessThanOrEqual(SCHNAPPSCHUSS_MAX);
    }
    expect(standUndoFaehig(log)).toBe(false);
  });

  test("an annotation leaves the score alone", () => {
    const log = logOf("12");
    const note = {
      type: "annotation",
      targetEventId: "e1",
      annotationKind: "wing",
      value: "backhand",
    } as const;
    // Sequence numbers may have gaps: 7 follows 2 here, since a number just has to be higher.
    const next = standFortschreiben(log, testEvent(7, note));
    expect(next).toMatchObject({ maxSeq: 7, eff: { annotations: [{ id: "e7" }] } });
    expect(next.state).toBe(log.state);
    expect(next.schnappschuesse).toBe(log.schnappschuesse);
  });

  test.each<[string, string, number, MatchEventBody, string]>([
    ["DUPLICATE_SEQ", "12", 2, POINT, "seq 2 liegt nicht hinter 2"],
    ["MATCH_FINISHED", "x", 2, POINT, "MATCH_FINISHED"],
    ["UNDO_TARGET_NOT_LATEST", "12", 3, undoOf("e1"), "undo-Ziel e1, juengstes aktives Ereignis e2"],
  ])("refuses with %s and stays as it was", (code, script, seq, body, message) => {
    const log = logOf(script);
    expect(() => standFortschreiben(log, testEvent(seq, body))).toThrow(
      expect.objectContaining({ code, message }),
    );
    expect(log).toEqual(logOf(script));
  });
});
