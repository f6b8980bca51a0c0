/*
 * Follows inserted match rows through the loaders to the cards, duels and round names that the
 * views make of them. The tests share one database, so the later ones delete the match rows first.
 * The second test also relies on the profile that the first one links to the player me.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { gltaFixtureRef } from "@/draw-matches/glta-fixture";
import { type Translate, translate } from "@/i18n/translate";
import { oetvRoundText } from "@/matches/round-labels";

const { server, insert, account } = await startSignedIn();
/**
 * Imported dynamically, because static imports would be evaluated before startSignedIn has run.
 */
const { loadGltaDossier } = await import("./load-glta-player");
const { duelsWith, matchesOf, tournamentsOf } = await import("./glta-view");
const { loadGltaStanding } = await import("./standing");
const { loadGltaFixture } = await import("@/draw-matches/load-glta-fixture");
const { gltaEinordnung } = await import("@/glta/draw/match-state");
const { favoriteUpcoming } = await import("@/social/favorites/pulse");
const { addFavorite } = await import("@/social/favorites/favorites");
afterAll(() => server.close());

/**
 * Returns the key itself, so the tests that use it do not depend on the wording of a language.
 */
const t = ((key: string) => key) as Translate;

test("a player of the tour against the user, in singles and in doubles", async () => {
  await server.db.query(
    "update profiles set glta_player_ref = 'me', glta_player_name = 'Anna Gruber' where id = $1",
    [account],
  );
  const side = (won: boolean, ...names: string[]) => ({ names, won });
  // Draw 2 keeps this singles label as well, yet its match, with two names a side, is expected
  // among the doubles.
  const match = {
    tournament_guid: "t",
    draw_label: "Men's Singles B",
    round: 1,
    match_idx: 0,
    sets: [{ top: 6, bottom: 1 }],
  };
  await insert("glta_tournaments", { guid: "t", kind: "tournament", title: "Cup", date_from: "2026-05-01" });
  // Ida beats Anna and Eva in singles and loses to Anna in doubles; Anna beats Eva in singles. No
  // player ids are given, so the names have to tell who played.
  await insert(
    "glta_draw_matches",
    { ...match, draw_no: 1, side_top: side(true, "Ida Egger"), side_bottom: side(false, "Anna Gruber") },
    {
      ...match,
      draw_no: 2,
      side_top: side(false, "Ida Egger", "Eva"),
      side_bottom: side(true, "Anna Gruber", "Mia"),
    },
    { ...match, draw_no: 3, side_top: side(true, "Ida Egger"), side_bottom: side(false, "Eva") },
    { ...match, draw_no: 4, side_top: side(true, "Anna Gruber"), side_bottom: side(false, "Eva") },
  );
  const dossier = await loadGltaDossier({ name: "Ida Egger", guid: null });
  // The record is the user's, not Ida's: Anna lost draw 1, hence 0 to 1, and won draw 2, hence 1
  // to 0.
  expect(duelsWith(dossier, "einzel", t)).toMatchObject({ wins: 0, losses: 1 });
  expect(duelsWith(dossier, "doppel", t)).toMatchObject({ wins: 1, losses: 0 });
  // Eva is the common opponent, met by Ida in draw 3 and by Anna in draw 4.
  expect(dossier.common?.list.map(({ name }) => name)).toEqual(["Eva"]);
  // Here the record is Ida's: draws 1 and 3 won in singles, draw 2 lost in doubles.
  expect(tournamentsOf(matchesOf(dossier, t), dossier, t)).toMatchObject([
    {
      title: "Cup",
      date: "2026-05-01",
      einzel: { siege: 2, niederlagen: 0 },
      doppel: { siege: 0, niederlagen: 1 },
    },
  ]);

  // The standing counts the same two singles under 2026, the year of the tournament's date_from,
  // which is the only date inserted.
  const { jahre } = await loadGltaStanding({ name: "Ida Egger", guid: null });
  expect(jahre.einzel).toEqual([{ jahr: "2026", bilanz: { siege: 2, niederlagen: 0, partien: 2 } }]);

  // In the user's own dossier there is nobody to compare with, so these are null and not empty
  // records. The name in lower case must not hide that it is the user.
  const own = await loadGltaDossier({ name: "anna gruber", guid: "me" });
  expect([own.me, own.common, duelsWith(own, "einzel", t)]).toEqual([null, null, null]);
});

