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

  const phone = await club.phone({ as: TRACKER });
  await phone.open("/claim");
  await phone.sees("Kurt Klar möchte die Stats von „Gegner vom Dienstag“ übernehmen.");
  await phone.tap("Übergeben");
  await expect.poll(() => claimed("Gegner vom Dienstag")).toBe("claimed");
  await phone.page.getByText("Kurt Klar möchte").waitFor({ state: "detached" });
});

test("a claim link opened on a new phone waits until there is an account", async () => {
  await invite("AB12CD34EF", "Nora Neu");
  const email = "nora@example.org";
  const phone = await club.phone();
  const { page } = phone;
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

test("a name that was there before the code gets its matches at once", async () => {
  const phone = await club.phone({ as: "alma@example.org", name: "Alma Alt" });
  await invite("GH56JK78LM", "Alma Alt");
  await phone.open("/c/gh56jk78lm");
  await phone.tap("Stats holen");
  await expect.poll(() => claimed("Alma Alt")).toBe("claimed");
  await phone.page.waitForURL(/\/matches$/);
});
