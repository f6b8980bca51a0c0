import { readdirSync, statSync } from "node:fs";
import { afterAll, beforeAll, expect, it } from "vitest";
import { buildWeb, inRoot } from "../scripts/project.mjs";
import { Club, type Phone } from "./app";

const SMALL = { width: 360, height: 780 };
let club: Club;

beforeAll(async () => {
  // Any value builds the gallery; this one also tells an old build from a current one.
  const files = readdirSync(inRoot("gallery"), { recursive: true, encoding: "utf8" });
  const changed = Math.max(...files.map((file) => statSync(inRoot("gallery", file)).mtimeMs));
  process.env.LOBBIT_WEB = await buildWeb(inRoot(".lobbit", "gallery"), { LOBBIT_GALLERY: String(changed) });
  club = await Club.open();
}, 180_000);

afterAll(() => club?.close());

async function open(phone: Phone, section: string, more = "") {
  await phone.open(`/?section=${section}${more}`);
  await phone.page.getByTestId("sections").waitFor();
}

/** Texts that stick out of the screen and cannot be scrolled to. */
const cutOff = (phone: Phone) =>
  phone.page.evaluate(() => {
    const scrolls = (element: Element | null): boolean =>
      element !== null &&
      (/auto|scroll/.test(getComputedStyle(element).overflowX) || scrolls(element.parentElement));
    return [...document.querySelectorAll("[dir=auto]")]
      .filter((text) => text.getBoundingClientRect().right > innerWidth + 1 && !scrolls(text.parentElement))
      .map((text) => text.textContent);
  });

it.each(["dark", "light"] as const)("every component fits a small phone in the %s theme", async (theme) => {
  const phone = await club.phone({ size: SMALL });
  await open(phone, "texts", `&theme=${theme}`);
  const sections = phone.page.getByTestId("sections").getByRole("button");
  const count = await sections.count();
  expect(count).toBeGreaterThan(5);
  for (let index = 0; index < count; index++) {
    await sections.nth(index).click();
    await phone.page.waitForTimeout(150);
    expect.soft(await cutOff(phone), phone.page.url()).toEqual([]);
  }
  expect(phone.complaints).toEqual([]);
  await phone.switchOff();
});

it("a sheet holds the focus, closes with Escape and gives the focus back", async () => {
  const { page, switchOff } = await opened("sheets");
  const opener = page.getByRole("button", { name: "Few actions" });
  const sheet = page.getByRole("dialog", { name: "Match" });
  await opener.press("Enter");
  await sheet.waitFor();
  for (let presses = 0; presses < 8; presses++) {
    await page.keyboard.press("Tab");
    expect(await sheet.locator(":focus").count()).toBe(1);
  }
  await page.keyboard.press("Escape");
  await sheet.waitFor({ state: "detached" });
  expect(await opener.evaluate((button) => button === document.activeElement)).toBe(true);
  await switchOff();
});

it("switches and choices answer the keyboard and tell their state", async () => {
  const { page, switchOff } = await opened("fields");
  const live = page.getByRole("switch", { name: "Live" });
  await live.press("Space");
  expect(await live.getAttribute("aria-checked")).toBe("false");
  const chosen = (pressed: boolean) => page.getByRole("button", { name: "Laufende Saison", pressed });
  await chosen(false).press("Enter");
  await chosen(true).waitFor();
  await switchOff();
});

it("a list of a thousand rows draws those near the screen", async () => {
  const { page, switchOff } = await opened("long-list");
  await page.getByText("Player 1", { exact: true }).waitFor();
  await page.waitForTimeout(500);
  expect(await page.getByText(/^Player/).count()).toBeLessThan(100);
  await switchOff();
});

async function opened(section: string) {
  const phone = await club.phone({ size: SMALL });
  await open(phone, section);
  return { page: phone.page, switchOff: () => phone.switchOff() };
}
