import { afterAll, beforeAll, expect, test } from "vitest";
import { Club, type Phone } from "./app";

const WHO = "lena@lobbit.example";

let club: Club;

beforeAll(async () => {
  club = await Club.open({ demo: true });
});
afterAll(() => club.close());

const path = ({ page }: Phone): string => new URL(page.url()).pathname;

/** The device as it is the morning after: the access token ran out long ago. */
const sleepOver = ({ page }: Phone) =>
  page.evaluate(() => {
    const session = JSON.parse(localStorage.getItem("lb.session") ?? "{}");
    const expired = { ...session, access_token: "ran.out.long-ago", expires_at: 1_700_000_000 };
    localStorage.setItem("lb.session", JSON.stringify(expired));
  });

test("on a court without a connection the app still knows its player, and goes on when there is one", async () => {
  const phone = await club.phone({ as: WHO });
  await phone.open("/people");
  await phone.page.getByRole("tab", { name: "Liga" }).waitFor();

  await sleepOver(phone);
  await phone.goOffline();
  const begin = Date.now();
  await phone.page.reload();
  await phone.page.getByRole("tab", { name: "Liga" }).waitFor();
  expect(Date.now() - begin).toBeLessThan(10_000);
  expect(path(phone)).toBe("/people");

  await phone.goOnline();
  await phone.page.getByRole("tab", { name: "Überblick" }).click();
  await phone.sees("Lena Brandauer");
  expect(phone.complaints).toEqual([]);
  await phone.switchOff();
});

test("an address without a screen says so and leads back", async () => {
  const phone = await club.phone({ as: WHO, language: "en" });
  await phone.open("/no/such/page");
  await phone.sees("This area isn’t available yet.");
  await phone.tap("Back");
  await phone.page.getByRole("tab", { name: "Overview" }).waitFor();
  expect(phone.complaints).toEqual([]);
  await phone.switchOff();
});
