/*
 * Starts the app while something is missing or broken: the connection, the session, some of its
 * files, the local database or a screen. The tests share one demo club, and most sign in as the
 * same player. They reach below the screens, into browser storage, network routes and tables, to
 * bring the device into the state in question, and then reload or go on tapping. Where a test
 * causes an error on purpose, it ends with `complainsOnlyOf`, which empties the phone's list of
 * complaints and lets nothing pass but the expected one.
 */
import { expect, test } from "vitest";
import { Phone } from "./app";
import { openClub } from "./club";

const WHO = "lena@lobbit.example";

const club = openClub({ demo: true });

const path = ({ page }: Phone): string => new URL(page.url()).pathname;

/** The device as it is the morning after: the access token ran out long ago. */
const sleepOver = ({ page }: Phone) =>
  page.evaluate(() => {
    const session = JSON.parse(localStorage.getItem("lb.session") ?? "{}");
    // Only the token and its expiry are replaced; the rest of the session stays as it was, the
    // player included. The running page may still hold the old values, so a reload has to follow.
    const expired = { ...session, access_token: "ran.out.long-ago", expires_at: 1_700_000_000 };
    localStorage.setItem("lb.session", JSON.stringify(expired));
  });

/** For a journey that breaks something: the app may complain of that, and of nothing else. */
const complainsOnlyOf = (expected: RegExp, { complaints }: Phone) =>
  expect(complaints.splice(0).filter((complaint) => !expected.test(complaint))).toEqual([]);

test("on a court without a connection the app still knows its player, and goes on when there is one", async () => {
  const phone = await club.phone({ as: WHO });
  await phone.open("/people");
  await phone.page.getByRole("tab", { name: "Liga" }).waitFor();

  await sleepOver(phone);
  await phone.goOffline();
  const begin = Date.now();
  await phone.page.reload();
  await phone.page.getByRole("tab", { name: "Liga" }).waitFor();
  // The whole restart has to fit into ten seconds, so the app cannot wait for long attempts to
  // renew the session before it shows anything.
  expect(Date.now() - begin).toBeLessThan(10_000);
  expect(path(phone)).toBe("/people");

  await phone.goOnline();
  await phone.page.getByRole("tab", { name: "Überblick" }).click();
  await phone.sees("Lena Brandauer");
});

test("whoever was signed out elsewhere is asked to sign in, and keeps what the device remembers", async () => {
  const email = "gesperrt@example.org";
  const worlds = '{"itn":true,"glta":false}';
  const phone = await club.phone({ as: email, name: "Gerda" });
  await phone.open("/people");
  await phone.page.getByRole("tab", { name: "Spieler" }).waitFor();
  const id = await phone.page.evaluate(() => JSON.parse(localStorage.getItem("lb.session") ?? "{}").user.id);
  const key = `lb.worldAvailability.${id}`;
  // A late answer would replace what is put there before it.
  await phone.page.waitForFunction((name) => localStorage.getItem(name), key);
  await phone.page.waitForLoadState("networkidle");
  // A value that can be recognised later: if signing out cleared or rewrote the entry, the
  // comparison at the end would fail.
  await phone.page.evaluate(([name, value]) => localStorage.setItem(name, value), [key, worlds] as const);

  await sleepOver(phone);
  // With the token expired the app has to ask the server, and with the session deleted the server
  // refuses. That differs from the test above, where no answer comes at all and the player stays
  // signed in.
  await club.backend.db.query("delete from auth.sessions where user_id = $1", [id]);
  const device = await phone.page.context().newCDPSession(phone.page);
  // Makes the processor six times slower, so that steps which overlap at the start have time to
  // get in each other's way.
  await device.send("Emulation.setCPUThrottlingRate", { rate: 6 });
  await phone.page.reload();
  await phone.page.getByPlaceholder("anna@beispiel.at").waitFor();
  const remembered = await phone.page.evaluate((name) => localStorage.getItem(name), key);
  expect(remembered).toBe(worlds);
});

// Each row gives an address, a text that must not appear even for a moment, and the text that is
// right in the end.
test.each([
  ["/matches", /Noch keine Partie getrackt/, "Freundschaftscup"],
  ["/player/Ruth%20Ebenberger", /nach deiner ersten Partie/, "Spielweise"],
  ["/tournament/BEZIRKSCUP", /nicht gefunden/, "Bezirkscup"],
  ["/friends", /noch ohne ITN(JS)?Jakob/, "Unter Freunden"],
])("a new phone that opens %s takes nothing back", async (address, wrong, right) => {
  const phone = await club.phone({ as: WHO });
  // Runs before the scripts of each page that loads. The body does not exist yet at that point, so
  // the document itself is observed. The whole text is noted at each change, which catches a wrong
  // message that is replaced before any check could look.
  await phone.page.addInitScript(() => {
    const said: string[] = [];
    Object.assign(window, { said });
    const listen = () => said.push(document.body?.textContent ?? "");
    new MutationObserver(listen).observe(document, { childList: true, subtree: true, characterData: true });
  });
  const { rows } = await club.backend.db.query<{ id: string }>(
    "select tournament_id as id from tournament_backups where payload -> 'tournament' ->> 'name' = 'Bezirkscup'",
  );
  // The id is known only from the database, so the row carries a placeholder; the other addresses
  // do not contain it and stay as they are.
  await phone.open(address.replace("BEZIRKSCUP", rows[0]!.id));
  await phone.sees(right);
  const said = await phone.page.evaluate(() => (window as unknown as { said: string[] }).said);
  expect(said.filter((text) => wrong.test(text))).toEqual([]);
});

