/*
 * Tries out tournaments that members keep themselves, from entering and removing results to
 * sharing them in a team. `openTournament` goes through the list and waits for the heading, so the
 * data are on the phone before a test cuts the connection. In the second test Lena and Jakob open
 * the same tournament on their own phones, and what she enters has to reach him.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone, PhoneOptions } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });

/** A phone on which the account's tournaments have arrived, with one of them open. */
async function openTournament(name: string, options: PhoneOptions): Promise<Phone> {
  const phone = await club.phone(options);
  await phone.open("/tournaments");
  await phone.page.getByRole("tab", { name: "Meine", exact: true }).click();
  // The name becomes a regular expression, so a character with a special meaning there would have
  // to be escaped.
  await phone.page.getByRole("button", { name: new RegExp(name) }).click();
  await phone.page.getByRole("heading", { name }).waitFor();
  return phone;
}

const LENA = { as: DEMO_ACCOUNTS.lena.email };
const JAKOB = { as: DEMO_ACCOUNTS.jakob.email };

it("a player takes a knock-out round by round, without a connection too, and invites others", async () => {
  const phone = await openTournament("Bezirkscup", LENA);
  const { page } = phone;
  // From here until the connection returns, the phone has to work out the rounds from what it
  // holds itself.
  await phone.goOffline();
  await page.getByPlaceholder("Gegner (optional)").fill("Ida Lang");
  // The two blanks between the sets do not keep the result from being accepted.
  await page.getByPlaceholder(/^Ergebnis/).fill("6:4  7:5");
  await phone.tap("Sieg");
  await phone.sees("Damen Einzel: als Nächstes Halbfinale");
  await phone.sees(/Viertelfinale · vs\. Ida Lang/);

  // The round is not entered but follows from the results so far. The win counted for the
  // quarter-final, so this loss falls into the semi-final and ends the event. Once it is deleted,
  // the semi-final is next again.
  await phone.tap("Niederlage");
  await phone.sees("Damen Einzel: ausgeschieden (Halbfinale)");
  await page.getByRole("button", { name: "Löschen" }).last().click();
  await phone.sees("Ergebnis entfernen?");
  await page.getByRole("button", { name: "Löschen", exact: true }).last().click();
  await phone.sees("Damen Einzel: als Nächstes Halbfinale");

  await phone.goOnline();
  await phone.tap("Team einladen");
  await phone.sees("Einladungs-Code");
  await phone.sees(/^[A-Z0-9]{8}$/);
  await phone.tap("Schließen");
  await phone.sees("Du teilst");
  await phone.tap("Zurück");
  await page.getByRole("button", { name: /Bezirkscup/ }).waitFor();
});

it("what one member enters, the other one sees, and together they settle what they remember otherwise", async () => {
  const lena = await openTournament("Freundschaftscup", LENA);
  await lena.sees("Widerspruch im Team");
  await lena.sees("Jakob Steindl: Niederlage");
  await lena.page.getByPlaceholder("Gegner (optional)").fill("Moser / Pichler");
  await lena.tap("Sieg");
  // `\s` also matches a non-breaking space, which a plain blank in the pattern would not.
  await lena.sees(/Gruppenspiel\s3 · vs\. Moser/);
  await expect.poll(() => lena.page.getByText("offen", { exact: true }).count()).toBe(0);

  const jakob = await openTournament("Freundschaftscup", JAKOB);
  await jakob.sees(/Gruppenspiel\s3 · vs\. Moser \/ Pichler · Lena Brandauer/);
  // Lena has left the contradiction as it was. It goes away when Jakob takes over a version on his
  // phone.
  await jakob.page.getByRole("button", { name: "Übernehmen" }).last().click();
  await expect.poll(() => jakob.page.getByText("Widerspruch im Team").count()).toBe(0);
});
