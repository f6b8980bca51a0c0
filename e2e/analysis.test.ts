/*
 * Checks the way through the analysis screens on the demo data: that a chosen year survives going
 * deeper and coming back, and that links, old ones too, lead to the right place. The year is read
 * from the screen instead of being fixed, so the tests don't depend on the current date.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });

const arrivesAt = (phone: Phone, path: RegExp) => phone.page.waitForURL(path);

it("a player goes from the record to a rival's matches and back, and the chosen year stays", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.viktor.email });
  await phone.open("/");
  await phone.tap("Meine Analyse");
  const choice = phone.page.getByRole("button", { name: /^\d{4}, Auswahl öffnen/ });
  // The label begins with the year: "2025, Auswahl öffnen" gives "2025", and the year before is
  // then chosen.
  const shown = (await choice.getAttribute("aria-label"))!.slice(0, 4);
  await choice.click();
  await phone.page.getByRole("button", { name: shown, exact: true, pressed: true }).waitFor();
  const lastYear = String(Number(shown) - 1);
  await phone.tap(lastYear);
  await phone.sees(/ITN-Verlauf · \D+$/);

  await phone.tap(/^Gegner & Partner/);
  await phone.sees(`Nur Einzel · ${lastYear}`);
  await phone.tap("Partien anzeigen");
  await phone.tap(/Viktor Langthaler/);
  await arrivesAt(phone, /\/oetv\/match\//);

  await phone.tap("Zurück");
  await phone.sees(`Nur Einzel · ${lastYear}`);
  await phone.page.getByRole("tab", { name: "Doppel" }).click();
  await phone.tap("Zurück");
  await phone.sees(/gewertete Doppel/);
  await phone.page.getByRole("button", { name: `${lastYear}, Auswahl öffnen` }).waitFor();

  await phone.tap(/^Wertung & Form/);
  const year = phone.page.getByRole("button", { name: new RegExp(`^${lastYear}: beste`) });
  // Takes the last word of the label, the year's worst value, which must show again after the
  // click. If the label has another form, the text sought is "= undefined" and the test fails.
  const worst = /schlechteste (\S+)$/.exec((await year.getAttribute("aria-label")) ?? "")?.[1];
  await year.click();
  await phone.sees(`= ${worst}`);
});

it("a link to a section opens there, with its year, and old addresses still lead somewhere", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.lena.email, language: "en" });
  await phone.open("/stats/partner");
  await arrivesAt(phone, /\/analyse\/gegner\?abschnitt=partner$/);
  const partners = phone.page.getByText("Doubles records");
  await partners.waitFor();
  // The screen is 844 high, so below 600 the section is well in view. Scrolling takes a moment,
  // hence the polling; without a box the value is undefined, which counts as not yet there.
  await expect.poll(async () => (await partners.boundingBox())?.y).toBeLessThan(600);

  await phone.open("/analyse/gegner?jahr=alle");
  await phone.sees("Singles only · all years");
  await phone.open("/analyse/rangliste");
  await arrivesAt(phone, /\/analyse$/);
});
