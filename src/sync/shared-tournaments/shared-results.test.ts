/*
 * Checks how a member's own results and the shared rows become one list, without any storage or
 * backend. The helpers build rows that differ by minute and author, with "me" as the account, so
 * the minute decides which entry is newer. The cases cover team and personal events, decisions and
 * the order of rounds.
 */
import { expect, test } from "vitest";
import type { TournamentEvent, TournamentResult } from "@/store/tournament";
import type { SharedResultRow } from "./shared-cache";
import { effectiveEvent, mergeSharedResults } from "./shared-results";

const event = (scope: "team" | "personal", results: TournamentResult[]): TournamentEvent => ({
  id: "e",
  label: "Doppel",
  discipline: "doubles",
  scope,
  format: "round_robin",
  rating_system: "glta",
  results,
});

/** A row entered at ten o'clock and so many minutes. */
const row = (minute: number, by: string, rest: Partial<SharedResultRow> = {}): SharedResultRow => ({
  id: `${by}-${minute}`,
  event_id: "e",
  round: "R16",
  won: true,
  opponent: null,
  score: null,
  payload: null,
  recorded_by: by,
  recorded_at: `2026-05-01T10:${String(minute).padStart(2, "0")}:00.000Z`,
  ...rest,
});

/**
 * The same entry as the device itself holds it: without the event's id, and with a plain boolean
 * for the outcome. Its id equals that of row(minute, "me"), which the shadowing test relies on.
 */
const own = (minute: number, rest: Partial<SharedResultRow> = {}): TournamentResult => {
  const { won, event_id: _, ...result } = row(minute, "me", rest);
  return { ...result, won: won === true };
};

test("the newest entry of a round counts, and a different outcome is told", () => {
  const team = event("team", [own(0)]);
  // The own win is from 10:00, the mate's loss from 10:05, so the loss counts and the win becomes
  // the conflict's loser.
  const { results, conflicts } = mergeSharedResults(team, [row(5, "mate", { won: false })], "me");
  expect(results.map(({ won, recorded_by }) => [won, recorded_by])).toEqual([[false, "mate"]]);
  expect(conflicts.map(({ winner, loser }) => [winner.recorded_by, loser.recorded_by])).toEqual([
    ["mate", "me"],
  ]);
  // Another opponent alone is no conflict: outcome and score agree.
  expect(mergeSharedResults(team, [row(5, "mate", { opponent: "X" })], "me").conflicts).toEqual([]);
});

test("an own result shadows its shared copy, and one without a time gives way", () => {
  // Both have the id "me-5", so the shared copy is passed over although it says lost.
  const copy = row(5, "me", { won: false });
  const first = mergeSharedResults(event("team", [own(5)]), [copy], "me");
  expect(first.results[0]?.won).toBe(true);
  // Without a time the result sorts as if from 1970, before the mate's entry of 10:00.
  const timeless = event("team", [{ round: "R16", won: true }]);
  expect(mergeSharedResults(timeless, [row(0, "mate", { won: false })], "me").results[0]?.won).toBe(false);
});

test("a personal event takes the account's own rows from its other devices only", () => {
  const rows = [
    row(1, "mate"),
    row(2, "me", { round: "QF" }),
    row(3, "me", { round: "META", payload: { kind: "rr_winner", value: true } }),
  ];
  // The mate's R16 is refused, the account's QF is added, and the decision is ignored because the
  // event is personal.
  const { results, meta } = mergeSharedResults(event("personal", [own(0)]), rows, "me");
  expect(results.map(({ round }) => round)).toEqual(["R16", "QF"]);
  expect(meta).toEqual({});
  // With no account no row can be recognised as one's own, so a personal event takes none.
  expect(mergeSharedResults(event("personal", []), rows, null).results).toEqual([]);
});

test("the newest decision of a kind counts; without one the event's own stays", () => {
  const decision = (minute: number, by: string, value: boolean) =>
    row(minute, by, { round: "META", won: null, payload: { kind: "rr_winner", value } });
  const team = { ...event("team", []), rr_winner: true, consolation: "won" as const };
  // The value false from 10:05 beats true from 10:01, although it comes first in the list.
  const rows = [decision(5, "mate", false), decision(1, "other", true)];
  expect(effectiveEvent(team, rows, "me")).toMatchObject({
    rr_winner: false,
    consolation: "won",
    results: [],
  });
});

test("groups come before the knock-out, in their number's order", () => {
  // RR2 ranks 2, RR10 ranks 10, R32 100, F 104 and CONS 105. Sorted as text, RR10 would come
  // before RR2.
  const rounds = ["F", "CONS", "RR10", "R32", "RR2"] as const;
  const rows = rounds.map((round, index) => row(index, "mate", { round }));
  const { results } = mergeSharedResults(event("team", []), rows, "me");
  expect(results.map(({ round }) => round)).toEqual(["RR2", "RR10", "R32", "F", "CONS"]);
});
