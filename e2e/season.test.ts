/*
 * Opens last year's season reports as a member sees them: the figures with the matches behind
 * them, the picture for sharing and the year on the GLTA tour. The tests share one demo club and
 * the `phone` variable, which each sets anew before using it. Faults in the backend and a cut
 * connection show what the pages say while data is late or missing.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });
let phone: Phone;
/** In January the running year has next to nothing to show. */
const lastYear = new Date().getFullYear() - 1;

it("a member reads last year's season report, and sees the matches behind a figure", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.jakob.email });
  await phone.open("/");
  await phone.tap("Jahresbericht");
  await phone.tap(String(lastYear));
  await phone.sees(`So lief deine Saison ${lastYear}`);
  await phone.sees("Saisonnote");
  await phone.sees(`Turnier-Bilanz ${lastYear}`);

  await phone.page.getByRole("tab", { name: "Doppel" }).click();
  await phone.sees(/^Form, Erwartungskonto und die Saison in Zahlen rechnen nur mit Einzeln/);
  await phone.page.getByRole("tab", { name: "Einzel" }).click();

  await phone.tap(/^Einzel, \d+–\d+/);
  await phone.sees(`Einzel ${lastYear}`);
  // The overview behind the sheet may show matches of that year, too.
  await phone.page
    .getByText(new RegExp(`^\\d\\d\\.\\d\\d\\.${lastYear}$`))
    .last()
    .waitFor();
  await phone.tap("Schließen");
  // The sheet has to be out of the document before going back, or "Zurück" could meet a page that
  // is still covered.
  await phone.page.getByText(`Einzel ${lastYear}`, { exact: true }).waitFor({ state: "detached" });

  await phone.tap("Zurück");
  await phone.sees("Aktuelle ITN");
});

it("a season and its picture count the same tournaments, however late the calendar tells them apart", async () => {
  const { faults } = club.backend;
  phone = await club.phone({ as: DEMO_ACCOUNTS.jakob.email });
  const { page } = phone;
  // Reads the count in two places, the label of the tournaments graphic and the block around
  // "Bewerbe". A text without digits becomes NaN, which equals no count, so polling goes on.
  const onPage = async () => {
    const [record, year] = [page.getByRole("img", { name: /^Turniere, \d/ }), page.getByText(/^Bewerbe$/)];
    const told = [await record.getAttribute("aria-label"), await year.locator("..").innerText()];
    return told.map((text) => Number(/\d+/.exec(text ?? "")?.[0]));
  };
  const onPicture = async () => {
    // `textContent` puts nothing between neighbouring elements, so heading, number and unit run
    // together, as in "Bilanz12Bewerbe".
    const cards = await page.getByTestId("season-card").allTextContents();
    return Number(/Bilanz(\d+)Bewerbe/.exec(cards.join(" "))?.[1]);
  };
  // While the calendar cannot be read, the page counts with what it has, which gives the lower
  // number. With the calendar three seconds late, the picture must rise above it, and the page
  // must then show the same.
  faults.set("oetv_tournaments", { status: 400, on: "read" });
  await phone.open(`/season/${lastYear}`);
  const [byName] = await onPage();
  faults.set("oetv_tournaments", { delayMs: 3000, on: "read" });
  await phone.tap("Saison teilen");
  await expect.poll(onPicture).toBeGreaterThan(byName!);
  const apart = await onPicture();
  await phone.tap("Zurück");
  await expect.poll(onPage).toEqual([apart, apart]);

  await phone.open(`/season/${lastYear}`);
  await expect.poll(onPage).toEqual([apart, apart]);
});

it("without a connection nobody is told that nothing was played on the tour", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.mira.email, language: "en" });
  await phone.open("/");
  await phone.sees("Season report");
  await phone.goOffline();
  await phone.open(`/glta-season/${lastYear}`);
  await phone.sees("Try again");
  // `count` does not wait, so it means something only after "Try again" has appeared.
  expect(await phone.page.getByText("No tour year yet").count()).toBe(0);
  await phone.goOnline();
  await phone.sees(`Your GLTA tour ${lastYear}`);
  await phone.sees("Your travels");
});
