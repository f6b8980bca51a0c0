/*
 * Runs the loaders against a test server and its table oetv_player_matches, seen from both sides
 * of the same matches. Helper played writes two rows per match, the win of "NU1" and the loss of
 * "NU2", and the discarded flag sits on the losing row. The first test fills the table and checks
 * balance, own list and opponents' list; the second makes the table answer with status 500. Its
 * fault is set last, so the data of the first test is read before it.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, insert } = await startSignedIn();
/**
 * A static import would be evaluated before the await above, so the module is loaded dynamically
 * once the server has started.
 */
const { eigeneStreichungen, gegnerStreichungen, streichbilanz } = await import("./load-discards");
afterAll(() => server.close());

const [me, rival] = ["NU1", "NU2"];
/**
 * The winner's row keeps discarded false even when the loss is discarded, so a test passes only if
 * the flag is read from the opponent's row.
 */
const played = (match_key: string, played_on: string, single: boolean, discarded: boolean) => [
  {
    ...{ match_key, played_on, single, player_id: me, opponent_id: rival, opponent_name: "Eva Huber" },
    ...{ won: true, discarded: false, result: "6:4 6:4" },
  },
  {
    ...{ match_key, played_on, single, player_id: rival, opponent_id: me, opponent_name: "Anna" },
    ...{ won: false, discarded, result: "4:6 4:6", event: "Open", opponent_rank: 5.2, fed_rank_delta: 0.12 },
  },
];

test("a discarded loss stands in the loser's list and takes nothing from the winner's record", async () => {
  await insert(
    "oetv_player_matches",
    ...played("a", "2024-12-31", true, true),
    ...played("b", "2025-01-01", true, true),
    ...played("c", "2025-12-31", false, true),
    ...played("d", "2025-06-01", true, false),
  );
  expect(await streichbilanz(rival)).toMatchObject({ partien: 4, niederlagen: 4, gestrichen: 3 });
  expect(await streichbilanz("NU9")).toBeNull();
  const own = await eigeneStreichungen(rival);
  expect(own.map(({ matchKey }) => matchKey)).toEqual(["c", "b", "a"]);
  expect(own[0]).toMatchObject({ playedOn: "2025-12-31", event: "Open", gegner: "Anna", delta: 0.12 });

  const keys = async (...period: [(number | null)?, ("einzel" | "doppel")?]) => {
    const found = await gegnerStreichungen(` ${me} `, ...period);
    return [found?.siege, found?.zeilen.map(({ match_key }) => match_key).join("")];
  };
  // All four wins find their counterpart, but "d" was not discarded. For 2025 match "a" drops out
  // by one day, and for singles the doubles match "c" does, which leaves three wins each time.
  expect(await keys()).toEqual([4, "cba"]);
  expect(await keys(2025)).toEqual([3, "cb"]);
  expect(await keys(null, "einzel")).toEqual([3, "ba"]);
  expect(await gegnerStreichungen(" ")).toBeNull();
});

test("what cannot be read counts as nothing, except among the opponents", async () => {
  server.faults.set("oetv_player_matches", { status: 500 });
  expect(await streichbilanz(rival)).toBeNull();
  expect(await eigeneStreichungen(rival)).toEqual([]);
  await expect(gegnerStreichungen(me)).rejects.toThrow();
});
