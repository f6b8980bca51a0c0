/*
 * Plays the feed through with several demo users: posting, liking, commenting, reporting,
 * blocking, deleting and finding cards by link. Phones act on the screen, while SQL on the backend
 * picks suitable posts beforehand and checks what was stored afterwards. Many tests slow the
 * backend down through its faults, so that something else happens before an answer arrives. The
 * tests share one database and change it, so expectations rest on rows found or counted at the
 * time, or on captions that occur once.
 */
import { expect, test } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const { lena, nora, jakob } = DEMO_ACCOUNTS;

const club = openClub({ demo: true });

async function open(path: string, { email }: { email: string }): Promise<Phone> {
  const phone = await club.phone({ as: email });
  await phone.open(path);
  return phone;
}

/**
 * The query has to name its column "value", and just the first row counts. Without a row this
 * rejects, which a caller that polls has to catch.
 */
async function one<T>(sql: string, ...values: unknown[]): Promise<T> {
  const { rows } = await club.backend.db.query<{ value: T }>(sql, values);
  return rows[0]!.value;
}

/**
 * The label goes on with the number, as in "Likes, 1", so only its beginning is compared. It means
 * the topmost card, whichever that is when it is used.
 */
const like = ({ page }: Phone) => page.getByRole("button", { name: /^Likes/ }).first();
const answer = ({ page }: Phone, name: string) =>
  page.getByRole("dialog").getByRole("button", { name, exact: true }).last().click();

test("a title is the headline of its card also where each answer takes a while", async () => {
  club.backend.faults.set("rest", { delayMs: 200 });
  const phone = await open("/feed", nora);
  await phone.sees("Holt gegen Valentin Oberhuber den Titel");
});

test("a result posted on one phone is liked and commented on another", async () => {
  const friend = await open("/feed", nora);
  // The feed has to be loaded before the new post exists, so that its later appearance comes from
  // waking up.
  await friend.sees("Alle 3 Kommentare ansehen");
  const author = await open("/", lena);
  await author.sees("Aktuelle ITN");
  await author.page.getByRole("link", { name: "Aktuelles" }).click();
  await author.page.waitForURL(/\/feed$/);
  await author.tap(/Matches noch nicht gepostet/);
  await author.tap(/weitere anzeigen$/);
  const matches = author.page.getByRole("button", { name: /^gegen / });
  // Waits for the first mark before looking for a match without one. While the marks are still
  // loading, each row would look as if it had not been posted.
  await matches.filter({ hasText: "gepostet" }).first().waitFor();
  await matches.filter({ hasNotText: "gepostet" }).first().click();
  await author.page.getByPlaceholder("Schreib etwas dazu …").fill("Endlich wieder Sand.");
  await author.page.getByRole("button", { name: "Posten", exact: true }).click();
  await author.page.waitForURL(/\/feed$/);
  await author.sees("Endlich wieder Sand.");
  await author.open("/notifications");
  await author.sees("Auslosung da");

  // The friend's phone was in a pocket.
  await friend.page.clock.setSystemTime(Date.now() + 61_000);
  // The page's clock was moved first, so on waking it finds that more than a minute has passed.
  await friend.wake();
  await friend.sees("Endlich wieder Sand.");
  await like(friend).click();
  await friend.tap("Kommentieren");
  const field = friend.page.getByRole("textbox", { name: "Schreib einen Kommentar" });
  await field.pressSequentially("Gratuliere @len");
  await friend.tap("@Lena Brandauer");
  await field.pressSequentially("zum Comeback!");
  // What is typed on while the comment is on its way is the next one.
  club.backend.faults.set("post_comments", { delayMs: 1500, on: "write" });
  await friend.tap("Senden");
  // Falls into the 1.5 seconds in which the comment is being stored. When the count turns to 1,
  // the field must be neither emptied nor set back.
  await field.pressSequentially("Spielst du morgen?");
  await friend.sees("Kommentare · 1");
  expect(await field.inputValue()).toBe("Spielst du morgen?");
  await friend.tap("Zurück");
  // The card in the feed knows of it without being loaded again.
  await friend.sees("Gratuliere @Lena Brandauer zum Comeback!");

  // So was the author's, and the connection comes back a moment after the app. The phone says so when it is asked.
  await author.page.evaluate(() => {
    let isBack = false;
    Object.defineProperty(navigator, "onLine", { configurable: true, get: () => isBack });
    document.addEventListener("visibilitychange", () => {
      // The timer runs after all listeners of this event, so whoever asks during the event still
      // hears that the phone is offline. No "online" event follows; the change shows only to those
      // who ask again.
      if (document.visibilityState === "visible") setTimeout(() => (isBack = true));
    });
  });
  await author.wake();
  await author.tap(/Nora Thalhammer hat deinen Post kommentiert/);
  await author.page.getByRole("link", { name: "@Lena Brandauer" }).waitFor();
  await author.page.getByRole("button", { name: "Likes, 1", exact: true }).waitFor();

  // Another time it tells by itself, right after a request has failed.
  await author.page.goBack();
  await author.sees(/Nora Thalhammer hat deinen Post kommentiert/);
  await author.page.evaluate(() => {
    // Keeps the real fetch before it is replaced below; the replacement would otherwise call
    // itself.
    const { fetch } = window;
    let isBack = false;
    // A second definition on the same page is allowed because the first one was configurable.
    Object.defineProperty(navigator, "onLine", { get: () => isBack });
    const comeBack = () => {
      isBack = true;
      window.dispatchEvent(new Event("online"));
    };
    window.fetch = async (...request) => {
      if (isBack) return fetch(...request);
      // The timer fires after the error has reached the caller, so the request fails first and the
      // "online" event comes afterwards. The error is a TypeError, as browsers throw when the
      // network fails.
      setTimeout(comeBack);
      throw new TypeError("Failed to fetch");
    };
  });
  // Starts listening before the phone wakes, otherwise a quick answer could be over before anybody
  // waits for it.
  const renewed = author.page.waitForResponse(/notifications\?select/);
  await author.wake();
  await renewed;
});

