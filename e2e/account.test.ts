/*
 * Follows an account's data through renaming, sign-out, deletion and a restart. The tests act on
 * the screens and then look into the backend's database with backedUp, to see what has really
 * arrived there. Backups are sent in the background, so a result that is still to come is polled
 * for. All tests share one backend, and each uses addresses of its own to keep out of the others'
 * way.
 */
import { readFile } from "node:fs/promises";
import type { Route } from "playwright-core";
import { expect, test } from "vitest";
import { signIn } from "../server/testing";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub();

/** Names of the players in the matches that the backend keeps for an account. */
async function backedUp(email: string): Promise<string[]> {
  // Gives one row per player, so one singles match yields two names. They are sorted, so a test
  // can compare the whole list; an account without backups gives an empty one.
  const { rows } = await club.backend.db.query<{ name: string }>(
    `select player ->> 'display_name' as name from match_backups b join auth.users u on u.id = b.profile_id,
      jsonb_array_elements(b.payload -> 'match' -> 'players') player where u.email = $1 order by 1`,
    [email],
  );
  return rows.map(({ name }) => name);
}

async function startMatchAgainst(phone: Phone, opponent: string): Promise<void> {
  await phone.open(`/setup?opponent=${encodeURIComponent(opponent)}`);
  await phone.tap("Match starten");
  // The address changes to that of the match once it has started; a caller may leave the screen
  // only after that.
  await phone.page.waitForURL(/\/live\/[\w-]+$/);
}

async function signOut(phone: Phone): Promise<void> {
  await phone.open("/profile");
  await phone.tap("Abmelden");
  await phone.page.getByRole("dialog").getByRole("button", { name: "Abmelden" }).click();
  // Waits for the sign-in screen, which is where signInAgain picks up.
  await phone.page.getByRole("textbox", { name: "E-Mail" }).waitFor();
}

async function signInAgain(phone: Phone, email: string): Promise<void> {
  await phone.page.getByRole("textbox", { name: "E-Mail" }).fill(email);
  await phone.tap("Code schicken");
  await club.enterCode(phone, email);
  await phone.tap("Weiter");
  await phone.page.getByRole("tab", { name: "Überblick" }).waitFor();
}

test("a new name reaches the matches on this device, and from there the backup", async () => {
  const email = "anna@example.org";
  const phone = await club.phone({ as: email, name: "Anna Gruber" });
  const { page } = phone;
  // The opponent's name begins with the player's old one. A rename that replaced text instead of
  // the player would turn it into "Anna Berg-Huber".
  await startMatchAgainst(phone, "Anna Gruber-Huber");
  await phone.open("/profile-edit");
  const name = page.getByRole("textbox", { name: "Name" });
  // Blanks alone count as no name.
  await name.fill("  ");
  await phone.tap("Speichern");
  await phone.sees("Bitte gib einen Namen ein.");
  await name.fill("Anna Berg");
  const rename = async () => {
    await phone.tap("Speichern");
    await phone.tap("Auch lokale Matches umbenennen");
  };
  // The connection breaks after the account has taken the name and before anything else has.
  const profiles = /\/profiles\?/;
  // Stops only requests that carry the name. One without a body has no post data and goes through,
  // like every other change to the profile.
  const dropName = (route: Route) =>
    route.request().postData()?.includes("display_name") ? route.abort() : route.fallback();
  await page.route(profiles, dropName);
  await rename();
  await page.getByRole("dialog").filter({ hasText: "schiefgelaufen" }).getByRole("button").click();
  // Takes the same pattern and function as route did. From here on the second attempt has to
  // finish the job, although the first one got stuck halfway.
  await page.unroute(profiles, dropName);
  await rename();
  await page.waitForURL(/\/profile$/);
  await phone.sees("Anna Berg");

  await phone.open("/profile");
  await expect.poll(() => backedUp(email)).toEqual(["Anna Berg", "Anna Gruber-Huber"]);
});

test("unsaved changes are lost only on purpose", async () => {
  const phone = await club.phone({ as: "dora@example.org", name: "Dora" });
  const { page } = phone;
  await phone.open("/profile");
  await phone.tap("Profil bearbeiten");
  const homeClub = page.getByRole("textbox", { name: "Verein" });
  await homeClub.fill("TC Au");
  await page.getByRole("button", { name: "Zurück" }).last().click();
  await phone.tap("Weiter bearbeiten");
  expect(await homeClub.inputValue()).toBe("TC Au");
  // The browser's own way back has to ask as well, not just the button in the app.
  await page.goBack();
  await phone.tap("Verwerfen");
  await page.waitForURL(/\/profile$/);
});

