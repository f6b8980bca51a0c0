/*
 * Walks through the overview and the match centre as different accounts, and checks lists, stored
 * results and what happens when the server fails or the phone is offline. Each test begins with
 * `open`, which puts a new phone into the shared `phone`; the helpers for tabs, links and
 * addresses read it from there and need that call first. One demo club serves the whole file, so
 * its simulated faults have to be cleared before another test runs.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone, PhoneOptions } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });
let phone: Phone;

async function open(path: string, options: PhoneOptions) {
  phone = await club.phone(options);
  await phone.open(path);
}

const LENA = DEMO_ACCOUNTS.lena.email;
const tab = (name: string) => phone.page.getByRole("tab", { name, exact: true }).click();
/**
 * Takes the last link that fits, because Playwright refuses to click when a locator matches
 * several elements.
 */
const go = (name: string) => phone.page.getByRole("link", { name }).last().click();
const arrivesAt = (path: RegExp) => phone.page.waitForURL(path);

it("the overview tells the standing of the world that is shown", async () => {
  // The account remembers its world, and the other tests are about the first one.
  await open("/", { as: DEMO_ACCOUNTS.review.email });
  await phone.sees("Aktuelle ITN");
  await tab("GLTA");
  await phone.sees("Division Doppel");
  await phone.tap("Mein GLTA öffnen");
  await arrivesAt(/\/glta$/);
});

it("the next tournament match is recorded from the match centre", async () => {
  await open("/match-center", { as: LENA });
  await phone.tap("Match aufzeichnen oder Ergebnis nachtragen");
  await phone.sees("Als Nächstes aufzeichnen");
  await phone.tap(/^gegen /);
  await arrivesAt(/\/setup\?oetvTid=.+&oetvKey=/);
});

