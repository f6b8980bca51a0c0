/*
 * Leads phones from the first start through onboarding and sign-in, by emailed code, with Google
 * or as a guest, and through what can go wrong on the way. The club is opened without the demo
 * option, and the tests create the accounts they need under addresses of their own.
 * `throughOnboarding` ends at the address field, where `askForCode` takes over; the code is then
 * read from the backend instead of a mailbox. Outcomes are checked on the screen and, where a name
 * must have been stored, in the profiles table.
 */
import { expect, test } from "vitest";
import { signIn } from "../server/testing";
import { Phone } from "./app";
import { openClub } from "./club";

const club = openClub();

const codeField = ({ page }: Phone) => page.getByRole("textbox", { name: "Login-Code" });
const codeFor = (email: string) => club.backend.codes.get(email) ?? "";

/** From the first start to the welcome screen, as someone who only records matches. */
async function throughOnboarding(phone: Phone): Promise<void> {
  await phone.page.getByRole("checkbox", { name: "Nur Matches eintragen" }).click();
  await phone.tap("Weiter");
  await phone.page.getByPlaceholder("anna@beispiel.at").waitFor();
}

async function askForCode(phone: Phone, email: string): Promise<void> {
  await phone.page.getByRole("textbox", { name: "E-Mail" }).fill(email);
  await phone.tap("Code schicken");
  // Returning only when the field is there lets callers type straight away. It also means that
  // this helper cannot be used where asking is expected to fail.
  await codeField(phone).waitFor();
}

/**
 * The address is kept with the login and not in the profile, hence the join. The result is
 * undefined as long as no account has that address.
 */
const profileOf = async (email: string) =>
  (
    await club.backend.db.query<{ display_name: string; setup_completed_at: Date | null }>(
      "select p.* from profiles p join auth.users u on u.id = p.id where u.email = $1",
      [email],
    )
  ).rows[0];

test("a new player comes from the first start to the overview", async () => {
  const phone = await club.phone();
  const { page } = phone;
  const email = "neu@example.org";
  // Opened before anybody is signed in. The app has to keep this address through all the steps and
  // go there at the end.
  await phone.open("/settings");
  await throughOnboarding(phone);

  await page.getByRole("textbox", { name: "E-Mail" }).fill("neu@example");
  // An address without a dot after the @ locks the button. Enter has to be refused as well, and
  // gives the reason.
  expect(await page.getByRole("button", { name: "Code schicken" }).isDisabled()).toBe(true);
  await page.keyboard.press("Enter");
  await phone.sees("Bitte gültige E-Mail eingeben.");
  // The blanks around the address must not matter: the code is looked up below under the address
  // without them.
  await askForCode(phone, `  ${email} `);

  // The code can be typed at once.
  await page.keyboard.type("123456");
  await phone.tap("Bestätigen");
  await phone.sees("Der Code stimmt nicht.");
  // A wrong code is cleared away, so that the next can be typed without deleting anything.
  expect(await codeField(phone).inputValue()).toBe("");
  // Somebody who goes back at once gets no other code, and still enters the first.
  const code = codeFor(email);
  await phone.tap("Zurück");
  await askForCode(phone, email);
  // No tap on "Bestätigen" follows, so the complete code has to be sent by itself. It was read
  // before the second request and must still be valid.
  await page.keyboard.type(code);

  // Blanks at the ends are dropped and the double one inside becomes one: the profile is expected
  // to hold "Eva Muster".
  await page.getByRole("textbox", { name: "Name" }).fill(" Eva  Muster ");
  await page.keyboard.press("Enter");
  await phone.sees("Welche Matches spielst du?");
  expect(await page.getByRole("button", { name: "Weiter" }).isDisabled()).toBe(true);
  await page.getByRole("checkbox", { name: "LK" }).click();
  await phone.tap("Weiter");
  await page.getByRole("switch", { name: "Ort beim Matchstart merken" }).waitFor();
  // Going back must not lose the choice. The wait before it makes sure that the next step has
  // really been reached.
  await page.goBack();
  await phone.sees("Welche Matches spielst du?");
  expect(await page.getByRole("checkbox", { name: "LK" }).isChecked()).toBe(true);
  await phone.tap("Weiter");
  await page.getByRole("switch", { name: "Ort beim Matchstart merken" }).click();
  await phone.tap("Los geht’s");
  // What the first start was to open.
  await phone.page.waitForURL(/\/settings$/);
  await phone.tap("Zurück");
  await page.getByRole("tab", { name: "Überblick" }).waitFor();

  expect(await profileOf(email)).toMatchObject({
    display_name: "Eva Muster",
    setup_completed_at: expect.any(Date),
  });
  const prefs = await page.evaluate(() => JSON.parse(localStorage.getItem("lb.prefs") ?? "{}"));
  // "itn" is in the list although only LK was ticked here.
  expect(prefs).toEqual({ ratingSystems: ["itn", "lk"], trackLocation: true });
});

