/*
 * Goes through the rating screens as a reader would, into the details and back, once with a
 * federation link and once with the tour alone. In the first test the discarded results are read
 * three times: with a connection, without one, and after it has returned. This shows that missing
 * answers are not presented as an empty list. Both tests also open addresses directly that name a
 * section of the rating or lead back to one.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import { openClub } from "./club";

const club = openClub({ demo: true });

it("a player looks into the rating, at the discarded results and how it is all worked out", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.lena.email });
  // Unlike `phone.tap`, this asks for a link by its role and takes the last one of that name.
  const follow = (name: string) => phone.page.getByRole("link", { name }).last().click();
  await phone.open("/analyse");
  await phone.tap(/^Wertung & Form/);
  await phone.sees("Gegen welche Wertung du gewinnst");
  await phone.page.getByRole("img", { name: /^Deine Karriere in Zonen: \d,\d{3} \(\d{4}\) bis/ }).waitFor();
  // What stands further down is drawn once the reader comes near.
  await phone.page.getByRole("link", { name: "Wie wird das gerechnet" }).last().scrollIntoViewIfNeeded();
  await phone.sees(/^Streichbar jetzt: −\d,\d{3} — danach \d,\d{3}$/);

  await phone.tap(/Champions-Tiebreaks/);
  // The same locator is used again after the way back, where it shows that the list is still
  // unfolded.
  const match = phone.page.getByRole("button", { name: /Lena Brandauer/ }).first();
  await match.click();
  await phone.page.waitForURL(/\/oetv\/match\//);
  await phone.tap("Zurück");
  await match.waitFor();

  await phone.tap(/^Von dir gestrichen/);
  // The dot before the last word stands for one character of any kind, so a non-breaking space
  // passes too.
  await phone.sees(/^hätte 0,\d{3}.gekostet$/);
  await phone.tap("Zurück");
  await follow("Alle Streichungen");
  await phone.sees(/Bei dir zählt es weiter/);
  await phone.tap("Zurück");
  await phone.goOffline();
  await follow("Alle Streichungen");
  await phone.sees("Nicht alle deine Quellen haben geantwortet.");
  // Without answers from its sources the screen may say that something is missing, but not that
  // nothing was discarded.
  expect(await phone.page.getByText("Du hast noch keine Niederlage gestrichen.").count()).toBe(0);
  await phone.goOnline();
  await phone.sees(/^hätte 0,\d{3}.gekostet$/);
  await phone.tap("Zurück");

  await follow("Wie wird das gerechnet");
  await phone.sees("Erwartungs-Konto im Verlauf");
  await phone.tap("Zurück");
  await phone.sees("Gegen welche Wertung du gewinnst");

  await phone.open("/analyse/wertung?abschnitt=karriere");
  const development = phone.page.getByText("Entwicklung", { exact: true });
  await development.waitFor();
  // The section named in the address must end up near the top: less than 200 pixels below the edge
  // of the window. The position is polled because scrolling follows the drawing; while there is no
  // box yet, the value is undefined and the attempt counts as failed.
  await expect.poll(async () => (await development.boundingBox())?.y).toBeLessThan(200);
});

it("an account without the ÖTV sees the tour's ranking, and an opened link leads back to the rating", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.mira.email, language: "en" });
  await phone.open("/analyse/wertung");
  await phone.sees("Current ranking");
  await phone.sees(/^Current GLTA publication/);
  expect(await phone.page.getByText("Which ratings you beat").count()).toBe(0);
  await phone.open("/streichungen/gegner");
  await phone.sees("No opponent has discarded one of your wins.");
  await phone.tap("Back");
  // The page before had no section in its address. Arriving at this one shows that the button
  // leads to the discarded results and does not merely go one step back in the history.
  await phone.page.waitForURL(/\/analyse\/wertung\?abschnitt=streichungen$/);
});
