/*
 * Checks which bindings of a match reach the setup: setting it up again merges all of them with
 * the match's id, while setting up anew takes just the first complete one.
 */
import { expect, test } from "vitest";
import { aMatch } from "@/store/match-builder";
import { setupAgain, setupAnew } from "./setup-params";

const OETV = { oetv_tournament_id: "t", oetv_match_key: "m" };
const GLTA = { glta_fixture: { tournamentGuid: "g", drawNo: 3, round: 2, matchIdx: 0 } };
const GLTA_PARAMS = { gltaGuid: "g", gltaDraw: "3", gltaRound: "2", gltaMatch: "0" };
const OWN = { tournament_id: "o", tournament_event_id: "e", tournament_round: "QF" } as const;

test("a match set up again keeps all it belongs to", () => {
  expect(setupAgain(aMatch({ ...GLTA, ...OWN }))).toEqual({
    vorlage: "match",
    ...GLTA_PARAMS,
    tournamentId: "o",
    eventId: "e",
    round: "QF",
  });
});

// The last row has a tournament id but no match key; such half a binding counts for nothing.
test.each([
  [
    { ...OETV, ...OWN },
    { oetvTid: "t", oetvKey: "m" },
  ],
  [{ ...GLTA, ...OWN }, GLTA_PARAMS],
  [{ oetv_tournament_id: "t" }, {}],
])("a discarded match leads to what it was played for", (binding, params) => {
  expect(setupAnew(aMatch(binding))).toEqual(params);
});
