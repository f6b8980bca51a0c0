/*
 * Tests how points in doubles are credited to the members of a team. Short scripts are expanded
 * into event logs, and the service points counted for each member show who was taken to be
 * serving; a last test covers shots with a named player.
 */
import { expect, test } from "vitest";
import { derivePersonStats } from "./person-stats";
import { shortLog, testLog, testRules } from "./test-log";
import type { BySlot, MatchEvent, Member, PointOutcome } from "./types";

/**
 * Member 1 serves first for P1 and member 0 for P2, so a mix-up of the two teams' orders shows.
 */
const doubles = { firstServers: { P1: 1, P2: 0 } };
const SIX_ALL = "ab".repeat(6);

/** Service points of P1's members, then of P2's. */
const servicePoints = (log: MatchEvent[], firstServers: BySlot<number> = doubles.firstServers): number[] => {
  const { perTeam } = derivePersonStats(testRules({ doubles: { firstServers } }), log)!;
  return [...perTeam.P1.members, ...perTeam.P2.members].map((member) => member.servicePointsTotal);
};

test("singles have no members", () => {
  expect(derivePersonStats(testRules(), shortLog("a"))).toBeNull();
});

// After twelve games to love each member has served 12 points. In the tiebreak P1's member 1
// serves one point, then P2's member 0 two, then P1's member 0 two, which gives 14, 13, 14, 12.
test.each([
  ["first game", "a", [0, 4, 0, 0]],
  ["second game", "a 22", [0, 4, 2, 0]],
  ["third game", "ab 1", [1, 4, 4, 0]],
  ["fourth game", "aba 1", [4, 4, 4, 1]],
  ["first point of a tiebreak", `${SIX_ALL}1`, [12, 13, 12, 12]],
  ["second and third point", `${SIX_ALL}121`, [12, 13, 14, 12]],
  ["fourth and fifth point", `${SIX_ALL}12121`, [14, 13, 14, 12]],
  ["next set goes on in turn", "abaaaaa 1", [8, 8, 8, 5]],
  ["wrong first server corrected", "1 C 111 a", [0, 5, 3, 0]],
])("service turns: %s", (_name, script, expected) => {
  expect(servicePoints(shortLog(script))).toEqual(expected);
});

test("shots belong to the member named last", () => {
  const winner = (actorPlayerRef?: Member): PointOutcome => ({
    type: "point_outcome",
    actor: "P1",
    actorRole: "server",
    action: "winner",
    serveNumber: 1,
    actorPlayerRef,
  });
  // The first winner names nobody, so it is attributable but not attributed. The third moves from
  // member 0 to member 1, and the later wing annotation must not undo that.
  const log = testLog(
    winner(),
    winner(0),
    winner(0),
    { type: "annotation", targetEventId: "e3", annotationKind: "actor_player", value: 1 },
    { type: "annotation", targetEventId: "e3", annotationKind: "wing", value: "forehand" },
  );
  const { P1 } = derivePersonStats(testRules({ advancedStats: true, doubles }), log)!.perTeam;
  expect(P1).toMatchObject({ attributable: 3, attributed: 2, members: [{ winners: 1 }, { winners: 1 }] });
});
