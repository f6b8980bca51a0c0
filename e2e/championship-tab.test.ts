/*
 * Plays through the championship screens as various demo players: answering for match days, losing
 * the connection, following a club, withdrawing from a competition. The helpers button and
 * isPressed act on the shared variable phone, which each test sets first. Since the tests also
 * share one database, what one of them stores is there for those after it.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });
let phone: Phone;

const button = (name: string | RegExp) => phone.page.getByRole("button", { name }).first();
/**
 * Returns an expectation that keeps asking. The caller has to add a matcher and await it; the
 * attribute is text, so it is compared with "true" and not with true.
 */
const isPressed = (name: string) => expect.poll(() => button(name).getAttribute("aria-pressed"));

it("a player sees the team and the table, and answers for the next match day", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.sophie.email });
  const requests: string[] = [];
  // Listens before the app opens, so that the first requests count too.
  phone.page.on("request", (request) => {
    if (request.url().includes("/rest/")) requests.push(request.url());
  });
  await phone.open("/meisterschaft");
  await phone.sees(/^Platz.\d von \d/);
  await phone.sees(/^\d+\u00a0%$/);
  // Counts what was asked of the database until place and percentage could be read: 39 requests
  // pass, 40 don't.
  expect(requests.length).toBeLessThan(40);

  await phone.tap("Ich kann");
  await isPressed("Ich kann").toBe("true");
  await phone.tap("Deine Spieltage");
  await phone.page.waitForURL(/\/mm\/spieltage$/);
  await isPressed("Ich kann").toBe("true");

  // Without a connection the answer that is stored shows again.
  await phone.goOffline();
  await button("Verhindert").click();
  await phone.sees("Antwort konnte nicht gespeichert werden. Bitte erneut versuchen.");
  await isPressed("Ich kann").toBe("true");
  await phone.goOnline();
  await button("Verhindert").click();
  await isPressed("Verhindert").toBe("true");
  await phone.page.goBack();
  // Going back loads nothing anew, so the screen below must have learned of the answer given above
  // it.
  await isPressed("Verhindert").toBe("true");

  await phone.tap(/^Damen \d · .*Platz/);
  await phone.page.waitForURL(/\/mm\/liga\/.+team=/);
});

it("taking an answer back shows what a captain has entered", async () => {
  const { id } = DEMO_ACCOUNTS.valentin;
  // Enters a "nein" of the captain for each match day the player has answered. It stays hidden
  // behind the player's own answer until that is taken back.
  await club.backend.db.query(
    `insert into mm_availability_kapitaen (player_id, spieltag, status, team_id)
      select player_id, spieltag, 'nein', '' from mm_availability where user_id = $1`,
    [id],
  );
  phone = await club.phone({ as: DEMO_ACCOUNTS.valentin.email });
  await phone.open("/mm/spieltage");
  await isPressed("Ich kann").toBe("true");
  // A second press on the answer that is already chosen takes it back. That it is chosen has to be
  // certain first, or the tap would give an answer instead.
  await phone.tap("Ich kann");
  await isPressed("Verhindert").toBe("true");
});

it("without a connection a player still sees when and where the next matches are", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.felix.email });
  await phone.open("/meisterschaft");
  await button("Nur Doppel").waitFor();
  // Set up before the tap, so that the response can't slip by. finished waits for the whole body;
  // if the line were cut earlier, the device might keep the old answer.
  const isReadAgain = phone.page.waitForResponse(/mm_meine_spieltage/).then((answer) => answer.finished());
  await phone.tap("Nur Doppel");
  await isReadAgain;
  await phone.goOffline();
  for (const path of ["/mm/spieltage", "/meisterschaft"]) {
    // A new start without the backend, so the match days and the answer can only come from the
    // device.
    await phone.open(path);
    await phone.sees("Das konnte gerade nicht geladen werden.");
    await phone.sees(/^Stand \d/);
    await button(/gegen .+\. Nur Doppel$/).waitFor();
  }
  await phone.goOnline();
  // The screen has to recover by itself, as nothing is opened or tapped after the connection
  // returns.
  await phone.sees("Vereine bearbeiten");
});

it("a club that is followed joins the tab at once", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.sophie.email, language: "en" });
  await phone.open("/meisterschaft");
  await phone.tap("Edit your clubs");
  await phone.page.getByRole("textbox", { name: "Search for a club" }).last().fill("rabensteg");
  await phone.tap("TC Rabensteg. add");
  await phone.tap("Request role for TC Rabensteg");
  await phone.sees("TC Rabensteg: request pending");
  // Goes back without loading anew, so the club's tab has to appear on its own.
  await phone.page.goBack();
  await phone.page.getByRole("tab", { name: "Rabensteg" }).click();
  await phone.sees(/^TC RABENSTEG/);
});

it("withdrawing from a competition keeps the message to the captain", async () => {
  phone = await club.phone({ as: DEMO_ACCOUNTS.magda.email });
  await phone.open("/meisterschaft");
  await phone.tap("Abmelden");
  await phone.sees("Abgemeldet");
  const stored = async () => {
    const wish = "select status, notiz from mm_interesse where user_id = $1";
    return (await club.backend.db.query(wish, [DEMO_ACCOUNTS.magda.id])).rows;
  };
  // Only the status may change. The test never writes this note, so it must have been there before
  // and outlived the withdrawal.
  const notiz = expect.stringContaining("Neu im Verein");
  await expect.poll(stored).toEqual([{ status: "nicht_dabei", notiz }]);
});
