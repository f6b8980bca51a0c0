/*
 * Runs the friends board against a test server with a signed-in account, and checks the bar widths
 * on plain numbers. The first test builds on itself: friends, player numbers and ratings are added
 * step by step, and the board is read again after each stage.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { signIn } from "../../../server/testing";

const { server, account, insert } = await startSignedIn();
/**
 * Imported here and not at the top, since static imports would be evaluated before the server has
 * started.
 */
const { barWidth, friendsBoard } = await import("./friends-board");
const { getOetvStanding } = await import("@/federation/oetv/mirror");
afterAll(() => server.close());

/**
 * The new person sends the request and it counts as accepted. Without an ITN no rating row is
 * written, which is how Cem has a number but no rating; Eva has neither, and both stay off the
 * board.
 */
async function befriend(name: string, playerId: string | null, itn?: number): Promise<void> {
  const { id } = await signIn(server, `${name}@example.org`, name);
  await server.db.query("update profiles set oetv_player_id = $2 where id = $1", [id, playerId]);
  await insert("friendships", { requester_id: id, addressee_id: account, status: "accepted" });
  if (itn) await insert("oetv_player_stats", { player_id: playerId, fed_rank: itn });
}

const shown = async () => (await friendsBoard()).map(({ name, itn, ich }) => [ich ? "ich" : name, itn]);

test("the user stands among the friends whose ITN is known, the best first", async () => {
  expect(await friendsBoard()).toEqual([]);
  await befriend("Ben", "NU2", 4.1);
  await befriend("Ada", "NU3", 6.5);
  await befriend("Cem", "NU4");
  await befriend("Eva", null);
  expect(await shown()).toEqual([
    ["Ben", 4.1],
    ["Ada", 6.5],
  ]);

  await server.db.query("update profiles set oetv_player_id = 'NU1' where id = $1", [account]);
  await insert("oetv_player_stats", { player_id: "NU1", fed_rank: 9 });
  // The user now has two values, 9 and 5. The board must take the 5 from the standings, which puts
  // them between 4.1 and 6.5; the 9 would put them last.
  await insert("oetv_standings", { user_id: account, captured_on: "2026-05-01", itn: 5 });
  getOetvStanding.verwerfen();
  expect(await shown()).toEqual([
    ["Ben", 4.1],
    ["ich", 5],
    ["Ada", 6.5],
  ]);

  // Nobody there would take a board away that is shown.
  for (const table of ["friendships", "profiles", "oetv_player_stats"]) {
    // One table fails at a time, and clearing the fault afterwards keeps it from hiding what the
    // next one does.
    server.faults.set(table, { status: 500 });
    await expect(friendsBoard(), table).rejects.toThrow();
    server.faults.clear();
  }
});

test("bars reach from the whole line down to a tenth", () => {
  // The best ITN, 4, gets 100 and the worst, 6, gets 10. The 5 lies halfway, so 10 + 90 / 2 = 55.
  // A single row has no range to divide by and must still fill the line.
  const rows = [4, 5, 6].map((itn) => ({ profileId: `${itn}`, name: "", itn, ich: false }));
  expect(rows.map(({ itn }) => barWidth(itn, rows))).toEqual([100, 55, 10]);
  expect(barWidth(4, rows.slice(0, 1))).toBe(100);
});
