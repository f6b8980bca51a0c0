/*
 * Checks the tournament calendar and the pages behind it, with the answers of the backend left
 * alone, broken off, delayed or withheld. The three tests share one club and therefore one
 * database, and they need their order: the first inserts the tournaments, the second needs one to
 * put a star on, and the third changes the row 'wien'. Requests are held back by route handlers
 * that are set up before the page is opened.
 */
import { expect, it } from "vitest";
import { openClub } from "./club";

const club = openClub();

it("a player finds a tournament, saves another one and gets to their next match", async () => {
  const phone = await club.phone({ as: "anna@example.org", name: "Anna Gruber" });
  const { page } = phone;
  // The insert into oetv_links gives the same number, NU2, to each profile there is at this
  // moment, so it has to run before other players join. NU2 is also Anna's number in the
  // registrations and in the match 'm 1%', whose key holds characters that must be escaped in an
  // address. Dates count from current_date, so 'graz' is under way on whatever day this runs.
  await club.backend.db.exec(`
    insert into oetv_links (user_id, nu_intern_nr, federation_short, club_name)
      select id, 'NU2', 'STTV', 'TC Graz' from profiles;
    insert into oetv_tournaments (tournament_id, name, federation, class_adult, start_date, end_date) values
      ('graz', 'Grazer Stadtmeisterschaft', 'STTV', true, current_date - 1, current_date + 1),
      ('club', 'Vereinsmeisterschaft Leoben', 'STTV', true, current_date + 3, current_date + 4),
      ('wien', 'Wiener Hallencup', 'WTV', true, current_date + 5, current_date + 6);
    insert into oetv_competitions (competition_id, tournament_id, name, fed_rank_from, fed_rank_to) values
      ('c', 'graz', 'Damen Einzel', 3, 6);
    insert into oetv_tournament_registrations
        (tournament_id, competition, competition_id, player_id, firstname, lastname, fed_rank) values
      ('graz', 'Damen Einzel', 'c', 'NU1', 'Ida', 'Egger', 4.2),
      ('graz', 'Damen Einzel', 'c', 'NU2', 'Anna', 'Gruber', 4.8);
    insert into oetv_draw_matches
        (tournament_id, match_key, competition, side1_ids, side1_names, side2_ids, side2_names) values
      ('graz', 'm 1%', 'Damen Einzel', '{NU1}', '{Ida Egger}', '{NU2}', '{Anna Gruber}'),
      ('graz', 'm 2', 'Damen Einzel', '{NU3}', '{Eva Huber}', '{NU4}', '{Mia Moser}');
    update oetv_draw_matches set result = '7:6 1:2 ret.', winner_side = 2 where match_key = 'm 2';
  `);

  // Without a connection the calendar says so, and comes by itself once there is one.
  await phone.goOffline();
  await phone.open("/tournaments");
  await phone.sees("Der Turnierkalender konnte nicht geladen werden.");
  await phone.goOnline();
  await phone.sees("Grazer Stadtmeisterschaft");
  await phone.sees("1 Vereinsmeisterschaft ausgeblendet");
  // Anna is linked to STTV and this tournament belongs to WTV. A count does not wait, so it comes
  // after the lines that show the calendar has loaded.
  expect(await page.getByText("Wiener Hallencup").count()).toBe(0);

  await phone.tap(/^Steiermark/);
  await phone.tap("Alle Verbände");
  const card = page.getByRole("button", { name: /Wiener Hallencup/ });
  await card.first().waitFor();
  // The last star is meant to be the one of the Wiener Hallencup; the tab opened next proves it,
  // as it must show that card and not the one from Graz.
  await page.getByRole("button", { name: "Merken" }).last().click();
  await page.getByRole("tab", { name: "Gemerkt" }).click();
  await card.locator("visible=true").first().waitFor();
  await expect
    .poll(() => page.getByText("Grazer Stadtmeisterschaft").locator("visible=true").count())
    .toBe(0);

  // The calendar follows what is changed on the other views.
  const star = page.getByRole("button", { name: "Gemerkt" }).locator("visible=true");
  await star.click();
  await page.getByRole("tab", { name: "Kalender" }).locator("visible=true").click();
  await star.waitFor({ state: "detached" });
  await phone.tap(/Grazer Stadtmeisterschaft/);
  await phone.sees("Nächstes Match gegen Ida Egger");
  await page.locator("[aria-expanded]").filter({ hasText: "Damen Einzel" }).click();
  // Ida is entered with 4.2 and Anna with 4.8, and the lower number comes first, which makes Anna
  // second of two. The \s also matches a space that does not break.
  await phone.sees(/du bist Nr\.\s2 von 2/);
  // Whoever cannot see the bold name hears who went through.
  await page.getByRole("button", { name: /^Eva Huber · Mia Moser, gewonnen · 7:6/ }).waitFor();
  await page.getByRole("link", { name: /Nächstes Match/ }).click();
  await phone.sees("Dieses Match aufzeichnen");

  // The draw stays when the connection breaks off while it is looked at again.
  await phone.goOffline();
  // The wait begins before the tap, since a request that fails at once would otherwise be missed.
  const asked = page.waitForEvent("requestfailed", (request) => request.url().includes("oetv_draw_matches"));
  await phone.tap("Zurück");
  await asked;
  // Gives the page time to react to the failure. Checked at once, the text could still be there
  // and vanish a moment later.
  await page.waitForTimeout(500);
  await phone.sees("Deine nächste Partie");
});

