/*
 * Measures a long career in the browser in two ways. First `main` opens each entry of SCREENS
 * several times on a throttled processor and takes the time from the click until its content can
 * be read. Then `longestBlocks` walks through the app by taps, records a browser trace for each
 * and takes the longest task of the page's thread from it. Both use the demo account `viktor`, and
 * both wait for a quiet network before they begin, so that loading the start screen is not
 * counted.
 */
import type { Page } from "playwright-core";
import type { Club } from "../e2e/app";
import { browserPath } from "../scripts/browser.mjs";
import { buildWeb } from "../scripts/project.mjs";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import { report } from "./tools/report";

// What a long career costs: 27 years with 3,061 matches, on a phone four times as slow as this computer.

const ROUNDS = 5;
/**
 * Applied in two ways: the browser is really slowed down for SCREENS, while the blocks of WALK are
 * measured at full speed and multiplied.
 */
const SLOWER = 4;
/** Each goes the whole way twice. */
const PHONES = 2;
/**
 * How long a trace goes on after a tap. A task that starts later is not seen.
 */
const SETTLED_MS = 1500;

/**
 * `ready` is a text that has to be visible before the clock starts.
 */
const OVERVIEW = { start: "/", ready: "Letzte Matches" };
const ANALYSIS = { start: "/analyse", ready: "Analyse vertiefen" };

/** Where a screen is opened from, with what, and what can be read once it is there. */
const SCREENS = [
  { ...OVERVIEW, name: "championship tab", button: "Liga", content: /Platz.\d von.\d/ },
  { ...OVERVIEW, name: "analysis", button: "Meine Analyse", content: /Analyse vertiefen/ },
  { ...OVERVIEW, name: "season report", button: "Jahresbericht", content: /Saisonnote/ },
  { ...ANALYSIS, name: "meta analysis", button: /^Meta-Analyse/, content: /Verlauf je Match/ },
  { ...ANALYSIS, name: "opponents and partners", button: /^Gegner & Partner/, content: /Direkte Duelle/ },
  { ...ANALYSIS, name: "rating and form", button: /^Wertung & Form/, content: /letzten fünf Jahre/ },
  { ...ANALYSIS, name: "achievements", button: /^Erfolge/, content: /Trophäensammlung/ },
];

/**
 * These three return a function instead of an element, because the page to search exists only once
 * the walk is under way.
 */
const bottomTab = (name: string) => (page: Page) => page.locator("a[role=tab]", { hasText: name });
const button = (name: string | RegExp) => (page: Page) => page.getByRole("button", { name });
/**
 * Exact, because a name otherwise matches as a part of a longer one too.
 */
const option = (name: string) => (page: Page) => page.getByRole("tab", { name, exact: true });

/** What is tapped one after another. A block of more than 100 ms can be felt. */
const WALK = [
  ["players", bottomTab("Spieler")],
  ["tournaments", bottomTab("Turniere")],
  ["league", bottomTab("Liga")],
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
  ["players again", bottomTab("Spieler")],
  ["two players to compare", button(/^Zwei Spieler vergleichen/)],
  ["their comparison", button(/^\p{Lu}\S+ \p{Lu}\S+$/u)],
  ["back from the comparison", button(/^(Schließen|Zurück)$/)],
  ["remembered players", option("Gemerkt")],
  ["the search for players", option("Suchen")],
  ["overview", bottomTab("Überblick")],
  ["notifications", button("Mitteilungen")],
  ["back from the notifications", button("Zurück")],
  ["the own ITN", button("Meine ITN öffnen")],
  ["back from the own ITN", button("Zurück")],
  ["analysis", button("Meine Analyse")],
  ["the years of the analysis", button(/, Auswahl öffnen$/)],
  ["all its years", button("Alle Jahre")],
  ["opponents and partners", button(/^Gegner & Partner/)],
  ["back from the opponents", button("Zurück")],
  ["rating and form", button(/^Wertung & Form/)],
  ["back from the rating", button("Zurück")],
  ["back from the analysis", button("Zurück")],
  ["season report", button("Jahresbericht")],
  ["another season", button("2024")],
  ["back from the season report", button("Zurück")],
  ["feed", (page: Page) => page.getByText("Aktuelles", { exact: true })],
  ["back from the feed", button("Zurück")],
  ["account", button("Konto öffnen")],
  ["settings", button(/^App-Einstellungen/)],
  ["back to the account", button("Zurück")],
  ["back from the account", button("Zurück")],
] as const;

/**
 * The few fields needed from the events of Chromium's trace format.
 */
interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** The thread's own time in µs. */
  tdur?: number;
  args: { name?: string };
}

