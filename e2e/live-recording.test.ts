/*
 * Records tennis matches on a phone and follows the score through the label the board has for
 * screen readers. Every point is entered with the "Forced" key in Eva's group and counts for Anna.
 * `point` repeats a tap that the app has refused as too early, and `pointsToForty` uses it for the
 * first three points of a game. The fourth is left to the test, because what follows it differs: a
 * new score, a changeover or the end of the match. `beforeEach` provides a new phone, while the
 * club and its database are shared.
 */
import type { Locator } from "playwright-core";
import { beforeEach, expect, it } from "vitest";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub();
let phone: Phone;

beforeEach(async () => {
  phone = await club.phone({ as: "anna@example.org", name: "Anna Gruber" });
});

/** Anna's line on the score board as it is read out: the games, then the points. */
const annaHas = (score: string) =>
  phone.page.getByRole("img", { name: new RegExp(`^Anna Gruber(, [^\\d]+)?, ${score}$`) });

const forcedByEva = () =>
  phone.page
    .getByRole("group", { name: "Aktion von Eva Huber" })
    .getByRole("button", { name: "Forced", exact: true });

/** Enters a point for Anna, again if the app says that the tap came too early. */
async function point(shown: Locator, press = () => forcedByEva().click()): Promise<void> {
  // One of two things follows a press: the expected state or the refusal. `first` is needed
  // because both may be on the screen at once, and Playwright would then reject the combined
  // locator.
  const refusal = phone.page.getByText("Nicht gezählt");
  for (;;) {
    // Nobody plays a point in less.
    await phone.page.waitForTimeout(200);
    await press();
    await shown.or(refusal).first().waitFor();
    if (await shown.isVisible()) return;
    // The old message must be gone before the next attempt, which would otherwise take it for a
    // new refusal.
    await refusal.waitFor({ state: "hidden" });
  }
}

/**
 * `games` is what Anna has won so far: with 2 it waits for "2, 15", "2, 30" and "2, 40" in turn.
 */
async function pointsToForty(games: number): Promise<void> {
  for (const points of [15, 30, 40]) await point(annaHas(`${games}, ${points}`));
}

const overlay = (name: string) => phone.page.getByRole("dialog", { name });

it("a match is recorded without a connection, through a reload and corrections, to its end", async () => {
  await phone.open("/setup?opponent=Eva%20Huber");
  // With this format the match is over after one set, here at 6:0, which keeps the recording
  // short.
  await phone.tap(/^Format/);
  await phone.tap("1");
  await phone.tap(/^Standard/);
  await phone.tap("Match starten");
  // The phone stays offline from here to the end, so the reload, the corrections and the result
  // all rely on what it has stored itself.
  await phone.goOffline();

  await pointsToForty(0);
  // The message of a point is read out with the score.
  await phone.page.getByRole("img", { name: /\+1 Anna Gruber, 0:0, 40:0$/ }).waitFor();
  await point(overlay("Seitenwechsel"));
  await phone.tap("Weiterspielen");
  await phone.page.reload();
  // The reload brings back the interrupted state, so play has to be resumed once more before the
  // score is checked.
  await phone.tap("Weiterspielen");
  await annaHas("1, 0").waitFor();
  // Undo reaches back across the changeover: the game that was just won is open again at 40.
  await phone.tap("Rückgängig");
  await annaHas("0, 40").waitFor();
  await point(overlay("Seitenwechsel"));

  // Anna wins every game, so `games` is also the number played, and ends change after 1, 3 and 5.
  // With 1 the dialog is open and is closed first, and the fourth point leads to "2, 0". With 2
  // nothing is open, and the fourth point brings up the dialog after the third game.
  for (let games = 1; games < 5; games++) {
    const isChangeover = games % 2 === 1;
    if (isChangeover) await phone.tap("Weiterspielen");
    await pointsToForty(games);
    await point(isChangeover ? annaHas(`${games + 1}, 0`) : overlay("Seitenwechsel"));
  }
  await phone.tap("Weiterspielen");
  await pointsToForty(5);
  await point(overlay("Match beendet?"));
  // The end can be taken back as well: the match returns to 5 games and 40, and the same point
  // ends it again.
  await phone.tap("Letzten Punkt zurücknehmen");
  await annaHas("5, 40").waitFor();
  await point(overlay("Match beendet?"));
  await phone.sees("6:0");
  await phone.tap("Anna Gruber gewinnt");
  await phone.page.waitForURL(/\/result\/[\w-]+$/);
});

it("of two taps in one moment one counts, and the screen says so", async () => {
  await phone.open("/setup?opponent=Eva%20Huber");
  await phone.tap("Match starten");
  // Both clicks run in one script inside the page, so practically no time lies between them. Two
  // separate clicks by Playwright would be further apart.
  await forcedByEva().evaluate((key: HTMLElement) => {
    key.click();
    key.click();
  });
  await phone.sees("Nicht gezählt, bitte noch einmal tippen.");
  await annaHas("0, 15").waitFor();
  // After the reload the score comes from what was stored, so the second tap must have left
  // nothing there either.
  await phone.page.reload();
  await annaHas("0, 15").waitFor();
});

