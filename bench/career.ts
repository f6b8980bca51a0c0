import type { Page } from "playwright-core";
import type { Club } from "../e2e/app";
import { browserPath } from "../scripts/browser.mjs";
import { buildWeb } from "../scripts/project.mjs";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";

// What a long career costs: 27 years with 3,061 matches, on a phone four times as slow as this computer.

const ROUNDS = 5;
const SLOWER = 4;
const SETTLED_MS = 2000;

/** What opens a screen from the first one, and what can be read once it is there. */
const SCREENS = [
  { name: "championship tab", button: "Liga", content: /Platz.\d von \d/ },
  { name: "analysis", button: "Meine Analyse", content: /Analyse vertiefen/ },
  { name: "season report", button: "Jahresbericht", content: /Saisonnote/ },
];

declare global {
  interface Window {
    blocks: number[];
  }
}

const bottomTab = (name: string) => (page: Page) => page.locator("a[role=tab]", { hasText: name });
const button = (name: string | RegExp) => (page: Page) => page.getByRole("button", { name });
const option = (name: string) => (page: Page) => page.getByRole("tab", { name, exact: true });

/** What is tapped one after another. A block of more than 100 ms can be felt. */
const WALK = [
  ["players", bottomTab("Spieler")],
  ["tournaments", bottomTab("Turniere")],
  ["match centre", bottomTab("Matches")],
  ["the filter of years", button(/, Auswahl öffnen$/)],
  ["results of all years", button("Alle Jahre")],
  ["doubles of all years", option("Doppel")],
  ["singles of all years", option("Einzel")],
  ["a match file", button(/ · (Sieg|Niederlage) · /)],
  ["back to the results", button("Zurück")],
  ["a person", (page: Page) => page.getByRole("link", { name: /^\p{Lu}\S+ \p{Lu}\S+$/u })],
  ["the person's matches", option("Matches")],
  ["back from the person", button("Zurück")],
  ["overview", bottomTab("Überblick")],
] as const;

const median = (values: number[]): number => values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;
const show = (name: string, ms: number[]): void =>
  console.log(`${name.padEnd(40)} ${median(ms).toFixed(0).padStart(6)} ms`);

/** How long the phone answers nobody: the longest block after each tap. */
async function longestBlocks(club: Club): Promise<void> {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.viktor.email });
  const { page } = phone;
  const processor = await page.context().newCDPSession(page);
  await page.addInitScript(() => {
    window.blocks = [];
    new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) window.blocks.push(duration);
    }).observe({ type: "longtask" });
  });
  const blocks = new Map<string, number[]>(WALK.map(([name]) => [name, []]));
  await phone.open("/");
  await phone.sees("Letzte Matches");
  for (let round = 0; round < ROUNDS; round++) {
    for (const [name, find] of WALK) {
      const target = find(page).locator("visible=true").first();
      await target.scrollIntoViewIfNeeded();
      // Looked up before, because that keeps the page busy as well.
      const box = await target.boundingBox();
      if (!box) throw new Error(`Nothing to tap for ${name}`);
      await page.evaluate(() => window.blocks.splice(0));
      await processor.send("Emulation.setCPUThrottlingRate", { rate: SLOWER });
      await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
      await page.waitForTimeout(SETTLED_MS);
      blocks.get(name)?.push(await page.evaluate(() => Math.max(0, ...window.blocks)));
      await processor.send("Emulation.setCPUThrottlingRate", { rate: 1 });
    }
  }
  for (const [name, ms] of blocks) show(`longest block: ${name}`, ms);
}

async function main(): Promise<void> {
  process.env.CHROMIUM ??= await browserPath();
  process.env.LOBBIT_WEB ??= await buildWeb();
  const { Club } = await import("../e2e/app");
  const club = await Club.open({ demo: true });
  for (const { name, button, content } of SCREENS) {
    const times: number[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      const phone = await club.phone({ as: DEMO_ACCOUNTS.viktor.email });
      await phone.open("/");
      await phone.sees("Letzte Matches");
      await phone.page.waitForLoadState("networkidle");
      const processor = await phone.page.context().newCDPSession(phone.page);
      await processor.send("Emulation.setCPUThrottlingRate", { rate: SLOWER });
      const begin = performance.now();
      await phone.page.getByLabel(button).first().click();
      // Waiting for an element looks only twice a second.
      const isThere = (text: RegExp) => text.test(document.body.textContent);
      await phone.page.waitForFunction(isThere, content, { polling: 20 });
      times.push(performance.now() - begin);
      await phone.switchOff();
    }
    show(name, times);
  }
  await longestBlocks(club);
  await club.close();
}

void main();
