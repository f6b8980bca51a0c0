/*
 * Follows one player of the demo club through the places where favourites appear: the overview,
 * their results, the lists of both federations and the screens behind them. Ends by removing one
 * without a connection, to see the list change on the phone alone.
 */
import { it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import { openClub } from "./club";

const club = openClub({ demo: true });

it("a player follows their favourites on the overview and on screens of their own", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.lena.email });
  const { page } = phone;
  // Matches the star of each favourite and is looked up when it is clicked, so first takes the row
  // on top at that moment.
  const star = page.getByRole("button", { name: "Aus Favoriten entfernen" });

  await phone.open("/");
  await phone.sees("Demnächst");
  await phone.tap(/^Jakob Steindl, .*Rabensteg Open/);
  await page.waitForURL(/\/oetv\/draw\//);
  await page.goBack();
  await page.getByRole("link", { name: /^\+\d+.weitere$/ }).click();
  await page.waitForURL(/\/people/);

  await phone.open("/favorite-results");
  await phone.sees("Ergebnisse deiner Favoriten");
  await phone.sees("läuft gerade");
  await page
    .getByRole("button", { name: /^gegen .*, Sieg, \d:\d/ })
    .first()
    .waitFor();
  await page
    .getByRole("link", { name: /^Carla Wiesinger/ })
    .first()
    .click();
  await page.waitForURL(/\/oetv\/player\//);

  await phone.open("/favorites?welt=glta");
  await phone.tap(/^Mira Kovačić/);
  await page.waitForURL(/\/gltaworld\/player/);

  // Whoever is forgotten goes, and the others stay where they are.
  await phone.open("/favorites");
  await page.getByRole("button", { name: /^Carla Wiesinger/ }).waitFor();
  // Offline from here on, so the row cannot owe its disappearance to an answer from the server.
  await phone.goOffline();
  await star.first().click();
  await page.getByRole("button", { name: /^Carla Wiesinger/ }).waitFor({ state: "detached" });
  await phone.tap(/^Jakob Steindl/);
  await page.waitForURL(/\/oetv\//);
});