it("a star outlives the answer of a slow connection that was read before it", async () => {
  const phone = await club.phone({ as: "ben@example.org", name: "Ben Huber" });
  const { page } = phone;
  // The promise below runs its function at once, so this empty function is already replaced by the
  // real one when answer is called.
  let answer = () => {};
  const slow = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // The read goes to the server straight away, but its answer is kept until answer() is called. By
  // then the star has been set, and the page receives a list from before it.
  await page.route(/oetv_tournament_favorites\?select/, async (route) => {
    const response = await route.fetch();
    await slow;
    await route.fulfill({ response });
  });
  await phone.open("/tournaments");
  const star = page.getByRole("button", { name: "Merken" }).first();
  await star.click();
  const saved = page.getByRole("button", { name: "Gemerkt" });
  await saved.waitFor();
  const late = page.waitForResponse(/oetv_tournament_favorites\?select/);
  answer();
  await late;
  // An answer that wrongly took the star away would need a moment to do so.
  await page.waitForTimeout(300);
  expect(await saved.count()).toBe(1);
});

it("an answer that never comes keeps nobody from entering a tournament", async () => {
  const phone = await club.phone({ as: "anna@example.org" });
  // Changes the row that the first test inserted: entering stays open for two more days, and there
  // is a phone number to look for.
  await club.backend.db.exec(`
    update oetv_tournaments set registration_end = now() + interval '2 days', contact_phone = '0316 4711'
      where tournament_id = 'wien'`);
  const { page } = phone;
  const contact = page.getByText("0316 4711");
  let answer = () => {};
  const slow = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Installed before the page opens, so that its timers follow this clock and the test can skip
  // seconds instead of waiting them out.
  await page.clock.install();
  await page.route(/oetv_tournaments/, (route) => slow.then(() => route.fallback()));
  // This handler neither answers nor passes the request on, so the registrations stay pending for
  // the whole test.
  await page.route(/oetv_tournament_registrations/, () => undefined);
  await phone.open("/oetv/wien");
  await phone.sees("Lädt…");
  // These five seconds pass while the tournament itself is still held back. They must not use up
  // the patience with the registrations: the contact is still absent afterwards, and appears after
  // five seconds more.
  await page.clock.fastForward(5000);
  answer();
  // Those who have entered are not asked to while their entry is on its way.
  await phone.sees("Merken");
  expect(await contact.count()).toBe(0);
  await page.clock.fastForward(5000);
  await contact.first().waitFor();
});
