/*
 * Follows players through the lists of their matches: filtering, opening, sharing and deleting,
 * with and without a connection. All tests work on one club with demo data. Each puts its
 * signed-in phone into the shared variable, which cards, tab and findsAlma read at the moment they
 * are called, so a phone has to be there first. Tests that must do something between signing in
 * and the first page ask the club for the phone themselves instead of calling open.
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
/** A match card says its day first. */
const CARD = /^\d\d[./]\d\d[./]\d{4} · /;
/**
 * By default this takes buttons that begin with a date, such as "03.05.2025 · " or, on an English
 * page, "03/05/2025 · ". Other buttons of the page are not counted.
 */
const cards = (name: RegExp = CARD) => phone.page.getByRole("button", { name });
const tab = (name: string) => phone.page.getByRole("tab", { name, exact: true }).click();

it("a recording is found by whose it is and who played, shared, and deleted for good", async () => {
  await open("/matches", { as: LENA });
  await phone.tap("Für andere");
  await cards(/Jakob Steindl – Nora Thalhammer/).waitFor();
  // Both filters apply together: the search for Tobi finds nothing among the recordings for
  // others. "Alle" lifts the first and leaves the search, so one card remains.
  await phone.page.getByPlaceholder("Gegner suchen…").fill("tobi");
  await phone.sees("Keine Partie passt zu deiner Auswahl");
  await phone.tap("Alle");
  await expect.poll(() => cards().count()).toBe(1);

  await phone.goOffline();
  // Held for 800 ms, a card offers its actions instead of opening the match.
  await cards(/Tobi/).click({ delay: 800 });
  await phone.sees("Lena Brandauer vs. Tobi");
  await phone.tap("Löschen");
  await phone.sees("Match löschen?");
  // The sheet has a button of this name too. The one that comes last in the page belongs to the
  // question.
  await phone.page.getByRole("button", { name: "Löschen", exact: true }).last().click();
  await phone.sees("Keine Partie passt zu deiner Auswahl");
  await phone.goOnline();

  await phone.open("/matches");
  // Waiting for another card proves that the list is there. The count below does not wait, and
  // would also be 0 on a page that is still empty.
  await cards(/Ruth Ebenberger/)
    .first()
    .click({ delay: 800 });
  expect(await cards(/Tobi/).count()).toBe(0);
  await phone.tap("Ergebnis teilen");
  await phone.page.waitForURL(/\/share\//);
});

it("a link shows the results of its year and world, and the user goes on from there", async () => {
  const last = String(new Date().getFullYear() - 1);
  await open(`/my-results?jahr=${last}&welt=glta`, { as: DEMO_ACCOUNTS.review.email, language: "en" });
  await phone.sees("Showing your GLTA tour — only this federation.");
  // Some cards of the year have to be there first, or an empty list would pass the check for other
  // years.
  await expect.poll(() => cards(new RegExp(`/${last} · `)).count()).toBeGreaterThan(0);
  // More cards may be drawn between two counts.
  const ofOtherYears = async () => (await cards().count()) - (await cards(new RegExp(`/${last} · `)).count());
  await expect.poll(ofOtherYears).toBe(0);

  await phone.page.getByRole("tab", { name: "ÖTV", exact: true }).click();
  await phone.sees("Showing your ÖTV play — league, tournaments, ITN.");
  await tab("Doubles");
  await phone.tap("All");
  // Partners are joined by a slash with spaces around it. The slashes in a date have none, so
  // singles do not match.
  await cards(/ \/ /).first().click();
  await phone.page.waitForURL(/\/oetv\/match\//);
});

it("an own result opens its match file, with the recording and the draw it stood in, and leads back", async () => {
  await open("/my-results", { as: LENA });
  await cards(/Lindenhof Open/)
    .first()
    .click();
  await phone.sees("ÖTV-Ergebnis · eigene Punktaufzeichnung");
  await phone.sees("Punktanalyse");
  await tab("Überblick");
  await phone.sees("Aus der Auslosung");
  await phone.tap(/^Zum Turnier/);
  await phone.page.waitForURL(/\/oetv\//);
  await phone.page.goBack();
  await phone.sees("Aus der Auslosung");
  await phone.tap("Zurück");
  await cards().first().waitFor();
});

it("without a connection the results say what is missing, and complete themselves later", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.jakob.email });
  await phone.goOffline();
  await phone.open("/my-results");
  await phone.sees("Deine Partien sind nicht angekommen");
  await phone.goOnline();
  await cards().first().waitFor();

  await phone.sees(/^Bilanz$/);
  // The results must have arrived in full before the connection goes, since the next visit shows
  // what was loaded here.
  await phone.page.waitForLoadState("networkidle");
  await phone.goOffline();
  await phone.open("/my-results");
  await cards().first().waitFor();
  await phone.sees("Keine Verbindung. Du siehst den zuletzt geladenen Stand.");
});