it("the keyboard reaches no key under the changeover, and the same one after it", async () => {
  await phone.open("/setup?opponent=Eva%20Huber");
  await phone.tap("Match starten");
  await pointsToForty(0);
  await point(overlay("Seitenwechsel"));
  // The dialog has to take this key press. Had it reached the key below, the score would be "1,
  // 15" and not "1, 0".
  await phone.page.keyboard.press("Enter");
  await annaHas("1, 0").waitFor();
  // `and` asks for one element that is both the key and in focus, so the next Enter enters a point
  // without a tap.
  await forcedByEva().and(phone.page.locator(":focus")).waitFor();
  await point(annaHas("1, 15"), () => phone.page.keyboard.press("Enter"));
});

it("a finger that slides on its key enters one point, and none when it slides off", async () => {
  await phone.open("/setup?opponent=Eva%20Huber");
  await phone.tap("Match starten");
  // `boundingBox` gives null for an element that isn't visible, so the key has to be there first.
  await forcedByEva().waitFor();
  const box = (await forcedByEva().boundingBox())!;
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  // The touches go through the Chrome DevTools protocol, since Playwright's own tap can't move the
  // finger between down and up.
  const hand = await phone.page.context().newCDPSession(phone.page);
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: { x: number; y: number }[]) =>
    hand.send("Input.dispatchTouchEvent", { type, touchPoints });
  const slide = async (px: number) => {
    await touch("touchStart", { x, y });
    await touch("touchMove", { x, y: y + px / 2 });
    await touch("touchMove", { x, y: y + px });
    await touch("touchEnd");
  };
  // The finger starts in the middle of the key. Sliding down by its full height ends half a height
  // below the edge and must not count, while 12 px must. A score of 15 after both shows that one
  // point came of the two.
  await slide(box.height);
  await slide(12);
  await annaHas("0, 15").waitFor();
  // This one goes through `point`, because it may follow the last point too closely and be
  // refused.
  await point(annaHas("0, 30"), () => slide(25));
});

it("the score of a draw match can be followed until the recording is discarded", async () => {
  const { db } = club.backend;
  // This club is opened without demo data, so the draw match is inserted here. The link to NU2
  // makes the signed-in account the player on side 2.
  await db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) select id, 'NU2' from profiles;
    insert into oetv_tournaments (tournament_id, name) values ('t', 'Grazer Stadtmeisterschaft');
    insert into oetv_draw_matches (tournament_id, match_key, side1_ids, side1_names, side2_ids, side2_names)
      values ('t', 'm', '{NU1}', '{Eva Huber}', '{NU2}', '{Anna Gruber}');
  `);
  const published = async () =>
    (await db.query("select live, score_summary from oetv_match_recordings")).rows;

  await phone.open("/setup?oetvTid=t&oetvKey=m");
  await phone.tap("Match starten");
  await phone.page.getByRole("switch", { name: "Live", checked: true }).waitFor();
  // The recording is published from the start, before any point is played.
  await expect.poll(published).toEqual([{ live: true, score_summary: "0:0" }]);

  await phone.tap("Match-Menü");
  await phone.tap("Match verwerfen");
  await phone.tap("Bestätigen");
  await phone.page.waitForURL(/\/setup\?oetvTid=t&oetvKey=m$/);
  // Leaves time for a late write that would bring the discarded recording back.
  await phone.page.waitForTimeout(500);
  expect(await published()).toEqual([]);
});

it("a match stays as long as it is when the phone's clock is set", async () => {
  const { page } = phone;
  const played = page.getByRole("button", { name: "Pause machen" }).getByText(/^40:\d\d$/);
  // Stops at the dialog for the end of the match, so the caller can either take the retirement
  // back or confirm the winner.
  const retire = async () => {
    await phone.tap("Match-Menü");
    await phone.tap("Aufgabe — Eva Huber");
    await phone.tap("Bestätigen");
  };
  // Installed before the page opens, so that the app's time and timers follow this clock from the
  // beginning.
  await page.clock.install();
  await phone.open("/setup?opponent=Eva%20Huber");
  await phone.tap("Match starten");
  await point(annaHas("0, 15"));
  await page.clock.fastForward("40:00");
  await played.waitFor();
  await retire();
  await phone.tap("Letzten Punkt zurücknehmen");
  await played.waitFor();
  // Sets the clock an hour ahead and then two hours back, which leaves it an hour behind. Setting
  // it fires no timers, so three seconds are run afterwards to let the display change if it is
  // going to.
  for (const hours of [1, -2]) {
    await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + hours * 3_600_000);
    await page.clock.runFor(3000);
    await played.waitFor();
  }
  await point(annaHas("0, 30"));
  await page.clock.fastForward("30:00");
  await retire();
  await phone.tap("Anna Gruber gewinnt");
  // 40 and 30 minutes of play make 1:10. The hours by which the clock was set must not show in the
  // duration.
  await phone.sees(/· 1:10:\d\d/);
});
