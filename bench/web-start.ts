/*
 * Measures how long it takes until a known text can be read, for an empty app and the full one
 * side by side, and for a signed-in phone that opens the app again. main prepares both backends,
 * has compare run once at full speed and once throttled, and closes that browser and the empty
 * app's backend before the phone is timed. The rounds run one after another, and report prints
 * their median.
 */
import { execFileSync } from "node:child_process";
import { fileURLToPath } from "node:url";
import { type Browser, chromium } from "playwright-core";
import { Club, type Phone } from "../e2e/app";
import { browserPath } from "../scripts/browser.mjs";
import { buildWeb } from "../scripts/project.mjs";
import { startBackend } from "../server/backend";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import { lastOpponent } from "./tools/last-opponent";
import { median, report } from "./tools/report";

// How soon the web app can be used: on a new device beside an empty app of the same stack, and by a player who is back.

const ROUNDS = 9;
/**
 * Latency is in milliseconds and throughput in bytes per second, so 200_000 comes to 1.6 Mbit/s
 * down and 90_000 to 0.72 Mbit/s up.
 */
const SLOW_4G = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 90_000 };
const project = fileURLToPath(new URL("..", import.meta.url));

interface App {
  url: string;
  /** Can be read on the first screen. */
  text: string;
}

/**
 * If the work fails, its error passes through and there is no time to count.
 */
async function timed(work: () => Promise<unknown>): Promise<number> {
  const begin = performance.now();
  await work();
  return performance.now() - begin;
}

interface Start {
  ms: number;
  /** What came over the wire until the first text. */
  bytes: number;
}

/** A start with nothing stored yet. */
async function newDevice(browser: Browser, { url, text }: App, isSlow: boolean): Promise<Start> {
  // A context of its own starts with empty storage and an empty cache, so no round profits from
  // the one before.
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: "de-AT" });
  const page = await context.newPage();
  const network = await context.newCDPSession(page);
  // Without this the session sends no dataReceived events, and the count below would stay at 0.
  await network.send("Network.enable");
  if (isSlow) await network.send("Network.emulateNetworkConditions", SLOW_4G);
  let received = 0;
  network.on("Network.dataReceived", ({ encodedDataLength }) => {
    received += encodedDataLength;
  });
  const ms = await timed(async () => {
    // Goes on as soon as the response begins, so that the wait for the text is already running
    // while the page still loads.
    await page.goto(url, { waitUntil: "commit" });
    // Waiting for an element looks only twice a second.
    await page.waitForFunction((shown) => document.body?.textContent.includes(shown), text, { polling: 20 });
  });
  // Taken the moment the text is there; what arrives until the context is closed no longer counts.
  const bytes = received;
  await context.close();
  return { ms, bytes };
}

async function compare(what: string, browser: Browser, empty: App, lobbit: App, isSlow = false) {
  const ofEmpty: Start[] = [];
  const ofLobbit: Start[] = [];
  // In turn, so that a busy moment of the computer hits both.
  for (let round = 0; round < ROUNDS; round++) {
    ofEmpty.push(await newDevice(browser, empty, isSlow));
    ofLobbit.push(await newDevice(browser, lobbit, isSlow));
  }
  const times = (starts: Start[]) => starts.map(({ ms }) => ms);
  const weight = (starts: Start[]) => `${(median(starts.map(({ bytes }) => bytes)) / 1000).toFixed(0)} KB`;
  // Compares the two medians, not the rounds pair by pair: 900 ms against 600 ms gives 1.50.
  const ratio = median(times(ofLobbit)) / median(times(ofEmpty));
  report(`${what}, empty app`, times(ofEmpty), weight(ofEmpty));
  report(`${what}, Lobbit`, times(ofLobbit), `${weight(ofLobbit)}, ${ratio.toFixed(2)} times as long`);
}

async function playerIsBack(phone: Phone, opponent: string): Promise<void> {
  // Phone.open waits for the load event before the text is looked for, so these times can't be set
  // beside those of newDevice, which looks from the first response on.
  const start = () => timed(() => phone.open("/").then(() => phone.sees(opponent)));
  // Not counted: it fills the phone's storage and cache, which the later rounds build on.
  await start();
  const online: number[] = [];
  const offline: number[] = [];
  for (let round = 0; round < ROUNDS; round++) online.push(await start());
  await phone.goOffline();
  for (let round = 0; round < ROUNDS; round++) offline.push(await start());
  report("a player is back", online);
  report("a player is back, without a connection", offline);
}

function buildEmptyApp(): string {
  const folder = `${project}/.lobbit/empty`;
  // Blocks until the export is done and throws if it fails, so the folder is complete when its
  // path is returned.
  execFileSync(`${project}/node_modules/.bin/expo`, ["export", "--platform", "web", "--output-dir", folder], {
    cwd: `${project}/bench/empty`,
    env: { ...process.env, CI: "1" },
    stdio: "ignore",
  });
  return folder;
}

async function main(): Promise<void> {
  // Club.open reads both variables and throws without them, so they are set before the club opens.
  // A value from outside wins and spares the build.
  process.env.CHROMIUM ??= await browserPath();
  process.env.LOBBIT_WEB ??= await buildWeb();
  const emptyBackend = await startBackend({ staticDir: buildEmptyApp() });
  const club = new Club();
  await club.open({ demo: true });
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
  const empty = { url: emptyBackend.url, text: "Ready" };
  const lobbit = { url: club.backend.url, text: "Weiter" };
  await compare("a new device", browser, empty, lobbit);
  await compare("a new device, slow 4G", browser, empty, lobbit, true);
  await browser.close();
  await emptyBackend.close();
  const { email, id } = DEMO_ACCOUNTS.lena;
  await playerIsBack(await club.phone({ as: email }), await lastOpponent(club, id));
  await club.close();
}

void main();
