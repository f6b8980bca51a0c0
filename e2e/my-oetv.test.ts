/*
 * Walks demo accounts through the ÖTV screens: a member's own standing until the link is ended, a
 * load that fails for want of a connection, and a dossier that leads to the rating and back. Every
 * test puts a new phone into the shared `phone`, and `arrivesAt` reads that variable when it is
 * called, so it follows the phone of the running test.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });
let phone: Phone;

const arrivesAt = (path: RegExp) => phone.page.waitForURL(path);

it("a member sees from the account how they stand with the federation, and ends the link", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.lena.email });
  await phone.open("/profile");
  await phone.tap("ÖTV, Verknüpft");
  await phone.sees("Lizenz läuft in");
  await phone.sees(/noch nicht verrechnet · voraussichtlich/);
  await phone.sees("Wenn alles ausgeht wie …");
  await phone.sees("Meine Meldungen");

  await phone.tap(/^Sonnleiten Open/);
  await arrivesAt(/\/oetv\/[^/]+$/);
  await phone.page.goBack();

  await phone.tap("Verknüpfung lösen");
  // A locator is looked up at the click, not here. By then the question that names Lena is on the
  // screen, and `last()` takes the later button of this name in the document.
  const unlink = phone.page.getByRole("button", { name: "Verknüpfung lösen" });
  await phone.sees("„Lena Brandauer");
  await unlink.last().click();
  await phone.sees("Noch kein ÖTV-Konto verknüpft");
  expect(await phone.page.getByText("Wenn alles ausgeht wie …").count()).toBe(0);
  await phone.tap("Zurück");
  await phone.page.getByRole("button", { name: "ÖTV, Verknüpft" }).waitFor({ state: "detached" });
});

it("without a connection nobody is told that there is nothing, and all comes once it is back", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.jakob.email });
  await phone.open("/");
  await phone.sees("Aktuelle ITN");
  await phone.goOffline();
  await phone.open("/oetv/me");
  await phone.tap("Erneut versuchen");
  // `count()` looks once and does not wait. The tap before it needs the retry button, so the
  // failed load is already on the screen when the absence is checked.
  expect(await phone.page.getByText("Noch kein ÖTV-Konto verknüpft").count()).toBe(0);
  await phone.goOnline();
  await phone.sees("Verknüpft als");
  await phone.sees("Meine Meldungen");
});

it("a player's dossier leads to the rating in depth and back", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.jakob.email, language: "en" });
  await phone.open("/oetv/player/NU200001");
  await phone.tap(/^Rating & trend/);
  await phone.sees(/^roughly equals NTRP/);
  await phone.tap(/^Which \d+ results\?/);
  await phone.sees("Discarded");
  await phone.tap("Back");
  // The end of the address is part of the pattern, so a longer address below the dossier does not
  // count as being back.
  await arrivesAt(/\/oetv\/player\/NU200001$/);
});
