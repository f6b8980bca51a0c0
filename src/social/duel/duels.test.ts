/*
 * Runs the duel loading against a test backend and checks two pure helpers without it. The first
 * two tests insert rows, build cards with aCard and follow them through loadDuels, one by way of
 * federation matches and one by way of draws and rankings. The last two cover the choice of a
 * partner from draw rows and the splitting of large ranking reads.
 */
import { afterAll, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { FeedPost } from "../posts/types";

const { server, account, insert } = await startSignedIn();
/**
 * Loaded dynamically because static imports are evaluated before the body of this module, and so
 * before startSignedIn has finished.
 */
const { loadDuels } = await import("./duels");
const { gltaPartnerAusZeilen, holeRanglistenVollstaendig } = await import("./glta-duels");
afterAll(() => server.close());

const aCard = (id: string, more: Partial<FeedPost>) =>
  ({
    id,
    kind: "result",
    authorId: account,
    authorOetvPlayerId: null,
    playedOn: "2025-06-14",
    won: true,
    ...more,
  }) as FeedPost;

/**
 * The defaults fit the "singles" card. Each test row changes just what should make it match or
 * fail.
 */
const aRow = (more: object) => ({
  player_id: "NU1",
  played_on: "2025-06-14",
  opponent_name: "Huber Eva",
  result: "6:4 6:3",
  won: true,
  single: true,
  fed_rank: 6,
  opponent_rank: 5,
  fed_rank_delta: -0.2,
  ...more,
});

// Row a has other sets, b another player, d another opponent and e is the doubles, so "singles"
// must end up with c although a comes first by match_key.
test("a card takes the row of its very match among those of the day", async () => {
  await insert(
    "oetv_player_matches",
    aRow({ match_key: "a", result: "6:0 6:0" }),
    aRow({ match_key: "b", player_id: "NU2", fed_rank: 9 }),
    aRow({ match_key: "c" }),
    aRow({ match_key: "d", opponent_name: "Moser Lea" }),
    aRow({ match_key: "e", opponent_name: "Pichler Jan", single: false, partner_name: " ", partner_rank: 7 }),
  );
  // An authorId other than the account keeps these cards off the path for the user's own matches.
  const official = { authorId: "somebody", authorOetvPlayerId: "NU1", resultKey: "oetv:x" };
  const duels = await loadDuels(
    [
      aCard("singles", { ...official, opponentName: "Hubér  Eva", scoreSummary: "6-4 6-3" }),
      aCard("doubles", { ...official, opponentName: "Pichler Jan / Ott Kim", scoreSummary: null }),
      aCard("other outcome", { ...official, opponentName: "Huber Eva", won: false, scoreSummary: null }),
      aCard("not linked", { ...official, authorOetvPlayerId: null, opponentName: "Huber Eva" }),
    ],
    account,
  );
  // "other outcome" fails because the rows of Huber Eva are won and the card is lost; "not linked"
  // has no player id to search by.
  expect([...duels.keys()]).toEqual(["singles", "doubles"]);
  expect(duels.get("singles")).toMatchObject({ autorItn: 6, gegnerItn: 5, delta: -0.2, coup: true });
  // Ratings of 6 against 5 give the author about 17.7%, and winning from there makes coup true.
  expect(duels.get("singles")?.erwartung).toBeCloseTo(0.177, 3);
  // One partner's rating is missing, so nobody knows how strong the pairs were.
  expect(duels.get("doubles")).toMatchObject({ autorPartner: null, autorPartnerItn: 7, erwartung: null });
});

test("a GLTA doubles card learns its partner from the draws, and the chance from points", async () => {
  const side = (...names: string[]) => ({ names });
  await server.db.query("update profiles set glta_player_name = 'Anna Gruber' where id = $1", [account]);
  await insert("glta_draw_matches", {
    ...{ tournament_guid: "t", draw_no: 2, round: 1, match_idx: 0, sets: [] },
    side_top: side("Eva Huber", "Ida Berger"),
    side_bottom: side("Mia Moser", "Anna Gruber"),
  });
  // Weak pair against strong pair: 400 points for both authors' side players, 4000 for both
  // opponents.
  const ranked = [
    ["Anna Gruber", 400],
    ["Mia Moser", 400],
    ["Eva Huber", 4000],
    ["Ida Berger", 4000],
  ];
  await insert(
    "glta_rankings",
    ...ranked.map(([name, points]) => ({
      ...{ pub: 1, category: 1, category_label: "Women Singles", name, points, profile_guid: name },
      player_no: name,
    })),
  );
  // The card names the opponents in the reverse order of the draw, so the pair has to be compared
  // regardless of order.
  const card = aCard("d", {
    resultKey: "glta:x",
    opponentName: "Ida Berger / Eva Huber",
    scoreSummary: "6:4 6:4",
  });
  const walkover = aCard("w", { ...card, id: "w", scoreSummary: "w.o." });
  const duels = await loadDuels([card, walkover], account);
  // The walkover differs from the card in id and score only, and gets no duel.
  expect([...duels.keys()]).toEqual(["d"]);
  expect(duels.get("d")).toMatchObject({ autorPartner: "Mia Moser", gegnerPartner: "Eva Huber", coup: true });
  expect(duels.get("d")?.erwartung).toBeCloseTo(0.1795, 4);
});

test("two different partners against the same pair are none", () => {
  const pair = { names: ["Eva Huber", "Ida Berger"] };
  const draw = (partner: string) => ({ side_top: { names: ["Anna Gruber", partner] }, side_bottom: pair });
  const partner = (...draws: ReturnType<typeof draw>[]) =>
    gltaPartnerAusZeilen(draws, "Anna Gruber", ["Ida Berger", "Eva Huber"]);
  // Both spellings fold to one key, so they count as one partner, and the later spelling replaces
  // the earlier. Two different names leave no answer.
  expect(partner(draw("Mia Moser"), draw("MIA MOSER"))).toBe("MIA MOSER");
  expect(partner(draw("Mia Moser"), draw("Lea Ott"))).toBeNull();
});

test("an answer that may have been cut off is asked for in halves", async () => {
  const fetch = vi.fn(async (names: readonly string[]) => names.flatMap((name) => [name, name]));
  const rows = await holeRanglistenVollstaendig(["a", "b", "c", "d", "e"], fetch, 3, 6);
  expect(rows.sort().join("")).toBe("aabbccddee");
  // Blocks of three give "abc" and "de". The first returns 6 rows, exactly the cap, so it is asked
  // again as "ab" and "c"; "de" returns 4 and stands. The rows of the full answer must be dropped,
  // or a, b and c would appear twice.
  expect(fetch.mock.calls.map(([names]) => names.join(""))).toEqual(["abc", "de", "ab", "c"]);
});
