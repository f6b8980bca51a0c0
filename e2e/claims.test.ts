/*
 * Follows an invitation code from the person who recorded a guest to the one who takes over the
 * guest's matches. The hook creates the recorder's account, and invite puts guests with known
 * codes straight into the database in that name. The first two tests use such codes; the last gets
 * its code from the screens, as two people with two phones would.
 */
import { createHash, randomUUID } from "node:crypto";
import { beforeAll, expect, test } from "vitest";
import { signIn } from "../server/testing";
import type { Phone } from "./app";
import { openClub } from "./club";

const TRACKER = "schreiber@example.org";
const club = openClub();
let tracker: string;

beforeAll(async () => {
  tracker = (await signIn(club.backend, TRACKER, "Franz Schreiber")).id;
});

/** A code for a guest whom the tracker recorded. */
async function invite(code: string, guest: string): Promise<void> {
  const id = randomUUID();
  // The database gets only the hash, in hex. It is made from the code exactly as given, so a code
  // typed in another case would have another hash.
  const hash = createHash("sha256").update(code).digest("hex");
  const { db } = club.backend;
  await db.query("insert into players (id, display_name, created_by) values ($1, $2, $3)", [
    id,
    guest,
    tracker,
  ]);
  await db.query(
    "insert into claim_tokens (ghost_player_id, channel, token_hash, expires_at) values ($1, 'qr', $2, now() + interval '1 day')",
    [id, hash],
  );
}

/**
 * Looks only among the recorder's own guests, as an account may bear the same name. Without a
 * match the result is undefined, which equals no status.
 */
const claimed = async (guest: string) => {
  const sql = "select claim_status from players where display_name = $1 and created_by = $2";
  const { rows } = await club.backend.db.query<{ claim_status: string }>(sql, [guest, tracker]);
  return rows[0]?.claim_status;
};

const codeField = ({ page }: Phone) => page.getByRole("textbox", { name: "Einladungscode" });

test("whoever recorded a guest decides about a claim under another name", async () => {
  await invite("1234567890", "Gegner vom Dienstag");
  const claimer = await club.phone({ as: "kurt@example.org", name: "Kurt Klar" });
  await claimer.open("/claim");
  await codeField(claimer).fill("1234");
  await claimer.tap("Code prüfen");
  await claimer.sees("Dieser Einladungscode ist ungültig oder abgelaufen.");
  await codeField(claimer).fill("1234567890");
  await claimer.tap("Code prüfen");
  await claimer.sees("Gegner vom Dienstag");
  await claimer.tap("Stats holen");
  await claimer.sees("Franz Schreiber muss das noch bestätigen");
  await claimer.switchOff();

  // Signs in without a name, so the account keeps the one the hook gave it.
  const phone = await club.phone({ as: TRACKER });
  await phone.open("/claim");
  await phone.sees("Kurt Klar möchte die Stats von „Gegner vom Dienstag“ übernehmen.");
  await phone.tap("Übergeben");
  await expect.poll(() => claimed("Gegner vom Dienstag")).toBe("claimed");
  // The request has to leave the open screen too, without a reload.
  await phone.page.getByText("Kurt Klar möchte").waitFor({ state: "detached" });
});

test("a claim link opened on a new phone waits until there is an account", async () => {
  await invite("AB12CD34EF", "Nora Neu");
  const email = "nora@example.org";
  // Neither signed in nor past the first screens, so the code has to last through the whole
  // sign-up.
  const phone = await club.phone();
  const { page } = phone;
  // In small letters, while the code was stored for capitals; further down the field has to show
  // it in capitals.
  await phone.open("/c/ab12cd34ef");
  await page.getByRole("checkbox", { name: "Nur Matches eintragen" }).click();
  await phone.tap("Weiter");
  await page.getByRole("textbox", { name: "E-Mail" }).fill(email);
  await phone.tap("Code schicken");
  await club.enterCode(phone, email);
  await page.getByRole("textbox", { name: "Name" }).fill("Nora Neu");
  await phone.tap("Weiter");
  await phone.tap("Überspringen");

  await phone.sees("Aufgezeichnet von: Franz Schreiber");
  expect(await codeField(phone).inputValue()).toBe("AB12CD34EF");
  await phone.tap("Stats holen");
  // The name is younger than the code, so it proves nothing.
  await phone.sees("Franz Schreiber muss das noch bestätigen");
  expect(await claimed("Nora Neu")).toBe("unclaimed");
});

test("whoever was recorded as a guest has the match from then on, without a connection too", async () => {
  const alma = await club.phone({ as: "alma@example.org", name: "Alma Alt" });
  const recorder = await club.phone({ as: TRACKER });
  await recorder.open("/setup?modus=ergebnis&opponent=Alma%20Alt");
  // Entered from the recorder's side, who lost 3:6 4:6. Alma's phone shows the same match from
  // hers: 6, 6 for her and 3, 4 for him.
  await recorder.page.getByPlaceholder("6:4 3:6 [10:7]").fill("3:6 4:6");
  await recorder.tap("Ergebnis speichern");
  await recorder.tap("Alma Alt einladen — Stats übernehmen");
  await recorder.tap("Alma Alt einladen — Stats übernehmen");
  // Ten hex digits in capitals and nothing around them, so no other text on the screen is taken
  // for the code.
  const code = recorder.page.getByText(/^[0-9A-F]{10}$/);
  await code.waitFor();

  await alma.open(`/c/${await code.textContent()}`);
  await alma.tap("Stats holen");
  await alma.page.waitForURL(/\/match\/[\w-]+$/);
  await alma.page.getByLabel("Alma Alt, Du: 6, 6, gewonnen. Franz Schreiber: 3, 4").waitFor();
  // Cut once the match has shown, so the list opened next has to come from what the device has
  // kept.
  await alma.goOffline();
  await alma.open("/matches");
  await alma.sees("Franz Schreiber");
});