test("a match can be recorded although the very first start was broken off", async () => {
  const phone = await club.phone({ as: WHO });
  // A page beside the app.
  await phone.page.route("**/empty", (route) => route.fulfill({ contentType: "text/html", body: "" }));
  // An empty page of the same origin reaches the same storage as the app, without the app running
  // and using it.
  await phone.open("/empty");
  await phone.page.evaluate(async () => {
    // Leaves behind the folder and one empty file, as a start does that ended before the database
    // was ready.
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle("expo-sqlite", {
      create: true,
    });
    await folder.getFileHandle("first", { create: true });
  });
  await phone.open("/setup?opponent=Eva%20Huber");
  await phone.tap("Match starten");
  await phone.page.waitForURL(/\/live\//);
});

test("a second tab of the browser says that the app is open already, and goes on once it is not", async () => {
  const phone = await club.phone({ as: WHO });
  await phone.open("/setup?opponent=Eva%20Huber");
  await phone.tap("Match starten");
  await phone.page.waitForURL(/\/live\//);
  const second = await Phone.switchOn(phone.page.context(), club.backend);
  await second.open("/match-center");
  await second.sees("Lobbit ist schon in einem anderen Tab offen.");
  // Whoever looks at it again does not take the database from the first tab when that is reloaded.
  await second.wake();
  await phone.page.reload();
  await phone.page.getByRole("button", { name: "Match-Menü" }).waitFor();
  // Only now is the database free, so the same tab that was turned away before has to get in with
  // another try.
  await phone.page.close();
  await second.tap("Erneut versuchen");
  await second.page.getByRole("button", { name: "Match aufzeichnen oder Ergebnis nachtragen" }).waitFor();
  expect(second.complaints).toEqual([]);
});

test("a screen that cannot be drawn leaves the others alone, and can be tried again", async () => {
  const phone = await club.phone({ as: WHO });
  const { page } = phone;
  await phone.open("/profile");
  const about = page.getByRole("button", { name: "Über Lobbit" });
  await about.waitFor();
  // The year of the copyright line.
  await page.evaluate(() => {
    // The original is kept and called with `this`, so dates work as usual elsewhere. It throws on
    // /about alone, and only until `mended` is set on the window.
    const { getFullYear } = Date.prototype;
    Date.prototype.getFullYear = function () {
      if (location.pathname === "/about" && !("mended" in window)) throw new Error("no year today");
      return getFullYear.call(this);
    };
  });
  await about.click();
  await phone.sees("no year today");
  await page.goBack();
  await about.waitFor();
  // Returning to the screen does not repair it, as the cause is still there; the message has to
  // come again and not an empty page.
  await page.goForward();
  await phone.sees("no year today");

  await page.evaluate(() => Object.assign(window, { mended: true }));
  await phone.tap("Nochmal versuchen");
  await phone.sees("Version 1.64.2 (75)");
  expect(path(phone)).toBe("/about");
  complainsOnlyOf(/no year today/, phone);
});

test("a screen that did not arrive comes with the next try", async () => {
  const phone = await club.phone({ as: WHO });
  const { page } = phone;
  let isLost = true;
  // `isLost` is read at each request, so changing it later lets the file through without touching
  // the route. `fallback` hands the request on to other handlers that may be set up.
  await page.route(/\/about-/, (route) => (isLost ? route.abort() : route.fallback()));
  await phone.open("/profile");
  await phone.tap("Über Lobbit");
  // This try is made while the file is still held back. It has to end in the same message, with
  // the button still usable for the next one.
  await phone.tap("Nochmal versuchen");
  await phone.sees("Da ist etwas schiefgelaufen");
  isLost = false;
  await phone.tap("Nochmal versuchen");
  await phone.sees("Vom Clubmatch bis zum Turnier");
  complainsOnlyOf(/^AsyncRequireError/, phone);
});

test("a new device begins with its first files alone, and goes on when the others arrive", async () => {
  const phone = await club.phone({ language: "en" });
  const { page } = phone;
  let isLost = true;
  // Holds back the shared code, both languages and the font. The first screen must manage without
  // them; the step after it needs them and fails until they arrive.
  await page.route(/\/(__common|de|en)-|Manrope/, (route) => (isLost ? route.abort() : route.fallback()));
  await phone.open("/people");
  await phone.sees("Where do you play?");
  await page.getByRole("checkbox", { name: "Just record matches" }).click();
  // A text that has not been loaded shows its key.
  expect(await page.locator("#root").innerText()).not.toMatch(/[a-z]\.[a-z]/);
  await phone.tap("Continue");
  await phone.sees("Something went wrong");
  isLost = false;
  await phone.tap("Try again");
  await phone.page.getByPlaceholder("anna@example.com").waitFor();
  complainsOnlyOf(/^AsyncRequireError/, phone);
});

test("an address that leads nowhere says so and leads back", async () => {
  const phone = await club.phone({ as: WHO, language: "en" });
  await phone.open("/no/such/page");
  await phone.sees("There is no such page.");
  // The address was opened directly, so there is no earlier screen to return to, and "Back" has to
  // lead to the overview.
  await phone.tap("Back");
  await phone.page.getByRole("tab", { name: "Overview" }).waitFor();
});
