/*
 * Checks the changes of an event by composing them as plain functions on built events, without any
 * store. One test enters a result, answers the question it raises, takes the result out and enters
 * it again; the other settles a conflict between two clocks.
 */
import { expect, test } from "vitest";
import type { TournamentDecision } from "@/store/tournament";
import { aGroup, aKnockout } from "../event-builder";
import { eventFinished } from "../event-progress";
import { decided, newResult, resolved, withoutResult, withResult } from "./event-changes";

const alone = { shared: null };
const shared = { shared: { id: "s", role: "owner" } } as const;

test.each([
  [
    aKnockout("", { draw_size: 8, has_consolation: true }),
    "QF",
    { kind: "consolation", value: "none" },
    alone,
  ],
  [aGroup("RR1+ RR2-"), "RR3", { kind: "rr_winner", value: false }, alone],
  [aGroup("RR1+ RR2-", { rr_has_finals: true }), "RR3", { kind: "rr_finals_out", value: true }, shared],
] as const)(
  "an answer can be given anew once the result before it was entered anew (%#)",
  (event, round, answer, tournament) => {
    const lost = newResult({ round, won: false }, "me");
    const decision: TournamentDecision = answer;
    // withResult runs first, then the answer. Only the last case is both shared and of a team, so
    // only there a META result is added, which withoutResult has to remove again.
    const answered = decided(decision, tournament, "me")(withResult(lost)({ ...event, scope: "team" }));
    expect(eventFinished(answered)).toBe(true);
    const taken = withoutResult(lost.id ?? "")(answered);
    expect(taken.results.map((result) => result.round)).not.toContain("META");
    // Had the old answer survived, the event would count as finished here and the question would
    // not come back.
    expect(eventFinished(withResult(lost)(taken))).toBe(false);
  },
);

test("what was chosen in a conflict counts, though the other's clock is ahead", () => {
  const winner = {
    ...newResult({ round: "QF", won: false }, "mate"),
    recorded_at: "2999-01-01T00:00:00.000Z",
  };
  const loser = { ...winner, won: true, recorded_by: "me", recorded_at: "2025-05-03T08:00:00.000Z" };
  const row = { id: "r", event_id: "e", opponent: null, score: null, payload: null, recorded_by: null };
  const [chosen] = resolved(
    { ...row, ...loser } as never,
    { winner: { ...row, ...winner } as never },
    "me",
  )(aGroup("")).results;
  // One millisecond after the winner's time, since that lies later than the present.
  expect(chosen).toMatchObject({ won: true, recorded_at: "2999-01-01T00:00:00.001Z" });
});