/** The longest task of the page's thread in ms: the time it ran, not the clock's, because other programs run as well. */
function longestTask(trace: Buffer): number {
  const events: TraceEvent[] = JSON.parse(trace.toString()).traceEvents;
  // Both numbers together, because a thread's number alone need not be unique among processes.
  const thread = ({ pid, tid }: TraceEvent) => `${pid}/${tid}`;
  // Threads get their names from events of their own, which carry the name in `args`. This finds
  // the main threads of pages and leaves out those of the browser itself.
  const pages = new Set(events.filter(({ args }) => args.name === "CrRendererMain").map(thread));
  const tasks = events.filter(
    (event) => event.name === "ThreadControllerImpl::RunTask" && pages.has(thread(event)),
  );
  // From µs to ms: a `tdur` of 30000 is 30 ms. The leading 0 is the answer for a trace without
  // tasks, where `Math.max` would give -Infinity.
  return Math.max(0, ...tasks.map(({ tdur = 0 }) => tdur / 1000));
}

/** How long the phone answers nobody: the longest block after each tap, the first time and later. */
async function longestBlocks(club: Club): Promise<void> {
  // One entry for each step of WALK, in the same order. The index ties them together here and in
  // the table below.
  const blocks = WALK.map(() => ({ first: [] as number[], later: [] as number[] }));
  for (let i = 0; i < PHONES; i++) {
    const phone = await club.phone({ as: DEMO_ACCOUNTS.viktor.email });
    const { page } = phone;
    await phone.open("/");
    await phone.sees("Letzte Matches");
    await page.waitForLoadState("networkidle");
    // The second time goes on where the first ended, without loading the page again. So WALK has
    // to end on a screen where its first step can be found.
    for (const time of ["first", "later"] as const) {
      for (const [step, [name, find]] of WALK.entries()) {
        // Screens left behind can stay in the document, hidden. Without the filter, `first` might
        // pick a button of one of those.
        const target = find(page).locator("visible=true").first();
        await target.scrollIntoViewIfNeeded();
        // Looked up before, because that keeps the page busy as well.
        const box = await target.boundingBox();
        if (!box) throw new Error(`Nothing to tap for ${name}`);
        // Starts only after the target has been found and scrolled to, so that the trace holds the
        // tap and what follows from it.
        await club.browser.startTracing(page, { categories: ["toplevel"] });
        // A bare touch at the middle of the box, without the checks a locator's own tap would make
        // in the page while the trace runs.
        await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
        await page.waitForTimeout(SETTLED_MS);
        // A task of 30 ms counts as 120 ms and thus lies above the 100 ms that can be felt.
        blocks[step]?.[time].push(SLOWER * longestTask(await club.browser.stopTracing()));
      }
    }
    await phone.switchOff();
  }
  // What else the computer does can only add to a time.
  const least = (ms: number[] = []) => `${Math.min(...ms).toFixed(0)} ms`.padStart(9);
  console.log(`\n${"longest block after a tap".padEnd(40)}    first    later`);
  for (const [step, [name]] of WALK.entries())
    console.log(name.padEnd(40) + least(blocks[step]?.first) + least(blocks[step]?.later));
}

async function main(): Promise<void> {
  process.env.CHROMIUM ??= await browserPath();
  process.env.LOBBIT_WEB ??= await buildWeb();
  // Loaded only now, so that the module finds both variables set even if it reads them while
  // loading. The import at the top is only a type.
  const { Club } = await import("../e2e/app");
  const club = new Club();
  await club.open({ demo: true });
  for (const { start, ready, name, button, content } of SCREENS) {
    const phone = await club.phone({ as: DEMO_ACCOUNTS.viktor.email });
    const processor = await phone.page.context().newCDPSession(phone.page);
    const times: number[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      await phone.open(start);
      await phone.sees(ready);
      await phone.page.waitForLoadState("networkidle");
      // Only after the start screen is ready; loading it at full speed saves time and is not what
      // is measured. It is set back after each round for the same reason.
      await processor.send("Emulation.setCPUThrottlingRate", { rate: SLOWER });
      const begin = performance.now();
      await phone.page.getByLabel(button).first().click();
      // Waiting for an element looks only twice a second.
      const isThere = (text: RegExp) => text.test(document.body.textContent);
      // Runs in the page, so the pattern is handed over as an argument. Looking every 20 ms keeps
      // the error small against the times measured.
      await phone.page.waitForFunction(isThere, content, { polling: 20 });
      times.push(performance.now() - begin);
      await processor.send("Emulation.setCPUThrottlingRate", { rate: 1 });
    }
    await phone.switchOff();
    report(name, times);
  }
  await longestBlocks(club);
  await club.close();
}

void main();
