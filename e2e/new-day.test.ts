/*
 * Checks that screens stay right when time passes, the connection is gone or the phone is in
 * another time zone. The phone's clock is moved by hand and the federation's data are changed by
 * SQL, so no test waits for a real day. Two phones are compared through `linesOf`, which turns a
 * screen into lines of accessible text. Where the connection is cut, the data are loaded first,
 * since they are what has to remain.
 */
import { expect, test } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const TABS = ["Überblick", "Spieler", "Turniere", "Matches"];

const club = openClub({ demo: true });

/**
 * The clock is installed before the app is opened, so that the app's dates and timers run on it
 * from the beginning. Installed later, it would miss timers that were already set on the real one.
 */
async function start(as: string, time: Date): Promise<Phone> {
  const phone = await club.phone({ as });
  await phone.page.clock.install({ time });
  await phone.open();
  await phone.sees("Überblick");
  return phone;
}

const lookAt = ({ page }: Phone, tab: string) => page.getByRole("tab", { name: tab }).last().click();

/** Corrects results without a change to any total, and moves the matches to come. Recorded ones stay as they were played. */
const letTheFederationGoOn = () =>
  club.backend.db.exec(`
    update oetv_matches set result = regexp_replace(result, '^(\\S+) (\\S+)', '\\2 \\1') where played_on not in
      (select (payload #>> '{match,played_on}')::date from match_backups where profile_id = user_id);
    update oetv_draw_matches set scheduled = scheduled + interval '95 minutes' where winner_side is null;
  `);

/** What a screen reader finds on the screen, line by line. */
const linesOf = async ({ page }: Phone) => (await page.locator("body").ariaSnapshot()).split("\n");

// `as const` keeps the names as literals, with which `DEMO_ACCOUNTS[name]` can be typed. Lena has
// one tab more than Mira.
test.each([
  ["lena", [...TABS, "Liga"]],
  ["mira", TABS],
] as const)(
  "an app that stays open says on each new day what a fresh start says, to %s",
  async (name, tabs) => {
    const { email } = DEMO_ACCOUNTS[name];
    // The simulated present. It moves on with each round, and the helpers below read it when
    // called. From 10 March the rounds lead to 11 March 00:05, 17 March 09:05 and 1 January 10:00
    // of the next year.
    let now = new Date();
    const open = await start(email, now);
    // Every tab is loaded once before time moves. Otherwise the open app would have nothing old to
    // replace, and the comparison would prove little.
    for (const tab of tabs) {
      await lookAt(open, tab);
      await open.page.waitForLoadState("networkidle");
    }
    const daysLater = (days: number, hour: number) =>
      new Date(now.getFullYear(), now.getMonth(), now.getDate() + days, hour, 5);
    const newYear = () => new Date(now.getFullYear() + 1, 0, 1, 10);
    // Functions instead of dates, because each step counts from the day that the round before has
    // reached.
    for (const next of [() => daysLater(1, 0), () => daysLater(6, 9), newYear]) {
      const before = now;
      now = next();
      // The data change before the clock jumps, so that whatever the open app asks for on the new
      // day already differs from what it holds.
      await letTheFederationGoOn();
      await open.page.clock.fastForward(now.getTime() - before.getTime());
      const fresh = await start(email, now);
      for (const tab of tabs) {
        await lookAt(open, tab);
        await lookAt(fresh, tab);
        // Lines of the open app that the fresh one lacks. Both screens are read again at every
        // attempt, as either may still be loading. Extra lines on the fresh phone are not
        // reported, and a repeated line counts as one.
        const outdated = async () => {
          const lines = new Set(await linesOf(fresh));
          return (await linesOf(open)).filter((line) => !lines.has(line));
        };
        await expect.poll(outdated, { message: `${tab}, ${now}` }).toEqual([]);
      }
      await fresh.switchOff();
    }
  },
  400_000,
);

/**
 * Finds a tournament that Lena has entered and that is still to come, by way of her link from
 * account to player number.
 */
const enteredTournament = async () => {
  const { rows } = await club.backend.db.query<{ id: string }>(`
    select tournament_id as id from oetv_tournaments join oetv_tournament_registrations using (tournament_id)
    join oetv_links on player_id = nu_intern_nr where user_id = '${DEMO_ACCOUNTS.lena.id}' and start_date > now()`);
  return `/oetv/${rows[0]?.id}`;
};

