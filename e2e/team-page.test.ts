/*
 * Walks one phone, signed in as a demo account, from the championship tab through the list of
 * teams and a league to an opponent's team, and leaves a note for the captain there. The note is
 * first saved without a connection and then again with one, and the database is asked for the
 * result. The steps build on each other, for the way back at the end retraces the pages opened at
 * the start.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import { openClub } from "./club";

const club = openClub({ demo: true });

it("a player looks from the tab at an opponent's team, and signs up for a competition of theirs", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.lena.email });
  const { page } = phone;
  const arrive = (path: RegExp) => page.waitForURL(path);
  await phone.open("/meisterschaft");
  await phone.tap(/^Alle Mannschaften/);
  await arrive(/\/mm\/alle$/);
  await phone.tap(/^Damen 1/);
  await arrive(/\/mm\/liga\/.+team=/);
  await phone.tap(/TC Rabensteg Damen 1/);
  await arrive(/\/mm\/mannschaft\//);
  await page.getByRole("heading", { name: "Wer wirklich spielt" }).waitFor();
  await phone.sees("Wo du stündest");

  await phone.tap("Anmelden");
  const note = page.getByRole("textbox", { name: "Nachricht an den Kapitän (optional)" });
  await note.fill("Erst ab Juni");
  // What could not be sent is still there.
  await phone.goOffline();
  await phone.tap("Nachricht speichern");
  await phone.sees("Keine Verbindung");
  await phone.goOnline();
  await phone.tap("Schließen");
  expect(await note.inputValue()).toBe("Erst ab Juni");
  await phone.tap("Nachricht speichern");
  // The button going away marks the end of the save, so the query below does not run ahead of it.
  await page.getByRole("button", { name: "Nachricht speichern" }).waitFor({ state: "hidden" });
  const wish = "select status, notiz from mm_interesse where user_id = $1 and notiz = 'Erst ab Juni'";
  const { rows } = await club.backend.db.query(wish, [DEMO_ACCOUNTS.lena.id]);
  expect(rows).toEqual([{ status: "dabei", notiz: "Erst ab Juni" }]);

  // The way in, reversed: league, list, tab.
  for (const path of [/\/mm\/liga\//, /\/mm\/alle$/, /\/meisterschaft$/]) {
    await page.getByRole("button", { name: "Zurück" }).last().click();
    await arrive(path);
  }
});
