/*
 * Checks the page of a finished match, both on the phone and in the stored backup: reading it,
 * describing it, correcting it and deleting it. One backend serves all the tests here. It is
 * filled once with two backups and a draw, and before each test a phone is signed in to the same
 * account. The tests act through the page, then ask backedUp what has reached the database. That
 * lags behind the page, so its answers are polled.
 */
import { fileURLToPath } from "node:url";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { aMatch, anEvent } from "@/store/match-builder";
import { signIn } from "../server/testing";
import type { Phone } from "./app";
import { openClub } from "./club";

const ANNA = { as: "anna@example.org", name: "Anna Gruber" };
const PICTURE = fileURLToPath(new URL("../assets/images/icon.png", import.meta.url));
/** A result that was typed in on another phone. */
const TYPED = "5b0c0f0e-0000-4000-8000-000000000001";
/** Two points that were recorded there. */
const RECORDED = "5b0c0f0e-0000-4000-8000-000000000002";

const club = openClub();
let phone: Phone;

// Runs once, so what a test changes stays for the next. The first test works on RECORDED, the last
// on TYPED, and the one between records a match of its own.
beforeAll(async () => {
  const { db } = club.backend;
  const { id } = await signIn(club.backend, ANNA.as, ANNA.name);
  const finished = {
    tracker_profile_id: id,
    status: "finished",
    winner_side: "A",
    score_summary: "6:4 6:4",
    synced: true,
  } as const;
  for (const { match, events } of [
    { match: aMatch({ ...finished, id: TYPED }), events: [] },
    { match: aMatch({ ...finished, id: RECORDED }), events: [0, 1, 2].map((seq) => anEvent(RECORDED, seq)) },
  ]) {
    await db.query(
      "insert into match_backups (match_id, profile_id, payload, updated_at) values ($1, $2, $3, now())",
      [match.id, id, JSON.stringify({ match, events })],
    );
  }
  await db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) values ('${id}', 'NU1');
    insert into oetv_tournaments (tournament_id, name) values ('t', 'Grazer Stadtmeisterschaft');
    insert into oetv_draw_matches (tournament_id, match_key, side1_ids, side1_names, side2_ids, side2_names)
      values ('t', 'm', '{NU1}', '{Anna Gruber}', '{NU2}', '{Eva Huber}');
  `);
});

beforeEach(async () => {
  phone = await club.phone(ANNA);
});

const openTab = (name: string) => phone.page.getByRole("tab", { name }).click();
const field = (name: string) => phone.page.getByRole("textbox", { name });
const note = () => field("Anlass/Notiz");

/**
 * Undefined when there is no row, which is how a deletion is recognised below.
 */
async function backedUp(id: string): Promise<unknown> {
  const sql = "select payload->'match' as match from match_backups where match_id = $1";
  return (await club.backend.db.query<{ match: unknown }>(sql, [id])).rows[0]?.match;
}

/** Also on a phone that has just signed in: the page waits for the match's backup. */
async function openTyped(): Promise<void> {
  await phone.open(`/match/${TYPED}`);
  await phone.sees("Nachgetragenes Ergebnis");
}

/**
 * Ends with the question whether the match is over and leaves it unanswered. The callers go on by
 * address.
 */
async function giveUp(player: string): Promise<void> {
  await phone.tap("Match-Menü");
  await phone.tap(`Aufgabe — ${player}`);
  await phone.tap("Bestätigen");
  await phone.sees("Match beendet?");
}

/**
 * Plays two points for Anna, 15 and then 30, before Eva gives up, so Anna is the winner. Returns
 * where the match is read afterwards: /live/abc becomes /match/abc, without a query.
 */
async function record(): Promise<string> {
  await phone.open("/setup?oetvTid=t&oetvKey=m");
  await phone.tap("Match starten");
  await phone.page.waitForURL(/\/live\//);
  await phone.tap("Ace");
  await phone.sees(/^15$/);
  await phone.tap("Winner");
  await phone.tap("Volley");
  await phone.tap("Vorhand");
  await phone.sees(/^30$/);
  await giveUp("Eva Huber");
  return new URL(phone.page.url()).pathname.replace("/live/", "/match/");
}

test("a match can be read and changed on a new phone before its points are there", async () => {
  // Only the request that names log:payload is aborted, with its colon plain or as %3A. The match
  // itself still arrives, which gives a page without points.
  const points = /match_backups\?.*log(:|%3A)payload/;
  await phone.page.route(points, (route) => route.abort());
  await phone.open(`/match/${RECORDED}`);
  await phone.sees("Die Punkte dieses Matches werden noch geladen.");
  await phone.goOffline();
  await openTab("Überblick");
  await note().fill("Clubcup");
  await phone.sees(/ · Clubcup$/);
  await phone.page.reload();
  await phone.sees("Die Punkte dieses Matches werden noch geladen.");

  // The route is lifted before the connection returns. Otherwise the first new attempt to get the
  // points could be aborted again.
  await phone.page.unroute(points);
  await phone.goOnline();
  await phone.sees("Quelle: deine Aufzeichnung · 2 erfasste Punkte.");
  await expect.poll(() => backedUp(RECORDED)).toMatchObject({ tournament: "Clubcup" });
  const { rows } = await club.backend.db.query(
    "select jsonb_array_length(payload->'events') as entries from match_backups where match_id = $1",
    [RECORDED],
  );
  // The note was written while the points were missing, and must not have replaced them with an
  // empty list. Three entries were stored, of which the page counts two as points.
  expect(rows).toEqual([{ entries: 3 }]);
});

test("a recorded match is read, described, corrected, and deleted for every phone of the account", async () => {
  const address = await record();
  await phone.goOffline();
  await phone.open(address);
  await phone.sees("100\u00a0% · 2/2");
  await phone.sees("Quelle: deine Aufzeichnung · 2 erfasste Punkte.");

  await openTab("Verlauf");
  await phone.sees("Momentum");
  await phone.tap("Winner · Anna Gruber (Vorhand · Volley)");
  await phone.tap("Smash");
  await phone.tap("Schließen");
  await phone.sees("Winner · Anna Gruber (Smash)");

  await openTab("Überblick");
  await field("Anna Gruber").fill("5");
  await field("Eva Huber").fill("5,5");
  await phone.sees("→ 4,984");
  // The wait is set up before the tap, as the event could otherwise pass unnoticed.
  const picture = phone.page.waitForEvent("filechooser");
  await phone.tap("Galerie");
  await (await picture).setFiles(PICTURE);
  await phone.page.getByRole("img", { name: "Foto" }).waitFor();

  await openTab("Analyse");
  await phone.tap(/^Aufzeichnung bearbeiten/);
  await phone.sees("Das Matchende wird zurückgenommen");
  await phone.tap("Bestätigen");
  await phone.page.waitForURL(/\/live\/.*corrected=1/);
  // The recording goes on from 30, so one more ace makes it 40. This time Anna gives up, which
  // turns the winner from side A to side B.
  await phone.tap("Ace");
  await phone.sees(/^40$/);
  await giveUp("Anna Gruber");
  await phone.goOnline();

  await phone.open(`${address}?reiter=ueberblick`);
  await phone.page.getByRole("img", { name: "Foto" }).waitFor();
  await phone.sees("Sieg Eva Huber");
  await expect.poll(() => backedUp(address.replace("/match/", ""))).toMatchObject({ winner_side: "B" });
  await phone.tap("Teilen");
  await phone.tap("Match löschen");
  // The button is looked for inside the dialog, because Playwright matches a name by part and
  // regardless of case: "Löschen" would also find "Match löschen".
  const question = phone.page.getByRole("dialog", { name: "Match löschen?" });
  await question.getByRole("button", { name: "Löschen" }).click();
  await phone.page.waitForURL(/\/match-center$/);
  // The page does not wait for the backend, but a phone that is off cannot tell it.
  await expect.poll(() => backedUp(address.replace("/match/", ""))).toBeUndefined();
  await phone.switchOff();

  phone = await club.phone(ANNA);
  await phone.open(address);
  await phone.sees("Dieses Match gibt es nicht mehr");
});

test("what is typed last is kept, also when the screen is left at once or a backup is under way", async () => {
  const { faults } = club.backend;
  await openTyped();
  faults.set("match_backups", { status: 503, on: "write" });
  await note().fill("Sommercup");
  await phone.tap("Zurück");
  await phone.page.waitForURL(/\/match-center$/);

  // The app backs up what is open as soon as it starts.
  faults.set("match_backups", { delayMs: 2000, on: "write" });
  const backup = phone.page.waitForRequest(
    (request) => request.url().includes("/match_backups") && request.method() === "PATCH",
  );
  await phone.open(`/match/${TYPED}`);
  await expect.poll(() => note().inputValue()).toBe("Sommercup");
  await backup;
  // The write under way carries Sommercup and is held up for two seconds. Wintercup is typed in
  // that time and must survive the end of the older write.
  await note().fill("Wintercup");
  // The head of the page names what is stored.
  await phone.sees(/ · Wintercup$/);
  await expect.poll(() => backedUp(TYPED)).toMatchObject({ tournament: "Sommercup" });
  faults.clear();

  await phone.open(`/match/${TYPED}`);
  await expect.poll(() => note().inputValue()).toBe("Wintercup");
  await expect.poll(() => backedUp(TYPED)).toMatchObject({ tournament: "Wintercup" });
  // Reloaded without waiting for a sign that the text was stored, so it has to be kept at once.
  await note().fill("Hallencup");
  await phone.page.reload();
  await expect.poll(() => note().inputValue()).toBe("Hallencup");
});
