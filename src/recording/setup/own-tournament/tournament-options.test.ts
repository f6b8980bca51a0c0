/*
 * Checks the way from tournaments to options, with the events built by aGroup from a string of
 * played rounds.
 */
import { expect, test } from "vitest";
import type { Tournament } from "@/store/tournament";
import { aGroup } from "@/tournaments/event-builder";
import { turnierOptionen } from "./tournament-options";

test("matches can belong to the open events of the user's tournaments", () => {
  const tournament = (id: string, fields: Partial<Tournament> = {}): Tournament => ({
    id,
    name: id,
    status: "active",
    events: [
      aGroup("", { participant_name: " Eva " }),
      aGroup("RR1+ RR2+ RR3+"),
      aGroup("", { archived: true }),
    ],
    owner_profile_id: "me",
    created_at: "2025-05-03",
    synced: true,
    ...fields,
  });
  // Each tournament brings three events, of which only the unplayed one may appear, at RR1 and
  // with its participant's name trimmed. "over" is finished and "yours" has another owner, while a
  // null owner is accepted.
  const options = turnierOptionen(
    [
      tournament("mine"),
      tournament("over", { status: "finished" }),
      tournament("yours", { owner_profile_id: "you" }),
      tournament("nobody's", { owner_profile_id: null }),
    ],
    "me",
  );
  expect(options.map(({ turnierId, round, participant }) => [turnierId, round, participant])).toEqual([
    ["mine", "RR1", "Eva"],
    ["nobody's", "RR1", "Eva"],
  ]);
});
