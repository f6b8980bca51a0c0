/*
 * Follows a match from its last point to what can be done with the result: share it as a picture,
 * correct it or post it. Before each test a running match is written to the database as a backup,
 * and Anna's phone picks it up after the sign-in. One point is missing for 6:0, which `win` enters
 * before it waits for the result screen. The last test leaves that match alone and enters a
 * finished result by hand.
 */
import { readFile } from "node:fs/promises";
import { beforeEach, expect, it } from "vitest";
import { shortLog } from "@/engine/test-log";
import { aMatch, aPlayer } from "@/store/match-builder";
import { signIn } from "../server/testing";
import type { Phone } from "./app";
import { openClub } from "./club";
import { pictureDifference } from "./picture-difference";

const ANNA = { as: "anna@example.org", name: "Anna Gruber" };
const MATCH = "5b0c0f0e-0000-4000-8000-000000000002";

const club = openClub();
let phone: Phone;

/** Anna leads 5:0 and 40:0 in the only set. She began the match on another phone. */
beforeEach(async () => {
  // The account has to exist before the match, because its id goes into the match as the recorder
  // and into the backup as the owner.
  const { id } = await signIn(club.backend, ANNA.as, ANNA.name);
  const match = aMatch({
    id: MATCH,
    tracker_profile_id: id,
    best_of: 1,
    started_at: new Date(Date.now() - 60_000).toISOString(),
    players: [{ ...aPlayer("A", "Anna Gruber"), is_guest: false }, aPlayer("B", "Eva Huber")],
    synced: true,
  });
  // The ids are set twice, on the row and inside the event, and have to agree. The sequence number
  // makes them unique within the match.
  const events = shortLog("aaaaa111").map((event) => ({
    id: `${MATCH}-${event.seq}`,
    match_id: MATCH,
    seq: event.seq,
    event: { ...event, matchId: MATCH, id: `${MATCH}-${event.seq}` },
    occurred_at: match.started_at,
    synced: true,
  }));
  // The tests share one database and one fixed match id. Without this the backup of the test
  // before would still be there, and a later test would find its posts as well.
  await club.backend.db.exec("delete from posts; delete from match_backups;");
  await club.backend.db.query(
    "insert into match_backups (match_id, profile_id, payload, updated_at) values ($1, $2, $3, now())",
    [MATCH, id, JSON.stringify({ match, events })],
  );
  phone = await club.phone(ANNA);
  await phone.open();
  // It arrives shortly after the sign-in.
  await phone.tap(/^Aufzeichnung fortsetzen/);
  await phone.page.getByRole("button", { name: "Punkt Anna Gruber" }).waitFor();
});

/** Enters the last point, again if the app says that the tap came while the one before was still being stored. */
async function win(): Promise<void> {
  // After the tap one of two things appears: the question whether the match is over, or the note
  // that the tap did not count. `or` waits for either.
  const end = phone.page.getByRole("dialog", { name: "Match beendet?" });
  const refusal = phone.page.getByText("Nicht gezählt");
  for (;;) {
    await phone.tap("Punkt Anna Gruber");
    await end.or(refusal).first().waitFor();
    if (await end.isVisible()) break;
    // The old note has to be gone before the next attempt, or it would be taken for the answer to
    // the new tap.
    await refusal.waitFor({ state: "hidden" });
  }
  await phone.tap("Anna Gruber gewinnt");
  await phone.page.waitForURL(/\/result\//);
}

it("from the last point to a picture in the gallery, without a connection", async () => {
  await phone.goOffline();
  await win();
  await phone.sees("Sicherung fehlgeschlagen");
  await phone.tap("Ergebnis teilen");
  await phone.tap("Nacht");
  const card = phone.page.getByTestId("shared-picture");
  // Taken after the style has been chosen, as the model for the file that is downloaded next.
  const shown = await card.screenshot();
  // The wait is set up before the tap, since the download may begin at once.
  const file = phone.page.waitForEvent("download");
  await phone.tap("Als Bild teilen");
  const picture = await readFile(await (await file).path());
  // In a PNG, width and height are big-endian numbers at bytes 16 and 20, after the signature, the
  // length and the name of the first chunk. The file is 4 to 5, the same shape as the 80 by 100
  // canvas on which the pictures are compared.
  expect([picture.readUInt32BE(16), picture.readUInt32BE(20)]).toEqual([1080, 1350]);
  // The screenshot has another size than the file, so the two can't be equal byte for byte. An
  // average below 2 of 255 leaves room for differences from scaling.
  expect(await pictureDifference(phone.page, picture, shown)).toBeLessThan(2);

  await phone.tap("Schließen");
  await phone.goOnline();
  await phone.tap("Erneut sichern");
  await phone.sees("In deinem Konto gesichert");
});

it("a wrong last point is taken back, and the match goes on", async () => {
  await win();
  await phone.tap("Ergebnis korrigieren");
  await phone.sees("Match korrigieren?");
  await phone.tap("Bestätigen");
  await phone.page.waitForURL(/\/live\/.*corrected=1/);
  await phone.tap("Punkt Eva Huber");
  // Taking the point back restores 5:0 and 40:0. Eva's point changes her side alone, so Anna's row
  // still ends in 5 and 40, and her next point wins the match again.
  await phone.page.getByRole("img", { name: /^Anna Gruber.*, 5, 40$/ }).waitFor();
  await win();
  await phone.sees("In deinem Konto gesichert");
});

it("a match is posted with its score and a few words", async () => {
  const posts = async () => (await club.backend.db.query("select * from posts")).rows;
  await win();
  await phone.tap("Posten");
  await phone.sees("Wird als Ergebniskarte mit Stand, Statistik und Wertung gepostet.");
  await phone.page.getByPlaceholder("Schreib etwas dazu …").fill("Endlich!");
  await phone.goOffline();
  await phone.tap("Posten");
  await phone.sees("Keine Verbindung. Versuch es gleich noch einmal.");
  // The click requires that the dialog has exactly one button; with several, Playwright would
  // refuse it.
  await phone.page.getByRole("dialog").getByRole("button").click();
  await phone.goOnline();
  await phone.tap("Posten");
  await phone.page.waitForURL(/\/feed$/);
  // The array must have exactly one entry, so the failed attempt has left no post. The caption was
  // typed before that attempt and has survived it.
  expect(await posts()).toMatchObject([
    { result_key: `match:${MATCH}`, result_line: "6:0", won: true, caption: "Endlich!", has_stats: true },
  ]);
});

it("an entered result has neither points to take back nor a duration", async () => {
  await phone.open("/quick-result?opponent=Eva%20Huber");
  await phone.page.getByPlaceholder("6:4 3:6 [10:7]").fill("6:4 6:2");
  await phone.page.getByRole("tab", { name: "Anna Gruber" }).click();
  await phone.tap("Ergebnis speichern");
  await phone.page.waitForURL(/\/result\//);
  await phone.sees("Nachgetragenes Ergebnis");
  await phone.sees(/^Ergebnis · .* · 0:00$/);
  expect(await phone.page.getByRole("button", { name: "Ergebnis korrigieren" }).count()).toBe(0);
});
