/*
 * Pins down which questions an event raises in a given state. The tables run short result strings
 * through the builders and deriveEventState, and compare what is asked as one line of text. Two
 * further tests cover the order of the results and the merging of a team's rows.
 */
import { expect, test } from "vitest";
import type { TournamentEvent } from "@/store/tournament";
import type { SharedResultRow } from "@/sync/shared-tournaments/shared-cache";
import { aGroup, aKnockout } from "../event-builder";
import { deriveEventState } from "./event-state";

/** What the card asks of the user, the next round by its code. */
function todos(event: TournamentEvent): string {
  // Without sharing there can be no conflicts, so hasTodo must agree with the five flags listed
  // below.
  const state = deriveEventState(event, { shared: null }, [], null);
  const asked = [
    state.showNextRound && state.nextRound,
    state.showConsolation && "consolation?",
    state.showRrWinnerQ && "winner?",
    state.showRrFinalsOut && "missed?",
    state.showBooking && "book",
  ].filter(Boolean);
  expect(state.hasTodo).toBe(asked.length > 0);
  return asked.join(" ");
}

const consolation = { has_consolation: true };
const finals = { rr_has_finals: true };
const itn = { rating_system: "itn" } as const;

// Played to the end, the same event asks for booking or for nothing: "R16+ QF-" gives "book", but
// with the rating system itn, or once booked, an empty string.
test.each<[string, Partial<TournamentEvent>, string]>([
  ["", { draw_size: 16 }, "R16"],
  ["R16+", { draw_size: 16 }, "QF"],
  ["R16+ QF-", { draw_size: 16 }, "book"],
  ["R16+ QF-", { draw_size: 16, ...itn }, ""],
  ["R16+ QF-", { draw_size: 16, booked: true }, ""],
  ["R32-", consolation, "consolation?"],
  ["R32-", { ...consolation, consolation: "lost" }, "book"],
])("a knock-out after %j in %j asks for %j", (played, fields, asked) =>
  expect(todos(aKnockout(played, fields))).toBe(asked),
);

// Two questions can stand together: after a full group with finals the next round is offered along
// with "missed?", until a semi-final or final is entered. In a group of three, two matches
// complete it and the final follows at once.
test.each<[string, Partial<TournamentEvent>, string]>([
  ["RR1+ RR2-", {}, "RR3"],
  ["RR1+ RR3-", {}, "RR2"],
  ["RR1+ RR2+ RR3-", {}, "winner?"],
  ["RR1+ RR2+ RR3-", { rr_winner: false }, "book"],
  ["RR1+ RR2+ RR3+", {}, "book"],
  ["RR1+ RR2+ RR3-", finals, "SF missed?"],
  ["RR1+ RR2+ RR3- SF+", finals, "F"],
  ["RR1+ RR2+ RR3- SF-", { ...finals, ...itn }, ""],
  ["RR1+ RR2+", { ...finals, group_size: 3 }, "F missed?"],
])("a group after %j in %j asks for %j", (played, fields, asked) =>
  expect(todos(aGroup(played, fields))).toBe(asked),
);

test("an event shows its rounds in the order in which they are played, whichever came first", () => {
  const { evEff } = deriveEventState(aGroup("F- RR2+ SF+ RR1-"), { shared: null }, [], null);
  expect(evEff.results.map(({ round }) => round)).toEqual(["RR1", "RR2", "SF", "F"]);
});

test("a team sees each other's results, decisions and contradictions", () => {
  // The user's win and the mate's loss concern the same round. The mate's row is an hour newer and
  // is the one shown, yet the contradiction is still reported.
  const event = aGroup("", {
    scope: "team",
    results: [
      { id: "1", round: "RR1", won: true, recorded_by: "me", recorded_at: "2025-05-03T08:00:00.000Z" },
    ],
  });
  const row: SharedResultRow = {
    id: "2",
    event_id: event.id,
    round: "RR1",
    won: false,
    opponent: null,
    score: null,
    payload: null,
    recorded_by: "mate",
    recorded_at: "2025-05-03T09:00:00.000Z",
  };
  const decision = { ...row, id: "3", round: "META", won: null, payload: { kind: "rr_winner", value: true } };
  const shared = { id: "s", role: "owner" } as const;
  const state = deriveEventState(event, { shared }, [row, decision as SharedResultRow], "me");
  // The META row sets rr_winner and does not appear among the results.
  expect(state.evEff).toMatchObject({ rr_winner: true, results: [{ won: false, recorded_by: "mate" }] });
  expect(state.conflicts).toHaveLength(1);
  expect(state.hasTodo).toBe(true);
});