test("a post can be reported, and what a blocked person wrote is gone everywhere", async () => {
  // Needs a post by Lena that Jakob has commented on, because the page of that very post is opened
  // after the block.
  const post = await one<string>(
    "select p.id as value from posts p join post_comments c on c.post_id = p.id where p.author_id = $1 and c.author_id = $2 limit 1",
    lena.id,
    jakob.id,
  );
  const phone = await open("/feed", lena);
  // With the time, it is his words; on a result his name stands alone.
  const ofJakob = phone.page.getByRole("link", { name: /^Jakob Steindl, / });
  // Climbs two levels from the name to the element that also holds the button, so the actions
  // belong to his words and not to another card.
  const actions = ofJakob.first().locator("xpath=../..").getByRole("button", { name: "Aktionen" });
  await actions.click();
  await phone.tap("Beitrag melden");
  await phone.tap("Spam oder Werbung");
  await phone.sees("Danke. Wir schauen uns das an.");
  await answer(phone, "Schließen");
  // count(post_id) passes over rows where it is null, so the report has to name the post as well
  // as the person.
  const reported = "select count(post_id)::int as value from abuse_reports where reported_profile_id = $1";
  expect(await one(reported, jakob.id)).toBe(1);

  await actions.click();
  await phone.tap("Person blockieren");
  await answer(phone, "Person blockieren");
  await phone.sees("Jakob Steindl ist blockiert.");
  await answer(phone, "Schließen");
  expect(await ofJakob.count()).toBe(0);

  await phone.open(`/post/${post}`);
  // Both waits make sure that the page is drawn. On an empty page his name would be missing too,
  // and the count of 0 would prove nothing.
  await phone.sees(/^Likes/);
  await phone.page.getByRole("textbox").waitFor();
  expect(await ofJakob.count()).toBe(0);
});

test("a post begun from a result takes it along, however slow the line", async () => {
  // Takes Lena's latest result that no post carries yet. The key is made of "oetv:" and the match
  // key, the same form in which posts store it.
  const key = await one<string>(
    `select 'oetv:' || match_key as value from oetv_matches where user_id = $1
     and not exists (select from posts where result_key = 'oetv:' || match_key) order by played_on desc limit 1`,
    lena.id,
  );
  // Reading the matches takes two seconds, so the post can be sent before its result has arrived.
  club.backend.faults.set("oetv_matches", { delayMs: 2000, on: "read" });
  const phone = await open(`/compose?key=${key}`, lena);
  await phone.page.getByPlaceholder("Schreib etwas dazu …").fill("Von der Bank gesehen.");
  await phone.page.getByRole("button", { name: "Posten", exact: true }).click();
  const posted = "select result_key as value from posts where caption = 'Von der Bank gesehen.'";
  // Until the post is stored, one finds no row and rejects; null in its place lets the poll go on.
  await expect.poll(() => one(posted).catch(() => null)).toBe(key);
});

