/*
 * Opens the tab's data on the demo backend as different accounts and holds it against a second
 * source: the league page's chances, a limit on requests, a count made in the database. openTab
 * covers loading, view and strengths together. Each test signs in first, because what is loaded
 * depends on the account.
 */
import { afterAll, expect, test, vi } from "vitest";
import { startDemo } from "@/backend/test-backend";

const demo = await startDemo();
afterAll(() => demo.server.close());

/** What the tab does: the cards first, then what the played boards say. */
async function openTab() {
  const [{ loadTab }, { tabView }, { loadStrengths }] = await Promise.all([
    import("./load-tab"),
    import("./tab-view"),
    import("./card-strengths"),
  ]);
  // Each step needs the one before: the view is made from the data, and the strengths from the
  // view's cards.
  const data = await loadTab();
  const view = tabView(data, null);
  const strengths = await loadStrengths(view.cards, data.meetings ?? [], data.profile?.nu ?? null);
  return { data, view, strengths };
}

test("a card's chance is the one that the league page gives", async () => {
  await demo.signIn("lena");
  const { view, strengths } = await openTab();
  const { gruppenChancen, gruppenDaten } = await import("../league/strength/group-chances");
  // Both conditions are needed: without a next meeting there is no chance, and off the list
  // einsaetze is null.
  const card = view.cards.find(({ naechste, team }) => naechste && team.auf_liste)!;
  const group = gruppenChancen(await gruppenDaten(card.team.group_id!), card.team);

  const { chance, einsaetze } = strengths.get(card.team.team_id)!;
  expect(chance).toBeGreaterThan(0);
  expect(chance).toBe(group.jeBegegnung.get(card.naechste!.meeting_id));
  expect(einsaetze).toBeGreaterThan(0);
});

test("a club with many teams asks no more often than one with two", async () => {
  // A sports officer.
  await demo.signIn("review");
  // Set after signing in, so that only the requests for opening the tab are counted.
  const requests = vi.spyOn(globalThis, "fetch");
  const { view } = await openTab();
  expect(view.cards.length).toBeGreaterThan(3);
  expect(requests.mock.calls.length).toBeLessThan(12);
});

test("the own season is the one being played, with each match once", async () => {
  await demo.signIn("lena");
  const { loadSeason } = await import("../days/load-season");
  const { saison, saisonName } = await loadSeason();
  // Meeting, doubles and position together name one board, so a match taken in twice would make
  // the set smaller than the list.
  const boards = saison.einsaetze.map(
    ({ meeting_id, doppel, position }) => `${meeting_id}/${doppel}/${position}`,
  );
  expect(boards.length).toBeGreaterThan(4);
  expect(new Set(boards).size).toBe(boards.length);
  // Only the home team is joined, which gives each match one row; joining both teams would count
  // it twice.
  const { rows } = await demo.server.db.query<{ n: number }>(
    `select count(*)::int n from mm_matches m join mm_meetings using (meeting_id)
      join mm_teams t on t.team_id = team_home_id join oetv_links l on nu_intern_nr = any (side1_ids || side2_ids)
      join profiles p on p.id = l.user_id where p.display_name = 'Lena Brandauer' and season_name = $1`,
    [saisonName],
  );
  expect(rows[0]?.n).toBe(boards.length);
});
