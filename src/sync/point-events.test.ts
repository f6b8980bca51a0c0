/*
 * Runs whole match logs through mapEvents and checks the rows that come out. A helper wraps bare
 * event bodies into stored events whose ids count up from e0, so an undo or annotation can name an
 * entry by its place in the log. The cases cover the score and server noted on a row, how entries
 * that were taken back are kept, and which logs are refused.
 */
import { expect, test } from "vitest";
import type { MatchEvent, MatchEventBody } from "@/engine/types";
import { aMatch } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import { mapEvents } from "./point-events";

/**
 * A match_start goes in front as e0, so the first body a test passes is e1, the second e2 and so
 * on.
 */
const rowsOf = (match: Partial<MatchRow>, ...bodies: MatchEventBody[]) =>
  mapEvents(
    aMatch({ advanced_stats: true, ...match }),
    [{ type: "match_start" } as const, ...bodies].map((body, seq) => {
      const id = `e${seq}`;
      const event: MatchEvent = { id, matchId: "match", seq, tOffsetMs: 0, schemaVersion: 1, ...body };
      return { id, match_id: "match", seq, event, occurred_at: "2025-05-03T08:00:00.000Z", synced: false };
    }),
  );

const ace = {
  type: "point_outcome",
  actor: "P1",
  actorRole: "server",
  action: "ace",
  serveNumber: 1,
} as const;

// The fault e1 survives the undo of e2, so e4 is again a point on the second serve. The last two
// rows show that a row carries the score before its event: the server correction still has A
// serving, and the retirement after it has B.
test("each event becomes a row with the score at which it was entered", () => {
  const rows = rowsOf(
    {},
    { type: "fault" },
    {
      type: "point_outcome",
      actor: "P2",
      actorRole: "returner",
      action: "winner",
      serveNumber: 2,
      wing: "backhand",
      actorPlayerRef: 0,
    },
    { type: "undo", targetEventId: "e2" },
    {
      type: "point_outcome",
      actor: "P1",
      actorRole: "server",
      action: "unforced_error",
      errorSubtype: "net",
      serveNumber: 2,
    },
    { type: "annotation", targetEventId: "e4", annotationKind: "actor_player", value: 1 },
    { type: "server_correction", server: "P2" },
    { type: "retirement", retiree: "P1" },
  );
  const first = { set_no: 1, game_no: 1, server_side: "A", is_tiebreak: false };
  expect(rows).toMatchObject([
    { event_type: "match_start", set_no: null, game_no: null, server_side: null, payload: {} },
    { event_type: "fault", ...first, actor_side: "A", serve_number: 1 },
    {
      event_type: "winner",
      ...first,
      actor_side: "B",
      serve_number: 2,
      error_subtype: null,
      payload: { wing: "backhand", actor_player: 0 },
    },
    { event_type: "undo", target_event_id: "e2", set_no: null },
    { event_type: "unforced_error", ...first, actor_side: "A", error_subtype: "net" },
    {
      event_type: "annotation",
      target_event_id: "e4",
      annotation_kind: "actor_player",
      annotation_value: "1",
    },
    { event_type: "server_correction", ...first, actor_side: "B" },
    { event_type: "retire", actor_side: "A", server_side: "B", set_no: 1 },
  ]);
});

// Two games each on the board give 2 + 2 + 1 = 5. Four aces win that game, so the fifth ace falls
// in game 6, where P2 serves.
test("games already on the board count, and the next game has the next number", () => {
  const rows = rowsOf({ games_start: 2 }, ace, ace, ace, ace, { ...ace, actor: "P2" });
  expect(rows.map((row) => row.game_no)).toEqual([null, 5, 5, 5, 5, 6]);
});

test("points that were taken back before the first server was swapped stay rows", () => {
  const doubleFault = { ...ace, action: "double_fault", serveNumber: 2 } as const;
  const log = [{ type: "fault" }, doubleFault, ace, ace] as const;
  const undone = ["e4", "e3", "e2", "e1"].map((targetEventId) => ({ type: "undo", targetEventId }) as const);
  // With B as first server the rules refuse an ace served by P1, but everything P1 served is
  // undone, latest first. Those rows keep A as server, and P2 then opens game 1.
  const rows = rowsOf({ first_server: "B" }, ...log, ...undone, { ...ace, actor: "P2" });
  expect(rows.filter(({ event_type }) => event_type !== "undo")).toMatchObject([
    { event_type: "match_start" },
    { event_type: "fault" },
    { event_type: "double_fault", server_side: "A" },
    { event_type: "ace", server_side: "A" },
    { event_type: "ace", server_side: "A" },
    { event_type: "ace", server_side: "B", set_no: 1, game_no: 1 },
  ]);
});

// In the last case the undo names e0, so the ace e1 stays in force and its refusal is passed on.
test.each<[string, MatchEventBody[]]>([
  ["a point after the end", [{ type: "abandon" }, ace]],
  [
    "a point for the wrong server, as one before it that was taken back",
    [ace, { type: "undo", targetEventId: "e1" }, ace],
  ],
  ["a point in whose place another entry was taken back", [ace, { type: "undo", targetEventId: "e0" }]],
])("%s is refused", (_case, log) => {
  expect(() => rowsOf({ first_server: "B" }, ...log)).toThrow();
});
