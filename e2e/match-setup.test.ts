/*
 * Drives the setup page until a match goes live or a result is stored. The names come from typing,
 * from earlier matches or from a draw in the backend, and the draw may change while the page is
 * open. Each test gets a phone for the same account, but the database is shared. That is why each
 * draw has its own tournament and key, and why the later tests insert the account's link with "on
 * conflict do nothing".
 */
import { beforeEach, expect, it } from "vitest";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub();
let phone: Phone;

beforeEach(async () => {
  phone = await club.phone({ as: "anna@example.org", name: "Anna Gruber" });
});

/**
 * Waits until the name is shown, so that the next step finds the sheet done with. The field is
 * given by the start of its label, as the label goes on with the name once there is one.
 */
async function enter(field: RegExp, name: string) {
  await phone.tap(field);
  await phone.page.getByPlaceholder("Name eingeben").fill(name);
  await phone.page.keyboard.press("Enter");
  await phone.sees(name);
}

const choose = (tab: string) => phone.page.getByRole("tab", { name: tab }).click();
const arrivesAt = (path: RegExp) => phone.page.waitForURL(path);

it("a match starts with the opponent's name, without a connection too", async () => {
  await phone.open("/setup");
  await phone.sees("Anna Gruber");
  await phone.goOffline();
  expect(await phone.page.getByRole("button", { name: "Match starten" }).isDisabled()).toBe(true);
  await enter(/^Gegner/, "Eva Huber");
  await phone.tap("Match starten");
  await arrivesAt(/\/live\/[\w-]+$/);
});

it("doubles need four different players", async () => {
  await phone.open("/setup?opponent=Eva&discipline=doubles");
  await enter(/^Partner/, "Ida");
  // Differs from the partner only in its capital letter and still counts as the same player. With
  // Mia there are four: Anna and Ida against Eva and Mia.
  await enter(/^2\. Gegner/, "ida");
  const start = phone.page.getByRole("button", { name: "Match starten" });
  expect(await start.isDisabled()).toBe(true);
  await enter(/^2\. Gegner/, "Mia");
  await start.click();
  await arrivesAt(/\/live\/[\w-]+$/);
});

it("a number far away is reached by holding its key", async () => {
  await phone.open("/setup?opponent=Eva");
  await phone.tap(/^Weitere Regeln/);
  const more = phone.page.getByRole("button", { name: "Games pro Satz erhöhen" });
  // The button is pressed for two and a half seconds, and the number keeps rising meanwhile.
  await more.click({ delay: 2500 });
  await phone.sees("19:19");
  await phone.tap("Games pro Satz verringern");
  // A short tap is one step, from 19:19 to 18:18. The pause gives a count that went on running the
  // time to show itself.
  await phone.page.waitForTimeout(300);
  await phone.sees("18:18");
});

it("a result is entered with its score, and its players are suggested the next time", async () => {
  await phone.open("/quick-result?opponent=Eva%20Huber&other=1");
  // The old address leads on to the setup page. The opponent is kept, with the space written
  // either way, and the other parameter is dropped.
  await arrivesAt(/\/setup\?modus=ergebnis&opponent=Eva(%20|\+)Huber$/);
  await phone.page.getByPlaceholder("6:4 3:6 [10:7]").fill("3:6 4:6");
  // The score is read from Anna's side, so 3:6 4:6 means that she lost both sets. Naming her as
  // the winner contradicts it and brings up a question. Cancelling keeps the score, and only the
  // winner has to be chosen again.
  await choose("Anna Gruber");
  await phone.tap("Ergebnis speichern");
  await phone.sees("Der Satzstand sagt, Eva Huber hat gewonnen");
  await phone.tap("Abbrechen");
  await choose("Eva Huber");
  await phone.tap("Ergebnis speichern");
  await arrivesAt(/\/result\/[\w-]+$/);

  await phone.open("/setup");
  await phone.tap(/^Gegner/);
  await phone.tap("Eva Huber");
  const opponent = phone.page.getByRole("button", { name: "Gegner, Eva Huber" });
  await opponent.waitFor();
  // The sheet's field had taken the focus.
  await expect.poll(() => opponent.evaluate((button) => button === document.activeElement)).toBe(true);
});