it("results are listed by year and discipline, and each opens its match", async () => {
  await open("/match-center", { as: LENA, language: "en" });
  await phone.sees(/^My singles \d{4}$/);
  await tab("Doubles");
  await phone.sees(/^My doubles \d{4}$/);
  await phone.tap(/^\d{4}, open options$/);
  await phone.tap("All years");
  await phone.sees("My doubles · all years");
  // A recording leads to its own file.
  await phone.tap(/^\d\d\/\d\d\/\d{4} · (?!.*Fun ·).* – /);
  await arrivesAt(/\/oetv\/match\//);
});

it("a long list is where the user left it after a look at the other world", async () => {
  await open("/match-center", { as: LENA });
  await phone.tap(/^\d{4}, Auswahl öffnen$/);
  await phone.tap("Alle Jahre");
  await phone.sees("Meine Einzel · alle Jahre");
  // Takes the largest scroll position among all div elements, so the test needn't know which of
  // them holds the list.
  const place = () =>
    phone.page.evaluate(() => Math.max(...[...document.querySelectorAll("div")].map((box) => box.scrollTop)));
  // Wheel events go to whatever lies under the pointer, so it has to be over the list first.
  await phone.page.mouse.move(200, 600);
  // Each round of the poll scrolls up to 1000 px further, until the list is more than 4000 px
  // down.
  await expect
    .poll(async () => {
      await phone.page.mouse.wheel(0, 1000);
      return place();
    })
    .toBeGreaterThan(4000);
  // What arrives late changes the cards above, and the browser moves the list along.
  await phone.page.waitForLoadState("networkidle");
  let left = await place();
  // Ends when two readings half a second apart agree. No scroll position is -1, so at least one
  // such pair is taken.
  for (let before = -1; left !== before; left = await place()) {
    before = left;
    await phone.page.waitForTimeout(500);
  }
  // Whoever taps at once leaves before the browser has told where the list came to rest.
  await phone.page.mouse.wheel(0, 20);
  await tab("GLTA");
  // The other world must not inherit the position: its list has to be near the top.
  await expect.poll(place).toBeLessThan(1000);
  await tab("ITN");
  // A precision of -2 allows a difference below 50 px (100 / 2). With `left` at 5000, the 5020
  // after the last turn of the wheel passes and 5060 would not.
  await expect.poll(place).toBeCloseTo(left, -2);
});

it("a link shows the results of its year", async () => {
  const last = new Date().getFullYear() - 1;
  await open(`/match-center?ansicht=ergebnisse&jahr=${last}`, { as: LENA });
  await phone.sees(`Meine Einzel ${last}`);
  // The pattern ends right after the path, so the page must have dropped both parameters from the
  // address once it has read them.
  await arrivesAt(/\/match-center$/);
});

/**
 * Needs a page that shows the tab "Matches" and ends on the page of the new result. It is also
 * used without a connection, so none of its steps may depend on an answer from the server.
 */
async function addResult(opponent: string) {
  await tab("Matches");
  await phone.tap("Match aufzeichnen oder Ergebnis nachtragen");
  await phone.tap(/^Ergebnis nachtragen/);
  await phone.tap(/^Gegner/);
  await phone.page.getByPlaceholder("Name eingeben").fill(opponent);
  await phone.page.keyboard.press("Enter");
  await phone.page.getByPlaceholder("6:4 3:6 [10:7]").fill("6:2 6:2");
  await phone.tap("Ergebnis speichern");
  await arrivesAt(/\/result\//);
}

it("without a connection the phone shows what was recorded on it, and the rest once it is back", async () => {
  // Both texts are awaited while online, because they are what the phone has to show again after
  // it is opened offline.
  await open("/", { as: LENA });
  await phone.sees("Aktuelle ITN");
  await phone.sees("Damen Einzel · Innsbruck");
  await phone.goOffline();
  await addResult("Eva Sturm");

  await phone.open("/");
  // What was known before, with what is on the device.
  await phone.sees("Aktuelle ITN");
  await phone.sees("Eva Sturm");
  // The next tournament, as it was known before.
  await phone.sees("Damen Einzel · Innsbruck");
  await tab("Matches");
  await phone.sees(/^Meine Einzel \d{4}$/);
  await phone.sees("Keine Verbindung. Du siehst den zuletzt geladenen Stand.");
  await tab("Überblick");
  await phone.goOnline();
  await phone.sees("Aktuelle ITN");
  await phone.sees("Eva Sturm");
});

it("while the federations keep silent the lists have a match just played, and none that was deleted", async () => {
  await open("/match-center", { as: LENA });
  await addResult("Eva Sturm");
  const cardOf = (opponent: string) => phone.page.getByRole("button", { name: opponent }).first();
  await phone.open("/match-center");
  await cardOf("Eva Sturm").waitFor();
  // Lets the running requests finish before the route below holds back all later ones.
  await phone.page.waitForLoadState("networkidle");

  // The handler neither answers, continues nor aborts, so these requests stay pending. That
  // differs from being offline, where they fail and the app learns of it: here the lists must come
  // from the phone without waiting.
  await phone.page.route(/\/rest\/v1\//, () => undefined);
  await phone.open("/matches");
  // A press of 800 ms instead of a tap, which leads to the choice to delete and not to the match.
  await cardOf("Eva Sturm").click({ delay: 800 });
  await phone.tap("Löschen");
  await phone.sees("Match löschen?");
  // The question has a button of the same name as the one tapped before, so the last one on the
  // page is taken.
  await phone.page.getByRole("button", { name: "Löschen", exact: true }).last().click();
  await cardOf("Eva Sturm").waitFor({ state: "detached" });
  await phone.open("/match-center");
  await addResult("Ida Sommer");
  for (const path of ["/", "/my-results", "/match-center"]) {
    await phone.open(path);
    await cardOf("Ida Sommer").waitFor({ timeout: 8000 });
    // `isVisible` doesn't wait, so it is asked after the new match has shown that the list is
    // there. Before that it would be false for an empty page too.
    expect(await cardOf("Eva Sturm").isVisible()).toBe(false);
  }
});

it("a block that could not be loaded is tried again on its own", async () => {
  club.backend.faults.set("oetv_registrations", { status: 400 });
  club.backend.faults.set("oetv_tournament_registrations", { status: 400 });
  await open("/", { as: DEMO_ACCOUNTS.jakob.email });
  await phone.sees("Deine nächsten Turniere konnten nicht geladen werden.");
  // The rest of the overview has to load even though this one block failed.
  await phone.sees("Aktuelle ITN");
  // The server must answer again before the link is tapped, or the second attempt would fail like
  // the first.
  club.backend.faults.clear();
  await go("Erneut versuchen");
  await phone.page
    .getByText("Deine nächsten Turniere konnten nicht geladen werden.")
    .waitFor({ state: "hidden" });
});

it("who opens the app again the next morning sees the new day", async () => {
  await open("/", { as: LENA });
  const { page } = phone;
  const asked: string[] = [];
  page.on("request", (request) => void asked.push(request.url()));
  const isCalendarAsked = () => asked.some((url) => url.includes("/oetv_tournaments"));
  // Empties the record first, so the answer covers just the next two seconds.
  const isAskedSoon = async () => {
    asked.length = 0;
    await page.waitForTimeout(2000);
    return isCalendarAsked();
  };
  // The first screen may still be loading.
  await phone.sees("Letzte Matches");
  await page.waitForLoadState("networkidle");
  // Repeated until two seconds pass without a request for the calendar. From then on such a
  // request can be put down to waking the app.
  await expect.poll(isAskedSoon).toBe(false);
  await phone.wake();
  expect(await isAskedSoon()).toBe(false);
  await page.clock.setSystemTime(Date.now() + 24 * 3_600_000);
  await phone.wake();
  // Looks at the record as it stands. `isAskedSoon` would empty it first and could drop the very
  // request that waking has caused.
  await expect.poll(isCalendarAsked).toBe(true);
});

it("a new account can record at once", async () => {
  await open("/", { as: "neu@example.org", name: "Ida Neumann" });
  await phone.sees("ÖTV-Konto verknüpfen");
  await tab("Matches");
  await phone.tap("Match aufzeichnen oder Ergebnis nachtragen");
  await phone.tap(/^Ergebnis nachtragen/);
  // The account has no federation link yet, and still gets to the form for entering a result.
  await arrivesAt(/\/setup\?modus=ergebnis$/);
});
