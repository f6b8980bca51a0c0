/*
 * Follows draw matches from the database to the screen: how a live recording reaches somebody who
 * watches, and how ratings that come late or fail are shown. Each test inserts its own
 * tournaments, players and matches, with player numbers that differ from test to test because the
 * tests share one database. Time, slow answers and faults are steered from outside, through the
 * page's clock, a held request and the faults of the backend.
 */
import { expect, it } from "vitest";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub();

const anna = { as: "anna@example.org", name: "Anna Gruber" };
const eva = { as: "eva@example.org", name: "Eva Huber" };

it("who watches a draw match sees its score change while it is recorded", async () => {
  const player = await club.phone(anna);
  // Runs after the player's phone was made, because the link is selected by the name in the
  // profiles; without that profile it would insert no row. NU2 in the link and in side2_ids makes
  // Anna a player of this match.
  await club.backend.db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) select id, 'NU2' from profiles where display_name = 'Anna Gruber';
    insert into oetv_tournaments (tournament_id, name) values ('t', 'Grazer Stadtmeisterschaft');
    insert into oetv_draw_matches (tournament_id, match_key, competition, side1_ids, side1_names, side2_ids, side2_names)
      values ('t', 'Damen|1 %', 'Damen Einzel', '{NU1}', '{Ida Egger}', '{NU2}', '{Anna Gruber}');
  `);
  // The key "Damen|1 %" holds characters that an address must encode: %7C is the bar, %20 the
  // space and %25 the percent sign.
  const address = "/oetv/draw/Damen%7C1%20%25?tid=t";
  const viewer = await club.phone(eva);
  // Time can be moved on, so that nobody waits for the next look.
  for (const phone of [player, viewer]) await phone.page.clock.install();
  const later = (phone: Phone) => phone.page.clock.fastForward(20_000);

  await player.open(address);
  await player.tap(/^Dieses Match aufzeichnen/);
  await player.tap("Match starten");
  // Ida is side one, and each press costs her the point, so the first game goes to Anna and the
  // score becomes 0:1.
  const point = player.page
    .getByRole("group", { name: "Aktion von Ida Egger" })
    .getByRole("button", { name: "Forced", exact: true });
  await point.waitFor();

  await viewer.open(address);
  await viewer.sees("wird gerade mitgeschrieben");
  await viewer.page
    .getByRole("button", { name: "0:0, läuft gerade · mitgeschrieben von Anna Gruber" })
    .waitFor();
  const changeover = player.page.getByRole("dialog", { name: "Seitenwechsel" });
  // Presses until the change of ends after the first game, without relying on a number of points.
  while (!(await changeover.isVisible())) {
    await point.click();
    // Nobody plays a point in less.
    await player.page.waitForTimeout(300);
  }
  await later(player);
  await expect
    .poll(async () => (await club.backend.db.query("select score_summary from oetv_match_recordings")).rows)
    .toEqual([{ score_summary: "0:1" }]);
  await later(viewer);
  await viewer.page.getByRole("button", { name: /^0:1, läuft gerade/ }).waitFor();

  // The recording goes on after it was withdrawn, for the player alone.
  await player.open(address);
  await player.sees("Aufzeichnung fortsetzen");
  await player.tap("Löschen");
  // The question in the dialog has a button of the same name, so the search is limited to the
  // dialog.
  await player.page.getByRole("dialog").getByRole("button", { name: "Löschen" }).click();
  await player.sees("noch kein Ergebnis");
  await later(viewer);
  await viewer.sees("noch kein Ergebnis");
});

it("the way to record a match stays in its place while the players' ratings arrive", async () => {
  const phone = await club.phone(eva);
  const { page } = phone;
  await club.backend.db.exec(`
    insert into oetv_player_stats (player_id, fed_rank) values ('NU8', 5.2), ('NU9', 5.6);
    insert into oetv_tournaments (tournament_id, name) values ('late', 'Leobner Herbstcup');
    insert into oetv_draw_matches (tournament_id, match_key, competition, side1_ids, side1_names, side2_ids, side2_names)
      values ('late', 'm', 'Damen Einzel', '{NU8}', '{Pia Moser}', '{NU9}', '{Ines Wolf}');
  `);
  // Only a placeholder until the promise below hands over its resolve, which happens at once, as
  // its executor runs immediately.
  let answer = () => {};
  const slow = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Holds the requests for ratings until answer is called. The promise stays resolved, so later
  // requests pass straight through.
  await page.route(/oetv_player_stats/, async (route) => {
    await slow;
    await route.continue();
  });
  await phone.open("/oetv/draw/m?tid=late");
  // The place is measured once these texts stand; before that the page would still be moving for
  // other reasons.
  await phone.sees(/zählt voll/);
  await phone.sees(/Leobner Herbstcup/);
  const top = async () => {
    const place = await page.getByRole("button", { name: /^Dieses Match aufzeichnen/ }).boundingBox();
    return place?.y ?? 0;
  };
  const before = await top();
  answer();
  await phone.sees("ITN 5,200");
  expect(Math.abs((await top()) - before)).toBeLessThan(10);
});

it("ratings that could not be read come with the connection", async () => {
  const phone = await club.phone(eva);
  await club.backend.db.exec(`
    insert into oetv_player_stats (player_id, fed_rank) values ('NU6', 5.3), ('NU7', 5.7);
    insert into oetv_draw_matches (tournament_id, match_key, competition, side1_ids, side1_names, side2_ids, side2_names)
      values ('weak', 'm', 'Damen Einzel', '{NU6}', '{Lea Lang}', '{NU7}', '{Mia Moser}');
  `);
  club.backend.faults.set("oetv_player_stats", { status: 400 });
  await phone.open("/oetv/draw/m?tid=weak");
  await phone.sees("ITN-Ausblick erst mit den Wertungen beider Seiten");
  // The fault has to go before the connection returns, otherwise the new attempt would fail as
  // well.
  club.backend.faults.clear();
  await phone.goOffline();
  await phone.goOnline();
  await phone.sees("ITN 5,300");
});