test("a known player signs in on a new phone without being asked again", async () => {
  const email = "bekannt@example.org";
  const { client, id } = await signIn(club.backend, email, "Ida Berg");
  // This date marks the setup as done. It is why the overview follows straight after the name
  // below, without the questions about matches and location.
  await client.from("profiles").update({ setup_completed_at: "2026-01-01" }).eq("id", id);

  const phone = await club.phone();
  await phone.open();
  await throughOnboarding(phone);
  await askForCode(phone, email);
  // An expired code gets the same answer as a wrong one. Going back and asking again then has to
  // bring a fresh code, whereas in the test above the quick way back keeps the first.
  club.backend.codes.expire(email);
  await club.enterCode(phone, email);
  await phone.sees("Der Code stimmt nicht.");
  // Back to the address, as someone does whose code is too old.
  await phone.tap("Zurück");
  await askForCode(phone, email);
  await club.enterCode(phone, email);
  const name = phone.page.getByRole("textbox", { name: "Name" });
  await name.waitFor();
  expect(await name.inputValue()).toBe("Ida Berg");
  await phone.tap("Weiter");
  await phone.page.getByRole("tab", { name: "Überblick" }).waitFor();

  // Links from outside lead to no other account.
  await phone.open("/verify?email=fremd@example.org");
  // The link names another address, yet the player who is signed in comes to their own name.
  await name.waitFor();
  await phone.open("/auth-callback#access_token=fremd&refresh_token=fremd");
  await phone.sees("Ida Berg");
});

test("without a connection a right code is not called wrong, and still works later", async () => {
  const email = "funkloch@example.org";
  const phone = await club.phone();
  await phone.open();
  await throughOnboarding(phone);
  await phone.goOffline();
  // The steps of `askForCode` are written out here, because that helper would wait for a code
  // field that does not come without a connection.
  await phone.page.getByRole("textbox", { name: "E-Mail" }).fill(email);
  await phone.tap("Code schicken");
  await phone.sees("Keine Verbindung.");
  await phone.goOnline();
  await askForCode(phone, email);

  await phone.goOffline();
  await club.enterCode(phone, email);
  await phone.sees("Keine Verbindung.");
  expect(await phone.page.getByText("Der Code stimmt nicht").count()).toBe(0);
  await phone.goOnline();
  // Confirmed without typing again: after a lost connection the code must stay in the field,
  // unlike after a wrong one.
  await phone.tap("Bestätigen");
  const name = phone.page.getByRole("textbox", { name: "Name" });
  await name.fill("E");
  // The way back leads to the same question.
  await phone.page.goBack();
  await expect.poll(() => name.inputValue()).toBe("");
});

