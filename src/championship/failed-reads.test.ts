/*
 * Breaks the read of one table on the demo backend and checks that the loader which needs it
 * rejects instead of returning something empty. The backend, the sign-in and the team are shared
 * by all cases, so the faults are cleared after each one.
 */
import { afterAll, afterEach, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";

const demo = await startDemo();
await demo.signIn("lena");
const { rows } = await demo.server.db.query<{ team_id: string }>("select team_id from mm_begegnung_info");
const team = rows[0]!.team_id;
afterEach(() => demo.server.faults.clear());
afterAll(() => demo.server.close());

test.each<[string, () => Promise<unknown>]>([
  // No list, no captains.
  ["mm_team_players", async () => (await import("./team/load-captains")).loadCaptainTeams()],
  ["mm_captains", async () => (await import("./team/load-captains")).loadCaptainTeams()],
  // No matches, nobody who has answered, nobody who leads the team.
  ["mm_meetings", async () => (await import("./days/matrix/load-matrix")).matrixLaden(team)],
  ["mm_antworten", async () => (await import("./days/matrix/load-matrix")).matrixLaden(team)],
  ["mm_meine_mannschaften", async () => (await import("./planning/squad/load-squad")).loadSquad(team)],
  // A season that has not begun.
  ["mm_meetings", async () => (await import("./planning/cockpit/load-cockpit")).loadCockpit(team)],
])("without %s a screen says that it could not be loaded, not that there is nothing", async (table, load) => {
  // The first load runs without a fault and shows that the loader works, so the later rejection
  // comes from the broken table.
  expect(await load()).toBeTruthy();
  // Without this the second load could be answered from what the first one left in a memo and
  // never meet the fault.
  (await import("@/backend/memo")).leereAlleMemos();
  demo.server.faults.set(table, { on: "read", status: 500 });
  await expect(load()).rejects.toBeTruthy();
});