it("a match of a draw is ready to start, and not with players who were replaced", async () => {
  const { db } = club.backend;
  // Anna is NU2 on the second side of the draw, yet the page has to show her as "Du" and the first
  // side as her opponent.
  await db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) select id, 'NU2' from profiles;
    insert into oetv_tournaments (tournament_id, name) values ('t', 'Grazer Stadtmeisterschaft');
    insert into oetv_draw_matches (tournament_id, match_key, side1_ids, side1_names, side2_ids, side2_names)
      values ('t', 'm', '{NU1}', '{Eva Huber}', '{NU2}', '{Anna Gruber}');
  `);
  await phone.open("/setup?oetvTid=t&oetvKey=m");
  await phone.sees("ITN · Grazer Stadtmeisterschaft");
  await phone.page.getByLabel("Du, Anna Gruber").waitFor();
  await db.exec("update oetv_draw_matches set side1_ids = '{NU3}', side1_names = '{Ida Egger}'");
  // The page still shows Eva Huber. The first tap finds the change and starts nothing; after the
  // message the new opponent is there, and the second tap starts the match.
  await phone.tap("Match starten");
  await phone.sees("Die Auslosung dieser Partie wurde geändert.");
  await phone.tap("Schließen");
  await phone.page.getByLabel("Gegner, Ida Egger").waitFor();
  await phone.tap("Match starten");
  await arrivesAt(/\/live\/[\w-]+$/);
});

it("a player who was put into the draw since arrives late, and leaves the format that was chosen", async () => {
  const { db, faults } = club.backend;
  await db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) select id, 'NU2' from profiles on conflict do nothing;
    insert into oetv_tournaments (tournament_id, name) values ('slow', 'Lindenhof Open');
    insert into oetv_draw_matches (tournament_id, match_key, side1_ids, side1_names, side2_ids, side2_names)
      values ('slow', 's', '{NU5}', '{Eva Huber}', '{NU2}', '{Anna Gruber}');
  `);
  const opponent = (name: string) => phone.page.getByLabel(`Gegner, ${name}`).waitFor();
  await phone.open("/setup?oetvTid=slow&oetvKey=s");
  await opponent("Eva Huber");
  // The draw must be on the phone before the reload. During the eight seconds that the backend
  // then takes, Eva Huber can only come from there.
  await phone.page.waitForLoadState("networkidle");
  await db.exec("update oetv_draw_matches set side1_ids = '{NU3}', side1_names = '{Ida Egger}'");
  faults.set("oetv_draw_matches", { delayMs: 8000 });
  await phone.page.reload();
  await opponent("Eva Huber");
  await phone.tap(/^Format/);
  await phone.tap("1");
  await phone.tap(/^Standard/);
  const format = phone.page.getByRole("button", { name: /^Format/ });
  // Taken while the old opponent is shown and compared once the new one has arrived: the late
  // answer may change the players, but not the format.
  const chosen = await format.ariaSnapshot();
  await opponent("Ida Egger");
  expect(await format.ariaSnapshot()).toBe(chosen);
});

it("a phone that can store nothing more doesn't go back to players who were replaced", async () => {
  const { db, faults } = club.backend;
  await db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) select id, 'NU2' from profiles on conflict do nothing;
    insert into oetv_tournaments (tournament_id, name) values ('full', 'Auwiesen Open');
    insert into oetv_draw_matches (tournament_id, match_key, side1_ids, side1_names, side2_ids, side2_names)
      values ('full', 'f', '{NU6}', '{Eva Huber}', '{NU2}', '{Anna Gruber}');
  `);
  const opponent = (name: string) => phone.page.getByLabel(`Gegner, ${name}`);
  // Changes the draw behind the page's back and taps start, which is how the page learns of it.
  // Returns with the message still open.
  const replace = async (id: string, name: string) => {
    await db.query("update oetv_draw_matches set side1_ids = $1, side1_names = $2 where match_key = 'f'", [
      [id],
      [name],
    ]);
    await phone.tap("Match starten");
    await phone.sees("Die Auslosung dieser Partie wurde geändert.");
  };
  await phone.open("/setup?oetvTid=full&oetvKey=f");
  await opponent("Eva Huber").waitFor();
  await phone.page.waitForLoadState("networkidle");
  // From here on the browser's storage silently drops what is written and keeps what it had. The
  // phone's stored draw therefore still names Eva Huber.
  await phone.page.evaluate(() => {
    Storage.prototype.setItem = () => undefined;
  });
  await replace("NU7", "Ida Egger");
  await opponent("Ida Egger").waitFor();
  await phone.tap("Schließen");
  faults.set("oetv_draw_matches", { delayMs: 3000 });
  await replace("NU8", "Mia Moser");
  // Waits for whichever of the two shows first, then looks without waiting. A wait for Mia Moser
  // alone would also pass if Eva Huber had come back for the three seconds before the answer.
  await opponent("Eva Huber").or(opponent("Mia Moser")).waitFor();
  expect(await opponent("Mia Moser").isVisible()).toBe(true);
});

it("a match of a draw starts on a court without a connection, looked up the evening before", async () => {
  // The tournament ends tomorrow, so it is still on when the clock is moved ahead by a day.
  await club.backend.db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) select id, 'NU2' from profiles on conflict do nothing;
    insert into oetv_tournaments (tournament_id, name, end_date) values ('court', 'Murauen Open', current_date + 1);
    insert into oetv_draw_matches (tournament_id, match_key, side1_ids, side1_names, side2_ids, side2_names)
      values ('court', 'c', '{NU4}', '{Mia Moser}', '{NU2}', '{Anna Gruber}');
  `);
  // Her rating is asked for last.
  const isFetched = phone.page.waitForResponse(/oetv_player_stats.*NU4/, { timeout: 0 });
  // Only the start page is opened. What the match needs the next day has to be fetched from here,
  // without a visit to the match itself.
  await phone.open();
  await isFetched;
  await phone.goOffline();
  await phone.page.clock.setSystemTime(Date.now() + 24 * 3_600_000);
  await phone.open("/match-center");
  await phone.tap(/^Nächstes Match öffnen/);
  await phone.sees("Match nicht geladen");
  await phone.sees(/^Stand \d/);
  await phone.sees("Mia Moser – Anna Gruber");
  await phone.page.goBack();
  await phone.tap("Match aufzeichnen oder Ergebnis nachtragen");
  await phone.tap(/^gegen Mia Moser/);
  await phone.page.getByLabel("Du, Anna Gruber").waitFor();
  await phone.tap("Match starten");
  await arrivesAt(/\/live\/[\w-]+$/);
});
