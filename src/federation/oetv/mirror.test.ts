/*
 * Checks against a test backend when the list of own matches is kept and when it is loaded anew.
 * The clock is moved by hand, since the list is first questioned after a minute.
 */
import { afterAll, afterEach, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, insert, account } = await startSignedIn();
const { listOetvMatches } = await import("./mirror");
afterEach(() => vi.restoreAllMocks());
afterAll(() => server.close());

test("a career is read again only when the federation has changed something in it", async () => {
  const match = { user_id: account, played_on: "2026-05-01", has_won: true, sets_won: 2, itn_after: 5.123 };
  await insert("oetv_matches", { ...match, match_key: "1" }, { ...match, match_key: "2", itn_after: null });
  const first = await listOetvMatches();
  expect(first).toHaveLength(2);

  let minutes = 0;
  // Kept before the spy replaces it; the mock would otherwise call itself.
  const now = Date.now;
  vi.spyOn(Date, "now").mockImplementation(() => now() + 61_000 * minutes);
  const later = () => {
    minutes += 1;
    return listOetvMatches();
  };
  server.faults.set("oetv_matches", { on: "read", status: 500 });
  // The very same array must come back, although reading the table would now fail.
  expect(await later()).toBe(first);

  server.faults.clear();
  await server.db.query("update oetv_matches set itn_after = 5.1 where match_key = '2'");
  expect((await later()).map(({ itn_after }) => itn_after)).toEqual([5.123, 5.1]);
  // Each pass changes another column, and each must be noticed. The new day also moves the match
  // to the front, so its place is not checked.
  for (const change of [{ result: "6:4 6:3" }, { played_on: "2026-05-02" }, { allowed_to_discard: false }]) {
    const [[column, value]] = Object.entries(change) as [[string, unknown]];
    await server.db.query(`update oetv_matches set ${column} = $1 where match_key = '2'`, [value]);
    expect(await later()).toContainEqual(expect.objectContaining({ match_key: "2", ...change }));
  }
});
