import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, chromium } from "playwright-core";
import { STANDARD } from "@/federation/match-format";
import { aPlayer } from "@/store/match-builder";
import { Club, Phone } from "../e2e/app";
import { browserPath } from "../scripts/browser.mjs";
import { buildWeb } from "../scripts/project.mjs";
import { type Recording, record, recordingTables } from "../server/demo/world/accounts/recordings";
import { Random } from "../server/demo/world/random";
import { report } from "./tools/report";

// How soon somebody who signs in on a new phone has their recordings, and all points of them. RECORDINGS asks for another
// number of matches, SLOWER for a processor that is so many times slower.

const RECORDINGS = Number(process.env.RECORDINGS ?? 300);
const SLOWER = Number(process.env.SLOWER ?? 1);
const EMAIL = "lena@example.org";
const ID = /[0-9a-f-]{36}/g;

const opponentOf = (i: number) => `Gegner ${i + 1}`;

/** Three sets with some 250 entries, a match every third day. */
const recording = (random: Random, account: string, i: number): Recording =>
  record(random, {
    account,
    players: [aPlayer("A", "Lena"), { ...aPlayer("B", opponentOf(i)), player_id: random.uuid() }],
    trackerSide: "A",
    startedAt: new Date(Date.UTC(2015, 0, 1 + i * 3, 10)).toISOString(),
    mode: { ...STANDARD, final_set_mode: "tiebreak" },
    outcome: { winner: 0, sets: [{ games: [6, 2] }, { games: [2, 6] }, { games: [6, 2] }], end: "played" },
    kind: "fun",
  });

/** Fills the account's backups. Answers the id of the oldest match. */
async function backUp({ backend: { db } }: Club): Promise<string> {
  const { rows } = await db.query<{ id: string }>("select id from auth.users where email = $1", [EMAIL]);
  const random = new Random("restore");
  let oldest = "";
  for (let i = 0; i < RECORDINGS; i++) {
    const one = recording(random, rows[0]?.id ?? "", i);
    oldest ||= one.match.id;
    await db.query(
      "insert into match_backups select * from jsonb_populate_recordset(null::match_backups, $1::jsonb)",
      [JSON.stringify(recordingTables([one]).match_backups)],
    );
  }
  return oldest;
}

/** A phone whose database is a file: in the tests' private windows the browser keeps it in a slower place. */
async function newPhone(club: Club, profile: string): Promise<[Phone, BrowserContext]> {
  const first = await club.phone({ as: EMAIL, name: "Lena" });
  await first.open("/settings");
  const { origins } = await first.page.context().storageState();
  await first.switchOff();
  const context = await chromium.launchPersistentContext(profile, {
    executablePath: process.env.CHROMIUM ?? "",
    viewport: { width: 390, height: 844 },
    locale: "de-AT",
  });
  await context.addInitScript(
    (values) => {
      for (const { name, value } of values) localStorage.setItem(name, value);
    },
    origins.flatMap(({ localStorage }) => localStorage),
  );
  return [await Phone.switchOn(context, club.backend), context];
}

async function main(): Promise<void> {
  process.env.CHROMIUM ??= await browserPath();
  process.env.LOBBIT_WEB ??= await buildWeb();
  const profile = mkdtempSync(join(tmpdir(), "lobbit-bench-"));
  const club = new Club();
  await club.open();
  const [phone, context] = await newPhone(club, profile);
  const oldest = await backUp(club);
  const cpu = await context.newCDPSession(phone.page);
  await cpu.send("Emulation.setCPUThrottlingRate", { rate: SLOWER });

  let begin = 0;
  let fetched = 0;
  const whole = new Promise<void>((resolve) => {
    phone.page.on("request", (request) => {
      if (request.url().includes("/match_backups")) begin ||= performance.now();
    });
    phone.page.on("requestfinished", (request) => {
      const url = decodeURIComponent(request.url());
      if (url.includes("log:")) fetched += url.match(ID)?.length ?? 0;
      if (fetched === RECORDINGS) resolve();
    });
  });
  await phone.open("/matches");
  await phone.sees(opponentOf(RECORDINGS - 1));
  report(`${RECORDINGS} recordings restored: listed`, performance.now() - begin);
  await whole;
  report(`${RECORDINGS} recordings restored: with all points`, performance.now() - begin);

  // What came last is still being written.
  await phone.page.waitForTimeout(2000);
  await phone.goOffline();
  await phone.open(`/match/${oldest}`);
  await phone.sees("Quelle: deine Aufzeichnung");
  await context.close();
  await club.close();
  rmSync(profile, { recursive: true, force: true });
}

void main();
