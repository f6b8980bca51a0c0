/*
 * Counts the backend requests behind a screen, their compressed size and how many of them wait for
 * one another. `walk` signs a demo account in and sends its backend calls through a `Traffic`,
 * which holds back each answer by LATENCY_MS. `report` resets the counters, runs one visit, waits
 * for quiet and prints a line; time divided by the latency gives the length of the chain. Visits
 * run one after another because they share these counters.
 */
import { gzipSync } from "node:zlib";
import type { Route } from "playwright-core";
import { Club, type Phone } from "../e2e/app";
import { browserPath } from "../scripts/browser.mjs";
import { buildWeb } from "../scripts/project.mjs";
import { DEMO_ACCOUNTS, type DemoName } from "../server/demo/accounts";
import { lastOpponent } from "./tools/last-opponent";

// What the screens ask the backend for, and how many answers one after another a player waits for. With each answer half
// a second late, the time tells their number.

const LATENCY_MS = 500;
/**
 * Long enough for a screen to draw an answer and ask for more. A shorter pause could end the count
 * in the middle of a chain.
 */
const QUIET_MS = 3 * LATENCY_MS;
const BACKEND = /\/(rest|auth|functions)\/v1\//;

const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Everything between a phone and the backend since it was last looked at. */
class Traffic {
  private requests = 0;
  private bytes = 0;
  /**
   * Zero stands for no request yet; the first one sets it.
   */
  private begin = 0;
  private end = 0;
  /**
   * Not reset by `report`: an answer still on its way from the visit before will count this down,
   * and after a reset it would fall below zero.
   */
  private open = 0;

  /**
   * An arrow function in a field, because `route` gets it without its object and `this` would be
   * lost.
   */
  readonly pass = async (route: Route): Promise<void> => {
    this.begin ||= performance.now();
    this.requests += 1;
    this.open += 1;
    const answer = await route.fetch();
    const body = await answer.body();
    // As the hosted backend sends it. Careers shrink to a tenth.
    this.bytes += gzipSync(body).length;
    await sleep(LATENCY_MS);
    // Fails if the page has moved on meanwhile. The error is swallowed so that `open` still goes
    // down; otherwise `report` would wait forever.
    await route.fulfill({ response: answer, body }).catch(() => undefined);
    this.open -= 1;
    this.end = performance.now();
  };

  /** Prints what `visit` causes until all is quiet, and when `told` could be read. */
  async report(what: string, phone: Phone, visit: () => Promise<unknown>, told?: string): Promise<void> {
    Object.assign(this, { requests: 0, bytes: 0, begin: 0, end: performance.now() });
    await visit();
    // From the first request on: 1540 ms are 3.1 waits, so three answers in a row plus some
    // computing.
    const waits = (until: number) => (Math.max(0, until - this.begin) / LATENCY_MS).toFixed(1);
    const first =
      told && (await phone.sees(told).then(() => `, first figures after ${waits(performance.now())}`));
    while (this.open > 0 || performance.now() - this.end < QUIET_MS) await sleep(50);
    const kb = (this.bytes / 1000).toFixed(0);
    console.log(
      `${what.padEnd(44)} ${String(this.requests).padStart(3)} requests ${kb.padStart(6)} KB ${waits(this.end).padStart(5)} waits${first ?? ""}`,
    );
  }
}

async function walk(club: Club, who: DemoName, visits: readonly (readonly [string, string, string?])[]) {
  const phone = await club.phone({ as: DEMO_ACCOUNTS[who].email });
  const traffic = new Traffic();
  await phone.page.route(BACKEND, traffic.pass);
  for (const [what, path, told] of visits) {
    await traffic.report(`${who}: ${what}`, phone, () => phone.open(path), told);
  }
  return { phone, traffic };
}

async function main(): Promise<void> {
  process.env.CHROMIUM ??= await browserPath();
  process.env.LOBBIT_WEB ??= await buildWeb();
  const club = new Club();
  await club.open({ demo: true });
  const id = async (sql: string) => (await club.backend.db.query<{ id: string }>(sql)).rows[0]?.id;
  const tournament = await id(
    "select tournament_id as id from oetv_draw_matches group by 1 order by count(*) desc limit 1",
  );
  const team = await id(
    "select team_id as id from mm_teams where leader_player_id = 'NU200002' order by season_name desc limit 1",
  );

  for (const who of ["lena", "viktor"] as const) {
    const { phone, traffic } = await walk(club, who, [
      ["the first start", "/"],
      ["back on the overview", "/", await lastOpponent(club, DEMO_ACCOUNTS[who].id)],
    ]);
    // Puts the page's clock 61 seconds ahead, so that data whose age is judged by `Date.now`
    // counts as older than a minute without anybody waiting for it.
    await phone.page.evaluate(() => {
      const now = Date.now;
      Date.now = () => now() + 61_000;
    });
    await traffic.report(`${who}: back on the tab after a minute`, phone, async () => {
      await phone.page.locator("a[role=tab]", { hasText: "Spieler" }).click();
      await phone.page.locator("a[role=tab]", { hasText: "Überblick" }).click();
    });
    await phone.switchOff();
  }
  const { phone } = await walk(club, "jakob", [
    ["the first start", "/"],
    ["a tournament", `/oetv/${tournament}`],
    ["the feed", "/feed"],
    ["the league", "/meisterschaft"],
    ["the captain's cockpit", `/mm/cockpit/${team}`],
    ["the squad", `/mm/kader/${team}`],
    ["the season plan", `/mm/plan/${team}`],
    ["the entry plan", `/mm/meldung/${team}`],
    ["who can play when", `/mm/matrix/${team}`],
    ["the team", `/mm/mannschaft/${team}`],
  ]);
  await phone.switchOff();
  await club.close();
}

void main();
