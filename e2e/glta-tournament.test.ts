/*
 * Drives a phone browser through the tournament pages of a demo club, with and without a
 * connection. Before each test `beforeEach` signs the same player in on a new phone, which the
 * helpers reach through the shared `phone`. A test picks its tournament by a condition on the
 * club's database, then opens the resulting path and waits for texts and buttons. Going offline
 * and coming back are steps within a test, so what was loaded before them decides what can be seen
 * after.
 */
import { beforeEach, expect, it } from "vitest";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });
let phone: Phone;

beforeEach(async () => {
  phone = await club.phone({ as: "lena@lobbit.example" });
});

/** The first tournament, latest first, that passes. */
async function tournament(passes: string): Promise<string> {
  // The condition becomes part of the SQL text, so it can refer to the tournament as `t`, as the
  // subquery on draw matches does.
  const { rows } = await club.backend.db.query<{ guid: string }>(
    `select guid from glta_tournaments t where ${passes} order by date_from desc limit 1`,
  );
  // Without a matching row the path ends in "undefined", and the test stops at the first text it
  // waits for.
  return `/gltaworld/${rows[0]?.guid}`;
}

const button = (name: string | RegExp) => phone.page.getByRole("button", { name });

it("a player finds her events, her draw and her match, also after a dead spot", async () => {
  // A tournament that is over and has the signed-in player in a draw match. The name is in lower
  // case because it is compared as a whole with the entries of `namen_gefaltet`.
  const played = await tournament(`date_to < current_date and exists (
    select from glta_draw_matches m where m.tournament_guid = t.guid and 'lena brandauer' = any (m.namen_gefaltet))`);
  await phone.open(played);
  await phone.sees("Beendet");
  await phone.goOffline();
  await phone.open(played);
  await phone.sees("Turnier nicht erreichbar");
  // The page is not opened again here, so it has to load by itself once the connection is back.
  await phone.goOnline();
  await phone.sees("Beendet");

  await phone.tap("Turnier merken");
  await button("Turnier gemerkt, tippen entfernt es").waitFor();
  await phone.open(played);
  await button("Turnier gemerkt, tippen entfernt es").waitFor();

  const entered = button(/Gemeldet/).first();
  await entered.click();
  await button("Lena Brandauer").first().waitFor();
  await phone.page.getByRole("link", { name: "Auslosung liegt vor." }).first().click();
  await phone.page.getByRole("heading", { name: "Finale", exact: true }).waitFor();
  // The names on it lead to the players.
  await button(/^Matchakte: .*Lena Brandauer/)
    .first()
    .click({ position: { x: 4, y: 20 } });
  await phone.page.getByRole("heading", { name: "Match", exact: true }).waitFor();

  // Without a connection the draw stays, though it is old enough to be asked for again.
  await phone.page.clock.setFixedTime(Date.now() + 120_000);
  await phone.goOffline();
  // The wait starts before the tap, or a request that fails quickly would be missed. It also
  // proves that the draw was asked for again; otherwise the check below would pass without any
  // refresh.
  const asked = phone.page.waitForEvent("requestfailed", (request) => request.url().includes("glta_draw"));
  await phone.tap("Zurück");
  await asked;
  // `isVisible` answers at once, so an error screen gets half a second in which it could replace
  // the draw.
  await phone.page.waitForTimeout(500);
  expect(await phone.page.getByRole("heading", { name: "Finale", exact: true }).isVisible()).toBe(true);
  await phone.goOnline();
});

it("a tournament, its draw and a match in it can still be read on a court without a connection", async () => {
  // Finds an unplayed match of a running tournament with a name on both sides. A missing first
  // name gives null and an empty one fails the comparison, so both drop out.
  const { rows } = await club.backend.db.query<{ guid: string; no: number; round: number; idx: number }>(
    `select tournament_guid as guid, draw_no as no, round, match_idx as idx
      from glta_draw_matches m join glta_tournaments t on t.guid = m.tournament_guid
      where current_date between date_from and date_to and superseded_at is null and sets = '[]'
        and side_top->'names'->>0 > '' and side_bottom->'names'->>0 > '' limit 1`,
  );
  const { guid, no, round, idx } = rows[0]!;
  // Each entry holds a path, a button that shows the page has loaded, and the message expected
  // without a connection.
  const pages = [
    [`/gltaworld/${guid}`, "Turnier merken", "Turnier nicht erreichbar"],
    [`/gltaworld/draw?guid=${guid}&no=${no}`, /^Match: /, "Turnierbaum nicht erreichbar"],
    [
      `/gltaworld/fixture?gltaGuid=${guid}&gltaDraw=${no}&gltaRound=${round}&gltaMatch=${idx}`,
      /^Zum Turnier/,
      "Match nicht geladen",
    ],
  ] as const;
  // All pages are visited online first, since the second loop expects an earlier state of each to
  // be readable offline.
  for (const [page, action] of pages) {
    await phone.open(page);
    await button(action).first().waitFor();
  }
  for (const [page, action, failure] of pages) {
    await phone.goOffline();
    await phone.open(page);
    await phone.sees(failure);
    await phone.sees(/^Stand \d/);
    await phone.goOnline();
    // The message has to go without a reload, as soon as the phone is online again.
    await phone.page.getByText(failure).waitFor({ state: "detached" });
    await button(action).first().waitFor();
  }
});

it("reminds of the moment when a tournament opens its entry, until it has come", async () => {
  const { page } = phone;
  // Granted beforehand, so that no permission prompt stands between the tap and the reminder.
  await page.context().grantPermissions(["notifications"]);
  // `entry_opens` is text: the pattern keeps values that contain a T, and the comparison with now
  // is one of strings.
  const ahead = await tournament("entry_opens like '%T%' and entry_opens > now()::text");
  await phone.open(ahead);
  await phone.tap("Erinnere mich");
  await button("Erinnerung aus").waitFor();
  await phone.open(ahead);
  await phone.tap("Erinnerung aus");
  await button("Erinnere mich").waitFor();

  const { rows } = await club.backend.db.query<{ entry_opens: string }>(
    "select entry_opens from glta_tournaments where guid = $1",
    [ahead.split("/").at(-1)],
  );
  // The page's clock starts 60 seconds before the entry opens. Moving it on by 120 seconds ends a
  // minute after that moment and fires the timers due in between, so the button must vanish on the
  // open page.
  await page.clock.install({ time: Date.parse(rows[0]!.entry_opens) - 60_000 });
  await phone.open(ahead);
  await button("Erinnere mich").waitFor();
  await page.clock.fastForward(120_000);
  await button("Erinnere mich").waitFor({ state: "detached" });
});