test("matches that were not sent at sign-out wait for their owner, unseen by the next account", async () => {
  const [first, second] = ["ida@example.org", "ben@example.org"];
  const ben = await signIn(club.backend, second, "Ben Maier");
  // signInAgain expects the overview right after the code, so Ben's setup has to count as done
  // beforehand.
  await ben.client.from("profiles").update({ setup_completed_at: "2026-01-01" }).eq("id", ben.id);
  const phone = await club.phone({ as: first, name: "Ida Berg" });
  await club.backend.db.query(
    "select private.notify(id, 'x', 'Nur für Ida', '') from profiles where display_name = 'Ida Berg'",
  );
  await phone.open("/notifications");
  await phone.sees("Nur für Ida");
  await phone.open("/setup?opponent=Mia%20Moser");
  // Cut before the match starts, so that it exists on this device alone.
  await phone.goOffline();
  await phone.tap("Match starten");
  await phone.page.waitForURL(/\/live\/[\w-]+$/);
  const left = new URL(phone.page.url()).pathname;
  await signOut(phone);
  await phone.goOnline();

  await signInAgain(phone, second);
  const own = ["/", "/match-center", "/matches", "/notifications", "/friends", "/setup", "/profile"];
  // Tries the match left behind under its three addresses: /live/x, /match/x and /result/x. The
  // other screens are those where a match, a name or a notification of Ida's could turn up.
  for (const path of [left, left.replace("live", "match"), left.replace("live", "result"), ...own]) {
    await phone.open(path);
    // Something that loads late could still give Ida away, so the text is read only when the
    // network is quiet.
    await phone.page.waitForLoadState("networkidle");
    const seen = await phone.page.locator("body").innerText();
    // The path is compared along with the result, so that a failure tells which screen it was.
    expect([path, seen.match(/Ida|Mia Moser/)]).toEqual([path, null]);
  }
  // The last path was /profile. Ben's name there shows that the screens were not merely empty.
  await phone.sees("Ben Maier");
  // Ida's match must not have been sent under Ben's account, nor may it have reached her own while
  // she was signed out.
  expect(await backedUp(second)).toEqual([]);
  expect(await backedUp(first)).toEqual([]);

  await signOut(phone);
  await signInAgain(phone, first);
  await expect.poll(() => backedUp(first)).toEqual(["Ida Berg", "Mia Moser"]);
});

test("a deleted account is gone, with everything that was backed up for it", async () => {
  const email = "weg@example.org";
  const phone = await club.phone({ as: email, name: "Wim Weger" });
  const { page } = phone;
  await startMatchAgainst(phone, "Eva Huber");
  await phone.open("/profile");
  // Two names are the two players of the one match. Without a backup in place first, the empty
  // result at the end would prove nothing.
  await expect.poll(() => backedUp(email)).toHaveLength(2);

  // The first attempt fails at the backend. The account has to survive it, since the second
  // attempt starts from the same profile screen.
  club.backend.faults.set("functions/delete-account", { status: 500 });
  const deleteIt = async () => {
    await phone.tap("Konto löschen");
    await page.getByRole("dialog").getByRole("button", { name: "Löschen" }).click();
  };
  await deleteIt();
  await page.getByRole("dialog").getByRole("button", { name: "Schließen" }).click();
  club.backend.faults.clear();
  await deleteIt();
  await page.getByRole("textbox", { name: "E-Mail" }).waitFor();

  // The left join also finds backups whose account no longer exists. backedUp joins strictly and
  // would miss exactly those.
  const { rows } = await club.backend.db.query(
    "select 1 from match_backups b left join auth.users u on u.id = b.profile_id where u.id is null or u.email = $1",
    [email],
  );
  expect(rows).toEqual([]);
});

test("settings outlive a restart, and the data can be taken along", async () => {
  const phone = await club.phone({ as: "gerd@example.org", name: "Gerd" });
  const { page } = phone;
  const toggle = (name: string | RegExp) => page.getByRole("switch", { name });
  await phone.open("/settings");
  await toggle("Display während des Matches anlassen").click();
  // After both clicks LK is on and ITN is off, and the one that is left can't be switched off.
  await toggle(/^LK/).click();
  await toggle(/^ITN/).click();
  expect(await toggle(/^LK/).isDisabled()).toBe(true);
  await phone.tap("Hell");
  await phone.tap("English");

  // Opening the address loads the app anew, so what shows now comes from storage. The labels are
  // English from here on.
  await phone.open("/settings");
  await toggle("Keep the screen on during a match").waitFor();
  expect(await toggle("Keep the screen on during a match").isChecked()).toBe(false);
  expect([await toggle(/^ITN/).isChecked(), await toggle(/^LK/).isChecked()]).toEqual([false, true]);
  expect(await page.locator("html").getAttribute("class")).toContain("light");

  // The wait has to be in place before the tap, or a quick download would be missed.
  const [download] = await Promise.all([page.waitForEvent("download"), phone.tap("Export data")]);
  expect(download.suggestedFilename()).toBe("lobbit.db");
  const file = await readFile(await download.path());
  // An SQLite file begins with these 15 characters and a zero byte, which is left out here.
  expect(file.subarray(0, 15).toString()).toBe("SQLite format 3");
  // SQLite keeps the statements that created its tables as plain text, so the table can be found
  // without opening the database.
  expect(file.includes("CREATE TABLE matches")).toBe(true);
});
