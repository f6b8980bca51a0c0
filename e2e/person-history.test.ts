/*
 * Follows a player from a recorded match into somebody's history, and then deletes another person.
 * Both halves run on one phone, and they concern different people, so the deletion takes nothing
 * from the first half.
 */
import { it } from "vitest";
import { openClub } from "./club";

const club = openClub({ demo: true });

it("a player studies somebody from a recording, and forgets somebody else", async () => {
  const phone = await club.phone({ as: "lena@lobbit.example" });
  const { page } = phone;

  await phone.open("/matches");
  await page.getByRole("link", { name: "Sarah Wechselberger" }).first().click();
  await phone.sees("Eigene Aufzeichnungen");
  await phone.sees("1 : 4");
  await phone.tap(/^Spielweise/);
  await phone.sees("22 Asse — Aufschlag als Waffe.");
  await phone.sees("Schlag-Landkarte");
  await page.getByRole("button", { name: /Ø UE-Quote/ }).click();
  // The figure leads to a tab that has to be selected already; its mere presence would not be
  // enough.
  await page.getByRole("tab", { name: "UE", selected: true }).waitFor();
  await page.getByRole("tab", { name: "Turniere" }).last().click();
  await phone.sees("GLTA-Bilanz");
  await phone.tap("Zurück");
  await page.waitForURL("**/matches");

  await phone.open("/player/Ruth%20Ebenberger");
  await phone.tap("Weitere Aktionen");
  await phone.tap("Spieler löschen");
  await phone.sees("„Ruth Ebenberger“ löschen?");
  await phone.tap(/^Löschen$/);
  await page.waitForURL((url) => url.pathname === "/");
  // Opened by address once more, the deleted name leads to the screen of somebody without a match.
  await phone.open("/player/Ruth%20Ebenberger");
  await phone.sees("Stats gibt’s nach deiner ersten Partie.");
});
