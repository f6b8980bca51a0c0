/*
 * Checks which round comes next in an event and which events are offered for a new match. Played
 * rounds are written as a short string, which the helper splits at blanks: the last character is
 * the outcome, the rest the round. An empty string yields no results, so the event has not begun.
 */
import { expect, test } from "vitest";
import type { TournamentRoundCode } from "@/store/types";
import type { Tournament, TournamentEvent } from "@/tournaments/tournament";
import { naechsteRunde, turnierOptionen } from "./next-round";

/** "RR1+ SF-": won the first group match, lost the semi-final. */
const event = (played: string, fields: Partial<TournamentEvent> = {}): TournamentEvent => ({
  id: "e",
  label: "Doppel",
  discipline: "doubles",
  format: "round_robin",
  rating_system: "itn",
  results: played
    .split(" ")
    .filter(Boolean)
    .map((result) => ({ round: result.slice(0, -1) as TournamentRoundCode, won: result.endsWith("+") })),
  ...fields,
});

const finals = { rr_has_finals: true };
/**
 * Three players mean two group rounds, after which the table below expects the final without a
 * semi-final.
 */
const three = { rr_has_finals: true, group_size: 3 };

// Gaps are filled first: "RR2- RR3+" leads back to RR1, and "R16+ SF+" to QF. A group defeat does
// not end the way to the finals, but a lost semi-final does. The last row has no finals, so
// nothing follows the group.
test.each([
  ["", { format: "knockout", draw_size: 16 }, "R16"],
  ["R16+", { format: "knockout", draw_size: 16 }, "QF"],
  ["R16+ QF-", { format: "knockout", draw_size: 16 }, null],
  ["", { format: "knockout", draw_size: 2 }, "F"],
  ["R16+ SF+", { format: "knockout", draw_size: 16 }, "QF"],
  ["RR1+ RR2-", finals, "RR3"],
  ["RR2- RR3+", finals, "RR1"],
  ["RR1+ RR2- RR3+", finals, "SF"],
  ["RR1+ RR2- RR3+", { ...finals, rr_finals_out: true }, null],
  ["RR1+ RR2- RR3+ SF+", finals, "F"],
  ["RR1+ RR2- RR3+ SF-", finals, null],
  ["RR1+ RR2- RR3+ SF+ F-", finals, null],
  ["RR1+ RR2+", three, "F"],
  ["RR1+ RR2- RR3+", {}, null],
] as const)("after %j in %j comes %s", (played, fields, round) =>
  expect(naechsteRunde(event(played, fields))).toBe(round),
);

test("matches can belong to the open events of the user's tournaments", () => {
  const tournament = (id: string, fields: Partial<Tournament> = {}): Tournament => ({
    id,
    name: id,
    status: "active",
    events: [
      event("", { participant_name: " Eva " }),
      event("RR1+ RR2+ RR3+"),
      event("", { archived: true }),
    ],
    owner_profile_id: "me",
    created_at: "2025-05-03",
    synced: true,
    ...fields,
  });
  // One tournament drops out for its status, one for its owner; a tournament without an owner
  // still counts as the user's.
  const options = turnierOptionen(
    [
      tournament("mine"),
      tournament("over", { status: "finished" }),
      tournament("yours", { owner_profile_id: "you" }),
      tournament("nobody's", { owner_profile_id: null }),
    ],
    "me",
  );
  // One option per tournament remains: the second event has played its whole group and has no
  // finals, the third is archived.
  expect(options.map(({ turnierId, round, participant }) => [turnierId, round, participant])).toEqual([
    ["mine", "RR1", "Eva"],
    ["nobody's", "RR1", "Eva"],
  ]);
});