test("a new code can be asked for after half a minute", async () => {
  const email = "langsam@example.org";
  const phone = await club.phone();
  await phone.open();
  await throughOnboarding(phone);
  // The page's clock is replaced before the code is asked for, so that the countdown starts on it
  // and can be moved forward.
  await phone.page.clock.install();
  await askForCode(phone, email);
  const first = codeFor(email);
  // After 29 of 30 seconds the button must show one second and still be locked; the next 1000 ms
  // release it.
  await phone.page.clock.runFor(29_000);
  expect(await phone.page.getByRole("button", { name: "Erneut senden in 1 s" }).isDisabled()).toBe(true);
  await phone.page.clock.runFor(1_000);
  // Without this the backend could hand out the same code again, and the comparison at the end
  // would fail.
  club.backend.codes.expire(email);
  await phone.tap("Code noch einmal schicken");
  await phone.sees("Neuer Code ist unterwegs.");
  expect(codeFor(email)).not.toBe(first);
});

test("Google leads to the same place, and a closed window says nothing", async () => {
  const phone = await club.phone();
  const { page } = phone;
  await phone.open();
  await throughOnboarding(phone);
  const openGoogle = async () => {
    // The wait for the window starts together with the tap. Begun afterwards, it could miss a
    // window that opened at once.
    const [popup] = await Promise.all([page.waitForEvent("popup"), phone.tap("Mit Google anmelden")]);
    return popup;
  };
  await (await openGoogle()).close();
  // Asks for the button in its enabled state, so closing the window must release it for another
  // try.
  await page.getByRole("button", { name: "Mit Google anmelden", disabled: false }).waitFor();

  // As in a browser that blocks pop-ups.
  await page.evaluate(() => {
    // The replacement blocks one call only: it puts the real function back before returning null,
    // and the next attempt gets a window again.
    const open = window.open;
    window.open = () => {
      window.open = open;
      return null;
    };
  });
  await phone.tap("Mit Google anmelden");
  await phone.sees(/Erlaube Pop-ups/);

  const popup = await openGoogle();
  await popup.locator("[name=email]").fill("google@example.org");
  await popup.locator("[name=name]").fill("Gina Google");
  await popup.locator("[name=email]").press("Enter");
  await phone.sees("Welche Matches spielst du?");
  await phone.tap("Überspringen");
  await page.getByRole("tab", { name: "Überblick" }).waitFor();
  // The overview may be there before the name is stored, so the table is asked until it is; `?.`
  // covers a profile that does not exist yet.
  await expect.poll(async () => (await profileOf("google@example.org"))?.display_name).toBe("Gina Google");
});

test("Google also leads back from another address, however long it takes there", async () => {
  const phone = await club.phone();
  const { page } = phone;
  await phone.open();
  await throughOnboarding(phone);
  // As with a hosted backend: an isolated page takes such a window for closed.
  await page.evaluate(() => {
    const open = window.open;
    window.open = (url, ...rest) => open(String(url).replace("127.0.0.1", "localhost"), ...rest);
  });
  const [popup] = await Promise.all([page.waitForEvent("popup"), phone.tap("Mit Google anmelden")]);
  await page.getByRole("button", { name: "Mit Google anmelden", disabled: false }).waitFor();
  // The button is free again although the window is still open, so the page has already given it
  // up. Six seconds later the sign-in there must still find its way back.
  await page.waitForTimeout(6_000);
  await popup.locator("[name=email]").fill("fern@example.org");
  await popup.locator("[name=name]").fill("Fritz Fern");
  await Promise.all([popup.waitForEvent("close"), popup.locator("[name=email]").press("Enter")]);
  await phone.sees("Welche Matches spielst du?");
});

