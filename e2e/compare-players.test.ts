/*
 * Walks through the comparison of two players on phones of the demo club, finding its way by the
 * texts and controls that a user sees. The comparison is reached from the list of people, from the
 * screen of a single player and by an address that names the player. Each journey takes a phone of
 * its own from the shared club, so none relies on what another one left on its screen.
 */
import { it } from "vitest";
import { openClub } from "./club";

const club = openClub({ demo: true });

it("a player compares himself with another one, then two others", async () => {
  const phone = await club.phone({ as: "lena@lobbit.example" });
  const { page } = phone;
  await phone.open("/people");
  await phone.tap(/^Zwei Spieler vergleichen/);

  // The first place is the user's. With the second one chosen, the comparison begins.
  const [first, second] = ["Erster Spieler", "Zweiter Spieler"].map((name) =>
    page.getByRole("textbox", { name }),
  );
  // Waits until the user stands in the first place, so that Carla Wiesinger is not chosen while it
  // is still empty.
  await page.getByText("Gewählt: Lena Brandauer · —").waitFor();
  await second?.fill("Wiesinger");
  await phone.tap(/^Carla Wiesinger/);
  await phone.sees("Siegchance für Lena Brandauer");
  await page.getByRole("link", { name: /^Alle \d+.direkten Duelle anzeigen/ }).click();
  await phone.sees("Was diese Partie bewegt");
  await phone.sees("Gemeinsame Gegner");

  await phone.tap("Spieler ändern");
  // Both fields are locators and are looked up anew at each use, so they still work after the form
  // gave way to the comparison and came back.
  await first?.fill("Steindl");
  await phone.tap(/^Jakob Steindl/);
  await phone.sees("Siegchance für Jakob Steindl");
  await page.getByRole("tab", { name: "Doppel" }).click();
  await phone.sees("Die Siegchance rechnet aus zwei Einzelwertungen");

  await phone.tap("Schließen");
  await phone.sees("Direkt vergleichen");
});

it("a player compares himself with people whom he knows from recordings", async () => {
  const phone = await club.phone({ as: "lena@lobbit.example" });
  const { page } = phone;
  await phone.open("/gltaworld/player?name=Mira%20Kova%C4%8Di%C4%87");
  await phone.tap("Vergleichen");
  await phone.sees("GLTA-Punkte beider Seiten");

  await phone.open("/h2h/Ruth%20Ebenberger");
  await phone.sees("Letzte Begegnungen");

  // Somebody whom both federations know has a record in each.
  await phone.open("/h2h/Sarah%20Wechselberger");
  await phone.sees("Was diese Partie bewegt");
  await phone.sees("Im Turnier");
  // Without exact, longer texts that contain the word would match too, such as "GLTA-Punkte beider
  // Seiten".
  await page.getByText("GLTA", { exact: true }).click();
  await phone.sees("GLTA-Punkte beider Seiten");
  await phone.tap("Zurück");
  await page.getByRole("textbox", { name: "Spieler suchen" }).waitFor();
});

it("players of the tour look up where somebody stands, and find each other", async () => {
  const phone = await club.phone({ as: "mira@lobbit.example" });
  await phone.open("/gltaworld/player?name=Lena%20Brandauer");
  await phone.tap(/^Rangliste/);
  await phone.sees("Aktuelle Publikation");
  await phone.sees("Bilanz je Jahr");
  await phone.tap("Zurück");
  await phone.sees("Letzte Matches");
  await phone.tap("Vergleichen");
  await phone.sees("GLTA-Punkte beider Seiten");
  await phone.sees("Im Turnier");

  // Somebody whom she has never met stands in the same ranking.
  await phone.open("/gltaworld/player?name=Tyler%20Calloway");
  await phone.tap("Vergleichen");
  // The anchor keeps a number like "18 Pkt" from passing for 8.
  await phone.sees(/^8 Pkt/);

  await phone.open("/gltaworld/linked");
  await phone.tap("Anfragen");
  await phone.sees("Angefragt");
  await phone.tap(/^Lena Brandauer/);
  await phone.sees("Letzte Matches");
});