it("a new account has nothing to list yet", async () => {
  await open("/matches", { as: "neu@example.org", name: "Ida Neumann" });
  await phone.sees("Noch keine Partie getrackt. Der erste Aufschlag wartet.");
  await phone.open("/my-results");
  await phone.sees("Hier ist noch nichts.");
  await phone.page.waitForLoadState("networkidle");
  await phone.goOffline();
  // With the clock 61 seconds ahead, waking makes the page ask again. That fails, and an empty
  // list must then not be passed off as the answer.
  await phone.page.clock.setSystemTime(Date.now() + 61_000);
  await phone.wake();
  await phone.sees("Deine Partien sind nicht angekommen");
  await phone.goOnline();
  await phone.sees("Hier ist noch nichts.");
});

/** From the match centre, whose list does not count the match against her. */
async function findsAlma(): Promise<void> {
  // Either wording will do, as the callers come with and without matches that count.
  const way = phone.page.getByText(/^(Was hier nicht zählt: )?Meine Aufzeichnungen$/);
  await way.waitFor();
  await way.click();
  await cards(/Alma Alt/).waitFor();
}

it.each([
  ["with matches on the tour", { as: DEMO_ACCOUNTS.mira.email }],
  ["without any", { as: "pia@example.org", name: "Pia Neu" }],
])("a player of the tour, %s, finds the way to what does not count there", async (_, who) => {
  phone = await club.phone(who);
  // Signing in comes first, because the update needs Pia's profile. In Mira's round it finds no
  // row and changes nothing.
  await club.backend.db.query(
    "update profiles set (glta_player_ref, glta_player_name) = ('pia', 'Pia Neu') where display_name = 'Pia Neu'",
  );
  await phone.open("/setup?modus=ergebnis&opponent=Alma%20Alt");
  await phone.page.getByPlaceholder("6:4 3:6 [10:7]").fill("3:6 4:6");
  await phone.tap("Ergebnis speichern");
  await phone.page.waitForURL(/\/result\//);
  await phone.open("/match-center");
  await findsAlma();
});

it.each([
  ["with matches of the ITN", { as: DEMO_ACCOUNTS.jakob.email }],
  ["without any", { as: "lukas@example.org", name: "Lukas Neu" }],
])("a player %s finds the way to a match that was just recorded with an LK", async (_, who) => {
  phone = await club.phone(who);
  await phone.open("/settings");
  await phone.page.getByRole("switch", { name: /^LK/ }).click();
  await phone.open("/setup?opponent=Alma%20Alt");
  await phone.tap(/^Wertung/);
  await tab("LK");
  await phone.page.keyboard.press("Escape");
  await phone.tap("Match starten");
  await phone.tap("Match-Menü");
  // No point is needed: the opponent gives up right after the start, which leaves the player as
  // the winner.
  await phone.tap("Aufgabe — Alma Alt");
  await phone.tap("Bestätigen");
  await phone.tap(/gewinnt$/);
  await phone.page.waitForURL(/\/result\//);
  await phone.open("/match-center");
  await findsAlma();
});

it("of a long career only the matches near the screen are drawn", async () => {
  await open("/my-results", { as: DEMO_ACCOUNTS.viktor.email });
  await cards().first().waitFor();
  // Nor does the list go on by itself.
  await phone.page.waitForTimeout(2000);
  expect(await cards().count()).toBeLessThan(30);
  // The wheel scrolls what lies under the pointer, so the mouse is moved onto the list. Twenty
  // turns of 800 make 16,000 pixels, and still fewer than 100 cards may be drawn: those left
  // behind have to go.
  await phone.page.mouse.move(200, 600);
  for (let i = 0; i < 20; i++) {
    await phone.page.mouse.wheel(0, 800);
    await phone.page.waitForTimeout(50);
  }
  await expect.poll(() => cards().first().isVisible()).toBe(true);
  expect(await cards().count()).toBeLessThan(100);
});
