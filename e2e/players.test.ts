/*
 * Covers finding players and looking at them, in the search, among the remembered ones and on the
 * tour. The connection is cut at several points to tell apart what the phone has kept and what it
 * has to ask for. After it returns no test taps to reload: the missing part has to come by itself.
 * Absence is checked after something else has appeared, because `count()` does not wait.
 */
import { expect, it } from "vitest";
import { openClub } from "./club";

const club = openClub({ demo: true });

it("a player finds another one, filters, and looks after those they remember", async () => {
  const phone = await club.phone({ as: "lena@lobbit.example" });
  const { page } = phone;
  // The field is looked up anew at each use, so this one locator serves all searches on the page.
  const search = page.getByRole("textbox", { name: "Spieler suchen" });

  await phone.open("/people");
  await phone.sees("Gib einen Namen ein, um Spieler zu finden.");
  await search.fill("Ste");
  await phone.sees("3 Treffer");
  await phone.tap(/ITN-Bereich/);
  await phone.tap("3–5");
  // The filter works on the three hits for "Ste" and leaves one. This text has to show before the
  // next line can say who is gone.
  await phone.sees("1 von 3 Treffern");
  expect(await page.getByText("Harald Steinlechner").count()).toBe(0);

  // A search that nobody answers is repeated as soon as there is a connection again.
  await phone.goOffline();
  await search.fill("Steindl");
  await phone.sees("Die Suche ist gerade nicht erreichbar.");
  await phone.goOnline();
  // Nothing is typed again, so Jakob can appear here just from the search being repeated.
  await page.getByRole("button", { name: /^Jakob Steindl/ }).waitFor();

  // A link leads to the remembered players once; the choice is the user's again after that.
  await phone.open("/people?ansicht=aktivitaeten");
  const jakob = page.getByRole("button", { name: /^Jakob Steindl, ITN/ });
  await jakob.click();
  await phone.sees("Letzte Aktivitäten");
  // The parameter has been taken out of the address, so opening that address again would not force
  // the remembered players on the user.
  expect(new URL(page.url()).search).toBe("");
  // Skips buttons of this name that are in the document but hidden, which `first()` alone could
  // pick.
  await page.getByRole("button", { name: "Aus Favoriten entfernen" }).locator("visible=true").first().click();
  await page.getByText("Carla Wiesinger").waitFor({ state: "detached" });
  await jakob.waitFor();
});

it("a player looks at an opponent before a match and finds them again afterwards", async () => {
  const phone = await club.phone({ as: "lena@lobbit.example" });
  const { page } = phone;
  await phone.open("/people");
  await page.getByRole("textbox", { name: "Spieler suchen" }).fill("Wiesinger");
  await phone.tap(/^Carla Wiesinger/);

  await phone.sees("Eure direkten Duelle");
  await phone.tap(/^Siegchance gegen Carla, \d+/);
  await phone.sees("Was diese Partie bewegt");
  await phone.tap(/Partien anzeigen/);
  await page.getByRole("tab", { name: "Matches" }).last().click();
  await phone.sees("Laut Verband, alle Jahre");
  await page.getByRole("tab", { name: "Turniere" }).last().click();
  await phone.sees("Ligen und Bewerbe");

  await phone.tap("Zurück");
  await phone.sees("Zuletzt angesehen");
  await phone.goOffline();
  // Carla was loaded a moment ago, so her profile opens from what the phone kept, with a note that
  // says so. The player opened next has not been visited in this test and cannot be shown until
  // the connection is back.
  await page.getByText("Carla Wiesinger").first().click();
  await phone.sees("Keine Verbindung. Du siehst den zuletzt geladenen Stand.");
  await phone.sees("Eure direkten Duelle");
  await phone.open("/oetv/player/NU200002");
  await phone.sees("Profil nicht erreichbar");
  await phone.goOnline();
  await phone.sees("Jakob Steindl");
});

it("a player of the tour is found by name alone, and who is not on the tour sees nobody", async () => {
  const phone = await club.phone({ as: "mira@lobbit.example" });
  const { page } = phone;
  await phone.open("/players");
  await page.getByRole("textbox", { name: "Name" }).fill("Lena Brand");
  await phone.tap(/^Lena Brandauer/);
  await phone.sees("Eure direkten Duelle");
  await phone.tap(/Partien anzeigen/);
  await page.getByRole("tab", { name: "Matches" }).last().click();
  await phone.sees("Bisherige Gegner");

  // What was read of her stays at hand without a connection, and makes room for the rest once there is one.
  const address = page.url().slice(page.url().indexOf("/gltaworld"));
  await phone.goOffline();
  await phone.open(address);
  // The failure and the kept data show side by side, together with the time they are from.
  await phone.sees("Profil nicht erreichbar");
  await phone.sees(/^Stand \d/);
  await phone.sees("Bilanz je Jahr");
  await phone.goOnline();
  await phone.sees("Eure direkten Duelle");

  const other = await club.phone({ as: "jakob@lobbit.example" });
  await other.open("/gltaworld/player?name=Lena%20Brandauer");
  await other.sees("Spieler");
  // The screen has to be up before the name is looked for, since an empty page would not contain
  // it either.
  await other.page.getByRole("button", { name: "Zurück" }).last().waitFor();
  expect(await other.page.getByText("Lena Brandauer").count()).toBe(0);
});