test("a guest may go back to the app, and keeps the name with an account", async () => {
  const email = "gast@example.org";
  const phone = await club.phone();
  const { page } = phone;
  await phone.open();
  await throughOnboarding(phone);
  // Stands for a guest who has given a name before. It is stored before /claim is opened, so that
  // the page finds it there.
  await page.evaluate(() => localStorage.setItem("lb.guestName", "Gerda"));
  await phone.open("/claim");
  await phone.tap("Konto anlegen");
  await phone.sees("Deine bisherigen Aufzeichnungen bleiben erhalten");
  await phone.tap("Später, zurück zur App");
  await phone.tap("Konto anlegen");
  await askForCode(phone, email);
  await club.enterCode(phone, email);
  const name = page.getByRole("textbox", { name: "Name" });
  await name.waitFor();
  expect(await name.inputValue()).toBe("Gerda");
  // Nobody has confirmed the name field yet, so the profile must have received the guest's name at
  // sign-in.
  expect((await profileOf(email))?.display_name).toBe("Gerda");
});

test("nothing that somebody had open waits for whoever signs in next", async () => {
  const phone = await club.phone({ as: "ida@example.org", name: "Ida Berg" });
  const { page } = phone;
  await phone.open();
  // A second page in the same browser context shares the local storage, and with it the session
  // that is ended below.
  const tab = await Phone.switchOn(page.context(), club.backend);
  await tab.open("/settings");
  await tab.sees("Einstellungen");
  await phone.tap("Konto öffnen");
  await phone.tap("Abmelden");
  await page.getByRole("dialog").getByRole("button", { name: "Abmelden" }).click();
  await page.getByRole("textbox", { name: "E-Mail" }).waitFor();
  // The overview lay below the account.
  expect(await page.locator("[role=tablist]").count()).toBe(0);
  await expect
    .poll(async () => {
      // Waking is part of the poll, which gives the tab a new occasion in each round to notice
      // that the session is gone.
      await tab.wake();
      return tab.page.url();
    })
    .toMatch(/\/welcome$/);
  // A link leads nobody past the sign-in.
  await tab.open("/name");
  await tab.page.getByRole("textbox", { name: "E-Mail" }).waitFor();
  await tab.page.close();
  await askForCode(phone, "jan@example.org");
  await club.enterCode(phone, "jan@example.org");
  await page.getByRole("textbox", { name: "Name" }).waitFor();

  // The system ends the app, and the next start asks again.
  await phone.open();
  // `fill` waits for the field, so the restart has to arrive at the name question again and not at
  // the overview of an account without a name.
  await page.getByRole("textbox", { name: "Name" }).fill("Jan");
  await page.keyboard.press("Enter");
  await phone.sees("ÖTV-Konto verknüpfen");
});

test("a player of the tour links their profile there on the way in", async () => {
  // The member is stored with plain letters, while "Łukasz Żółć" is typed below, and the two must
  // match. Stripping accents by Unicode decomposition is not enough for that, since Ł does not
  // decompose.
  await club.backend.db.query(
    "insert into glta_members (member_id, name, profile_guid, country) values ('4711', 'Lukasz Zolc', 'g-1', 'POL')",
  );
  const phone = await club.phone({ as: "lukasz@example.org", name: "Łukasz" });
  const { page } = phone;
  await phone.open("/profile-setup?flow=1");
  await page.getByRole("checkbox", { name: "GLTA World Tour" }).click();
  await phone.sees("Schritt 1 von 3");
  await phone.tap("Weiter");
  await page.getByRole("textbox", { name: "Vorname" }).fill("Łukasz");
  await page.getByRole("textbox", { name: "Nachname" }).fill("Żółć");
  const number = page.getByRole("textbox", { name: "GLTA-Mitgliedsnummer" });
  // The name is right but the number belongs to no member inserted here, so the name alone must
  // not be enough for a match.
  await number.fill("4712");
  await phone.tap("Verknüpfen");
  await phone.sees("Kein Treffer");
  await number.fill("4711");
  await number.press("Enter");
  await page.getByRole("dialog").getByRole("button", { name: "Verknüpfen" }).click();
  await phone.sees("Verknüpft als „Lukasz Zolc“");
});