// The address comes from a function, so the database is asked while the test runs and not while
// this table is built. `await` takes the plain string of the first row as well as the promise of
// the second.
test.each([
  [/^Saisonnote$/, () => `/season/${new Date().getFullYear() - 1}`, "/oetv_matches"],
  [/^Gemeldet$/, enteredTournament, "/oetv_tournament_registrations"],
] as const)(
  "on a court without a connection yesterday's data stay until there is one again: %s",
  async (known, path, table) => {
    const phone = await club.phone({ as: DEMO_ACCOUNTS.lena.email });
    const { page } = phone;
    // Requests and responses both have `url()`, so one predicate serves the failure and the later
    // answer.
    const isAsked = (request: { url: () => string }) => request.url().includes(table);
    await page.clock.install();
    await phone.open(await path());
    await phone.sees(known);
    await page.waitForLoadState("networkidle");
    await phone.goOffline();
    // The wait begins before the clock jumps. A request that failed in between would otherwise go
    // unnoticed and the test would hang.
    const failed = page.waitForEvent("requestfailed", isAsked);
    await page.clock.fastForward("24:00:00");
    await failed;
    // Gives the app another second of its own clock to react to the failure. What was known has to
    // be visible after that, too.
    await page.clock.runFor(1000);
    expect(await page.getByText(known).first().isVisible()).toBe(true);
    const answered = page.waitForResponse(isAsked);
    await phone.goOnline();
    await answered;
  },
);

test("what is recorded after midnight without a connection shows on the overview", async () => {
  const phone = await club.phone({ as: "anna@example.org", name: "Anna Gruber" });
  const { page } = phone;
  await page.clock.install();
  await phone.open("/setup?opponent=Eva%20Huber");
  await phone.tap("Match starten");
  await page.waitForURL(/\/live\//);
  await phone.open("/");
  const running = page.getByRole("button", { name: "Aufzeichnung fortsetzen" });
  await running.getByText("0:0").waitFor();
  // The overview finishes loading before the connection goes, since it has to show the match again
  // later without one.
  await page.waitForLoadState("networkidle");
  await phone.goOffline();
  await page.clock.fastForward("24:00:00");
  await running.click();
  // Four aces make a game: 15, 30, 40, and then the change of ends instead of a number. That is
  // why the overview must say 1:0 afterwards.
  for (const points of [/^15$/, /^30$/, /^40$/, "Seitenwechsel"]) {
    await page.waitForTimeout(200);
    await phone.tap("Ace");
    await phone.sees(points);
  }
  await page.goBack();
  await running.getByText("1:0").waitFor();
});

test("on a trip matches in Austria have the same days and times as at home", async () => {
  const as = DEMO_ACCOUNTS.lena.email;
  const home = await club.phone({ as });
  // Where it is the same day now.
  const timeZone = new Date().getHours() < 12 ? "Europe/Helsinki" : "Europe/London";
  // Helsinki is an hour ahead of Vienna and London an hour behind. At 23:30 in Vienna it is 00:30
  // of the next day in Helsinki but 22:30 in London; at 00:30 it is the other way round, with
  // London still on the day before.
  const away = await club.phone({ as, timeZone });
  // At most one coming meeting and one tournament with a match today. If either is not found, its
  // address is simply left out of the loop.
  const { rows } = await club.backend.db.query<{ path: string }>(`
    (select '/mm/begegnung/' || meeting_id as path from mm_meetings where scheduled > now() order by scheduled limit 1)
    union all (select '/oetv/' || tournament_id from oetv_draw_matches
      where private.vienna_day(scheduled) = private.today() limit 1)`);
  for (const path of ["/", "/favorite-results", "/mm/spieltage", ...rows.map((row) => row.path)]) {
    await Promise.all([home.open(path), away.open(path)]);
    const differing = async () => {
      const lines = new Set(await linesOf(home));
      // When the federation was last asked is a time of the phone's.
      return (await linesOf(away)).filter((line) => !lines.has(line) && !line.includes("Vom Verband, Stand"));
    };
    // Waits for a time or a date on both phones. Two screens that are still empty would agree at
    // once.
    for (const phone of [home, away]) await phone.sees(/\d\d:\d\d|\d\d\.\d\d\./);
    await expect.poll(differing, { message: path }).toEqual([]);
  }
});
