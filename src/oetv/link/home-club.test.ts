/*
 * Runs the remembering of a linked player's club against a demo backend with a signed-in account,
 * and reads the home club straight from the database instead of through the app's own code.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, insert, account } = await startSignedIn();
const { vereinAusVerknuepfungMerken } = await import("./home-club");
afterAll(() => server.close());

const hall = { clubName: "TC Hall", federation: "TTV" };
const homeClub = async () =>
  (await server.db.query<{ home_club: string }>("select home_club from profiles where id = $1", [account]))
    .rows[0]?.home_club;

// Each test starts with one known club, no followed clubs and no home club, whatever the one
// before left behind.
beforeEach(async () => {
  server.faults.clear();
  await server.db.exec(
    "truncate mm_clubs, mm_meine_vereine_extra cascade; update profiles set home_club = null",
  );
  await insert("mm_clubs", { fed: "TTV", club_nr: "1", name: "TC Hall" });
});

// The second call finds the club that the first one followed. TC Wels is not among the known
// clubs, so nothing is remembered for it.
test("the linked player's club becomes the home club and is followed once", async () => {
  expect(await vereinAusVerknuepfungMerken(hall)).toBe("gemerkt");
  expect(await homeClub()).toBe("TC Hall");
  expect(await vereinAusVerknuepfungMerken(hall)).toBe("schon");
  expect(await vereinAusVerknuepfungMerken({ ...hall, clubName: "TC Wels" })).toBe("unbekannt");
});

test("a home club that the user chose stays", async () => {
  await server.db.exec("update profiles set home_club = 'TC Imst'");
  expect(await vereinAusVerknuepfungMerken(hall)).toBe("gemerkt");
  expect(await homeClub()).toBe("TC Imst");
});