test("a post sent on a slow line leaves whoever has gone on where they are, and shows up there", async () => {
  const phone = await open("/feed", lena);
  const { page } = phone;
  await phone.tap("Beitrag schreiben");
  await page.getByPlaceholder("Schreib etwas dazu …").fill("Kommt noch.");
  // Slows down writing alone, so the feed can still be read while the post is on its way.
  club.backend.faults.set("posts", { delayMs: 4000, on: "write" });
  await page.getByRole("button", { name: "Posten", exact: true }).click();
  await phone.tap("Schließen");
  await page.getByRole("button", { name: "Kommentieren" }).first().click();
  await page.waitForURL(/\/post\//);
  const posted = "select count(*)::int as value from posts where caption = 'Kommt noch.'";
  await expect.poll(() => one(posted)).toBe(1);
  // The row exists now, and the answer to the phone follows. One more second gives a late change
  // of page the time to show itself.
  await page.waitForTimeout(1000);
  expect(page.url()).toMatch(/\/post\//);
  await phone.tap("Zurück");
  await phone.sees("Kommt noch.");

  // A browser would hold the place by itself, a phone does not.
  await page.addStyleTag({ content: "* { overflow-anchor: none !important }" });
  await phone.tap("Beitrag schreiben");
  await page.getByPlaceholder("Schreib etwas dazu …").fill("Und noch einer.");
  await page.getByRole("button", { name: "Posten", exact: true }).click();
  await phone.tap("Schließen");
  // Hovering scrolls the fourth card into view, and its place is measured within the window. The
  // locator counts anew each time, so a card put in above would show as well as a shift.
  const read = page.getByRole("button", { name: /^Likes/ }).nth(3);
  await read.hover();
  await page.waitForTimeout(1000);
  const place = await read.boundingBox();
  // Writing still takes four seconds, so the post arrives while the place is being watched.
  await page.waitForTimeout(6000);
  expect(await read.boundingBox()).toEqual(place);
  await page.mouse.wheel(0, -10_000);
  await phone.sees("Und noch einer.");
});

test("a first post that arrives late takes the place of the empty feed, also where that was scrolled", async () => {
  const phone = await club.phone({ as: "neu@example.org", name: "Neu", size: { width: 320, height: 480 } });
  // Blocks everybody else for the new user, which leaves the feed empty. The phone comes first
  // because the statement finds the user by the name in the profile.
  await club.backend.db.query(
    `insert into user_blocks (blocker_id, blocked_id)
     select own.id, other.id from profiles own join profiles other on other.id <> own.id where own.display_name = 'Neu'`,
  );
  await phone.open("/feed");
  await phone.tap("Beitrag schreiben");
  await phone.page.getByPlaceholder("Schreib etwas dazu …").fill("Mein erster.");
  club.backend.faults.set("posts", { delayMs: 4000, on: "write" });
  await phone.page.getByRole("button", { name: "Posten", exact: true }).click();
  await phone.tap("Schließen");
  // Brings the mouse over the feed, so that the wheel scrolls it. The window is only 480 high to
  // leave something to scroll.
  await phone.page.getByRole("button", { name: "Freunde finden" }).hover();
  await phone.page.mouse.wheel(0, 1000);
  await phone.sees("Mein erster.");
});

test("a deleted post leaves the feed, and its address says that it is gone", async () => {
  const phone = await open("/compose", lena);
  await phone.page.getByPlaceholder("Schreib etwas dazu …").fill("Wer hat meinen Schläger?");
  await phone.page.getByRole("button", { name: "Posten", exact: true }).click();
  const post = phone.page.getByText("Wer hat meinen Schläger?");
  await post.waitFor();
  await phone.tap("Kommentieren");
  await phone.page.waitForURL(/\/post\//);
  // Kept before the deletion, since the page then returns to the feed and the address is no longer
  // at hand.
  const address = new URL(phone.page.url()).pathname;
  await phone.tap("Löschen");
  await answer(phone, "Löschen");
  await expect.poll(() => post.count()).toBe(0);
  await phone.page.waitForURL(/\/feed$/);

  const friend = await open(address, nora);
  await friend.sees("Diese Karte ist nicht verfügbar.");
});

test("coming back to the app moves nothing that is being read, and new posts wait at the top", async () => {
  const phone = await open("/feed", nora);
  const { page } = phone;
  await like(phone).waitFor();
  // A browser would hold the place by itself, a phone does not.
  await page.addStyleTag({ content: "* { overflow-anchor: none !important }" });
  const read = page.getByRole("button", { name: /^Likes/ }).nth(3);
  // Scrolls to the card, lets the page come to rest for a second and returns the place to compare
  // with later.
  const readOn = async () => {
    await read.hover();
    await page.waitForTimeout(1000);
    return read.boundingBox();
  };
  let minutes = 0;
  const comeBackTo = async (news: string) => {
    // Written straight to the database, so no phone is told of the post by having sent it.
    await club.backend.db.query(
      "insert into posts (author_id, kind, caption, visibility) values ($1, 'post', $2, 'friends')",
      [lena.id, news],
    );
    // Adds up, because the real clock hardly advances: the first return is 2 minutes ahead, the
    // second 4, so each comes later than the one before.
    minutes += 2;
    await page.clock.setSystemTime(Date.now() + minutes * 60_000);
    await phone.wake();
  };
  const place = await readOn();
  await comeBackTo("Platz 2 ist frei!");
  await page.waitForTimeout(2000);
  expect(await read.boundingBox()).toEqual(place);
  await page.mouse.wheel(0, -10_000);
  await phone.sees("Platz 2 ist frei!");

  // The answer may come when somebody has begun to read.
  club.backend.faults.set("posts", { delayMs: 2000, on: "read" });
  await comeBackTo("Platz 3 auch!");
  // Measured about a second after waking, while the answer still needs two. The wait that follows
  // covers its arrival.
  const next = await readOn();
  await page.waitForTimeout(3000);
  expect(await read.boundingBox()).toEqual(next);
  club.backend.faults.clear();
  await page.mouse.wheel(0, -10_000);
  await phone.sees("Platz 3 auch!");
});

test("however fast the taps and slow the line, the last state of a like is what is stored", async () => {
  const phone = await open("/feed", nora);
  const { page } = phone;
  const count = () =>
    one<number>("select count(*)::int as value from post_likes where profile_id = $1", nora.id);
  await like(phone).waitFor();
  const before = await count();
  // The demo data decide whether the card is already liked, so both outcomes are derived from
  // this.
  const isLiked = (await like(phone).getAttribute("aria-pressed")) === "true";
  club.backend.faults.set("post_likes", { delayMs: 500, on: "write" });
  // An odd number of taps ends in the opposite state. They come faster than the 500 milliseconds a
  // write takes, so several are under way or waiting at once.
  for (let tap = 0; tap < 3; tap++) await like(phone).click();
  await expect.poll(() => like(phone).getAttribute("aria-pressed")).toBe(String(!isLiked));
  // With 5 likes before, an unliked card leads to 6 and a liked one to 4.
  await expect.poll(count).toBe(before + (isLiked ? -1 : 1));

  // The answer arrives a moment after the like.
  await page.waitForTimeout(1_000);
  await phone.goOffline();
  await like(phone).click();
  await expect.poll(() => like(phone).getAttribute("aria-pressed")).toBe(String(!isLiked));
});

test("a feed that could not be loaded comes by itself once there is a connection", async () => {
  // Does without the helper open, which loads the page at once; here the connection has to be gone
  // before the first load.
  const phone = await club.phone({ as: nora.email });
  await phone.goOffline();
  await phone.open("/feed");
  await phone.sees("Etwas ist schiefgelaufen.");
  await phone.goOnline();
  await like(phone).waitFor();
});

test("whoever played on the card's side adds a note, changes it and takes it away", async () => {
  // Takes a card on whose side Nora is entered as a player, whoever wrote the post.
  const card = await one<string>(
    "select post_id as value from post_side_members where profile_id = $1",
    nora.id,
  );
  const phone = await open(`/post/${card}`, nora);
  const { page } = phone;
  await phone.tap("Meine Notiz bearbeiten");
  const text = page.getByRole("textbox", { name: "Wie war’s?" });
  // The stored note may reach the field after it is shown. Filling it in earlier could let the old
  // text overwrite the new one.
  await expect.poll(() => text.inputValue()).toContain("Beim Matchball");
  await text.fill("Sauber gespielt.");
  await phone.tap("Speichern");
  await page.waitForURL(/\/post\//);
  await phone.sees("Sauber gespielt.");
  // Counted after the new text is visible, so the card has been renewed by then.
  expect(await page.getByText("Beim Matchball").count()).toBe(0);

  await phone.tap("Meine Notiz bearbeiten");
  await phone.tap("Meine Notiz löschen");
  await answer(phone, "Löschen");
  await page.waitForURL(/\/post\//);
  await page.getByText("Sauber gespielt.").waitFor({ state: "detached" });
});

test("a link about a result opens its card, or says why there is none", async () => {
  // The day is read as text, since a date object would not give the plain form that the address
  // needs.
  const { rows } = await club.backend.db.query<Record<string, string>>(
    `select p.id, a.oetv_player_id as player, p.played_on::text as day, p.opponent_name as opponent
     from posts p join profiles a on a.id = p.author_id where a.id = $1 and p.source = 'oetv' limit 1`,
    [lena.id],
  );
  const { id, player = "", day = "", opponent = "" } = rows[0]!;
  // Encodes the values, so that the space in an opponent's name does not break the address.
  const query = new URLSearchParams({ player_id: player, played_on: day, opponent });
  const phone = await open(`/post/find?${query}`, nora);
  await phone.page.waitForURL(new RegExp(`/post/${id}$`));
  // The same player with a day on which there is no result leads to the explanation instead of a
  // card.
  await phone.open(`/post/find?player_id=${player}&played_on=2001-01-01`);
  await phone.sees("Zu diesem Ergebnis gibt es noch keine Karte.");
});
