/*
 * Walks through linking an account to a player of a federation, in a browser against a real
 * backend. The tests share one club and its database, which the hook fills once with two players.
 * findMyself puts the current device into the shared variable phone and prove acts on it, so
 * findMyself has to come first.
 */
import { beforeAll, it } from "vitest";
import type { Phone, PhoneOptions } from "./app";
import { openClub } from "./club";

const club = openClub();
let phone: Phone;

// Both players share surname and club, so the search for "gru" finds both and only the full name
// tells them apart. Each number exists, which lets the first test offer one that is real but
// belongs to somebody else.
beforeAll(async () => {
  await club.backend.db.exec(`
    insert into oetv_player_stats (player_id, firstname, lastname, club_name, fed_rank)
      values ('NU1', 'Anna', 'Gruber', 'TC Hall', 5.1), ('NU2', 'Eva', 'Gruber', 'TC Hall', 6.2);
    insert into oetv_licences (player_id, licence_nr) values ('NU1', '4711'), ('NU2', '4712');
  `);
});

/**
 * The name serves twice: the new account gets it, and it picks the player from the results, whose
 * label has to begin with it, as in "Anna Gruber, TC Hall".
 */
async function findMyself(options: PhoneOptions & { name: string }): Promise<void> {
  phone = await club.phone(options);
  await phone.open("/oetv/link");
  await phone.page.getByPlaceholder("Nachname").fill("gru");
  await phone.tap("Suchen");
  await phone.tap(new RegExp(`^${options.name}, TC Hall`));
}

async function prove(licence: string): Promise<void> {
  await phone.page.getByPlaceholder("Lizenznummer").fill(licence);
  await phone.tap("Verknüpfen");
}

it("only the own licence number links the account to a player", async () => {
  await findMyself({ as: "anna@example.org", name: "Anna Gruber" });
  // Eva's number, so it is not enough that a licence exists.
  await prove("4712");
  await phone.sees("Die Lizenznummer passt nicht zu diesem Spieler.");
  // Blanks around the right number do no harm.
  await prove(" 4711 ");
  await phone.page.waitForURL(/\/profile$/);
  await phone.page.getByRole("button", { name: "ÖTV, Verknüpft" }).waitFor();
});

it("licence numbers cannot be tried out", async () => {
  await findMyself({ as: "eva@example.org", name: "Eva Gruber" });
  await prove("1111");
  await phone.sees("Die Lizenznummer passt nicht zu diesem Spieler.");
  // Calls may_try thirty times under the key made of 'oetv:' and the profile's id, in place of
  // thirty entries by hand. After that even 4712, the right number, is turned down.
  await club.backend.db.exec(`
    select private.may_try('oetv:' || id) from profiles, generate_series(1, 30) where display_name = 'Eva Gruber'`);
  await prove("4712");
  await phone.sees("Zu viele Versuche.");
});

it("a player of the tour is one in the whole app as soon as the link stands, and no longer without it", async () => {
  await club.backend.db.exec(
    "insert into glta_members (member_id, name, profile_guid, country) values ('4713', 'Mia Moser', 'g-1', 'AUT')",
  );
  phone = await club.phone({ as: "mia@example.org", name: "Mia Moser" });
  const { page } = phone;
  // The screen below may still be there.
  const press = (name: string) => page.getByRole("button", { name, exact: true }).last().click();
  await phone.open();
  await phone.tap("Konto öffnen");
  await phone.tap(/^Weitere Verbände/);
  await page.getByRole("checkbox", { name: "GLTA World Tour" }).click();
  await page.getByText("GLTA-Konto verknüpfen").click();
  await page.getByRole("textbox", { name: "Vorname" }).fill("Mia");
  await page.getByRole("textbox", { name: "Nachname" }).fill("Moser");
  await page.getByRole("textbox", { name: "GLTA-Mitgliedsnummer" }).fill("4713");
  await press("Verknüpfen");
  // The dialog's button has the same name as the one behind it, so the search stays within the
  // dialog.
  await page.getByRole("dialog").getByRole("button", { name: "Verknüpfen" }).click();
  await phone.sees("Verknüpfung lösen");
  await press("Zurück");
  await press("Zurück");
  await phone.tap(/^GLTA.*Verknüpft/);
  await phone.tap("Verknüpfung lösen");
  await page.getByRole("dialog").getByRole("button", { name: "Lösen" }).click();
  await phone.sees("GLTA-Mitgliedsnummer");
  await press("Zurück");
  await page.getByRole("button", { name: /^ÖTV/ }).waitFor();
});

it("a first sign-in asks for both federations' links, one after the other", async () => {
  phone = await club.phone({ as: "ida@example.org", name: "Ida Egger" });
  // Runs before the app's own scripts, so the very first start finds the value. It runs again with
  // every new document and would overwrite what the app has made of it.
  await phone.page.addInitScript(() => localStorage.setItem("lobbit.zweck", '["oetv","glta"]'));
  await phone.open();
  await phone.page.waitForURL(/\/oetv\/link\?erster=1$/);
  await phone.tap("Später");
  await phone.page.waitForURL(/\/glta\?erster=1$/);
  await phone.sees("GLTA-Mitgliedsnummer");
  await phone.tap("Später");
  // A port followed by a lone slash is the start page, whatever port the backend got.
  await phone.page.waitForURL(/:\d+\/$/);
});