test("players who share a name share no matches", async () => {
  const anna = (guid: string, won: boolean) => ({ names: ["Anna Gruber"], player_ids: [guid], won });
  const eva = (won: boolean) => ({ names: ["Eva Auer"], player_ids: ["eva"], won });
  // No tournament row is inserted for n, and its matches must count all the same.
  const match = { tournament_guid: "n", draw_no: 1, round: 1, sets: [{ top: 6, bottom: 1 }] };
  await server.db.exec("delete from glta_draw_matches");
  await insert(
    "glta_draw_matches",
    { ...match, match_idx: 0, side_top: anna("me", true), side_bottom: eva(false) },
    { ...match, match_idx: 1, side_top: anna("other", false), side_bottom: eva(true) },
    { ...match, match_idx: 2, side_top: anna("other", true), side_bottom: anna("me", false) },
  );
  const record = async (name: string, guid: string) => {
    const dossier = await loadGltaDossier({ name, guid });
    const duels = duelsWith(dossier, "einzel", t);
    return [matchesOf(dossier, t).length, duels && [duels.wins, duels.losses]];
  };
  // Eva played matches 0 and 1, but only match 0 was against the user, who won it.
  expect(await record("Eva Auer", "eva")).toEqual([2, [1, 0]]);
  // The other Anna played matches 1 and 2 and beat the user in the latter. Going by name alone,
  // match 0 would be hers too and the count 3.
  expect(await record("Anna Gruber", "other")).toEqual([2, [0, 1]]);
});

test("a round has the name that its match's own page gives it, as far as the backend tells the draw", async () => {
  // Far in the future, and the matches have no sets, so favoriteUpcoming still has them to tell.
  const day = "2099-07-01";
  const match = (draw_no: number, round: number, ...[one, other]: [string, string]) => ({
    ...{ tournament_guid: "r", draw_no, round, match_idx: 0, sets: [] },
    ...{ side_top: { names: [one] }, side_bottom: { names: [other] } },
  });
  const semifinal = match(1, 1, "Ida Egger", "Eva");
  const final = match(1, 2, "Ida Egger", "Mia");
  const onlyRound = match(2, 1, "Ida Egger", "Zoe");
  const consolation = match(100_001, 2, "Ida Egger", "Ana");
  await server.db.exec("delete from glta_draw_matches");
  await insert("glta_tournaments", { guid: "r", date_from: day, date_to: day });
  await insert("glta_draw_matches", semifinal, final, onlyRound, consolation);
  // The first row gives draw 1 its second semifinal. The superseded one must not count, since
  // three matches in round 1 are more than a draw of two rounds holds. The last gives the
  // consolation draw a first round.
  await insert(
    "glta_draw_matches",
    { ...match(1, 1, "Mia", "Lea"), match_idx: 1, superseded_at: null },
    { ...match(1, 1, "Mia", "Zoe"), match_idx: 2, superseded_at: "2099-06-01" },
    { ...match(100_001, 1, "Ana", "Lea"), superseded_at: null },
  );
  await addFavorite("glta", "ida", "Ida Egger");

  const german: Translate = (key, params) => translate("de", key, params);
  // Asks for one match's round in three ways: from its own page, from the card in the dossier and
  // from the favourite's upcoming matches.
  const rounds = async (row: typeof final) => {
    const { match: found, runde } = (await loadGltaFixture(gltaFixtureRef(row)))!;
    const page = gltaEinordnung(found, runde).runde;
    // Ida has another opponent in each of the four rows, so this name is enough to find the match
    // in both lists.
    const [opponent] = row.side_bottom.names;
    const dossier = matchesOf(await loadGltaDossier({ name: "Ida Egger", guid: null }), german);
    const card = dossier.find(({ m }) => m.side_bottom?.names?.[0] === opponent)?.karte;
    const next = (await favoriteUpcoming()).find(({ opponents }) => opponents[0] === opponent);
    const favourite = oetvRoundText(next?.roundInfo, german, next?.drawRounds);
    return [german(page.key, page.params), card?.turnier, favourite];
  };
  expect(await rounds(semifinal)).toEqual(["Halbfinale", "Halbfinale", "Halbfinale"]);
  expect(await rounds(final)).toEqual(["Finale", "Finale", "Finale"]);
  // A draw with a single known match in round 1 keeps the number and is not called a final.
  expect(await rounds(onlyRound)).toEqual(["Runde\u00a01", "Runde\u00a01", "Runde\u00a01"]);
  // The card gets no round for a consolation draw and shows the consolation text instead, so the
  // three differ here.
  expect(await rounds(consolation)).toEqual(["Finale", "Consolation", "Runde\u00a02"]);

  // Set after the other expectations, which need this column. Without it the favourite has only
  // the round's number, while the page and the card still find the final.
  server.faults.set("favorite_upcoming.draw_rounds", { missing: true });
  expect(await rounds(final)).toEqual(["Finale", "Finale", "Runde\u00a02"]);
});
