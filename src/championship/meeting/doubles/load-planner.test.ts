/*
 * Runs the planner against a demo backend and checks that live results of the singles set the
 * score that the doubles start from, while a live doubles result leaves it unchanged. Entries pile
 * up through the test, so the order of its steps matters.
 */
import { afterAll, expect, test, vi } from "vitest";
import { startDemo } from "@/backend/test-backend";

const demo = await startDemo();
afterAll(async () => {
  vi.unstubAllEnvs();
  await demo.server.close();
});

test("the doubles are planned for the score of the singles that the team has entered itself", async () => {
  const { loadPlanner } = await import("./load-planner");
  const { liveSetzen } = await import("../live/live-scores");
  await demo.signIn("lena");
  const { rows } = await demo.server.db.query<{ meeting: string; team: string; side: 1 | 2 }>(
    `select meeting_id as meeting, team_id as team, case when team_home_id = team_id then 1 else 2 end as side
      from mm_begegnung_info join mm_meetings using (meeting_id)`,
  );
  const { meeting, team, side } = rows[0]!;
  const enter = (match: number, winner: 1 | 2) => liveSetzen(meeting, match, [], winner);
  const score = async () => {
    const { standStart, basis, offen } = (await loadPlanner(meeting, team))!.day!;
    return { standStart, basis, offen };
  };
  for (const match of [1, 2, 3, 4]) await enter(match, side);
  // Four of five singles are in, so the score is not known yet and counts as floor(5 / 2) = 2, not
  // as the four wins entered.
  expect(await score()).toEqual({ standStart: 2, basis: 5, offen: 2 });
  await enter(5, side === 1 ? 2 : 1);
  expect(await score()).toEqual({ standStart: 4, basis: 5, offen: 2 });
  // The doubles are all sent in at once.
  await enter(6, side);
  expect(await score()).toEqual({ standStart: 4, basis: 5, offen: 2 });
});
