import { mkdtempSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { chromium } from "playwright-core";
import { Club, Phone } from "../e2e/app";
import { browserPath } from "../scripts/browser.mjs";
import { buildWeb } from "../scripts/project.mjs";
import { type Recording, record, recordingTables } from "../server/demo/world/accounts/recordings";
import { Random } from "../server/demo/world/random";
import { STANDARD } from "@/federation/match-format";
import { aPlayer } from "@/store/match-builder";

// How soon somebody who signs in on a new phone sees their recordings, and how long until every point of them is there.
// BENCH_RECORDINGS asks for another number of them, BENCH_SLOWDOWN for a processor that many times slower.

const RECORDINGS = Number(process.env.BENCH_RECORDINGS ?? 300);
const SLOWDOWN = Number(process.env.BENCH_SLOWDOWN ?? 1);
const EMAIL = "lena@example.org";

const opponent = (i: number) => `Gegner ${String(i).padStart(4, "0")}`;

/** Three long sets, some 250 points. */
const recording = (random: Random, account: string, i: number): Recording =>
  record(random, {
    account,
    players: [aPlayer("A", "Lena"), aPlayer("B", opponent(i))].map((player) => ({
      ...player,
      player_id: random.uuid(),
    })),
    trackerSide: "A",
    startedAt: new Date(Date.UTC(2005, 0, 1 + i * 3, 10)).toISOString(),
    mode: { ...STANDARD, final_set_mode: "tiebreak" },
    outcome: {
      winner: 0,
      sets: [{ games: [6, 2] }, { games: [2, 6] }, { games: [6, 2] }],
      end: "played",
    },
    kind: "fun",
  });

async function fill(club: Club, account: string): Promise<number> {
  const random = new Random("restore");
  let events = 0;
  for (let i = 0; i < RECORDINGS; i += 25) {
    const recordings = Array.from({ length: Math.min(25, RECORDINGS - i) }, (_, n) => recording(random, account, i + n));
    events += recordings.reduce((sum, one) => sum + one.events.length, 0);
    await club.backend.db.query(
      "insert into public.match_backups select * from jsonb_populate_recordset(null::public.match_backups, $1::jsonb)",
      [JSON.stringify(recordingTables(recordings).match_backups)],
    );
  }
  return events / RECORDINGS;
}

function cpu(): string {
  const out: string[] = [];
  for (const pid of readdirSync("/proc").filter((n) => /^\d+$/.test(n))) {
    try {
      const cmd = readFileSync(`/proc/${pid}/cmdline`, "utf8").replaceAll("\0", " ");
      if (!cmd.includes(profile)) continue;
      const stat = readFileSync(`/proc/${pid}/stat`, "utf8").split(") ")[1]!.split(" ");
      const type = /--type=(\S+)/.exec(cmd)?.[1] ?? "browser";
      const u = Number(stat[11]) / 100, k = Number(stat[12]) / 100;
      const threads = type !== "renderer" ? "" : readdirSync(`/proc/${pid}/task`).map((t) => { const x = readFileSync(`/proc/${pid}/task/${t}/stat`, "utf8"); const f = x.split(") ")[1]!.split(" "); return [x.split("(")[1]!.split(")")[0], Number(f[11]) / 100, Number(f[12]) / 100] as const; }).filter(([, a, b]) => a + b > 0.3).join(" | ");
      if (u + k > 0.3) out.push(`${type} user ${u} sys ${k} ${threads}`);
    } catch {}
  }
  return out.join("\n");
}
const profile = mkdtempSync("/tmp/restore-profile");

const show = (what: string, ms: number) => console.log(`${what.padEnd(64)} ${ms.toFixed(0).padStart(6)} ms`);

async function main(): Promise<void> {
  process.env.CHROMIUM ??= await browserPath();
  process.env.LOBBIT_WEB ??= await buildWeb();
  const club = await Club.open();
  const first = await club.phone({ as: EMAIL, name: "Lena" });
  await first.open("/settings");
  const state = await first.page.context().storageState();
  await first.switchOff();
  const persistent = await chromium.launchPersistentContext(profile, { executablePath: process.env.CHROMIUM, viewport: {width:390,height:844}, hasTouch: true, isMobile: true, deviceScaleFactor: 2, locale: "de-AT" });
  await persistent.addInitScript((entries) => { if (!localStorage.getItem("lb.session")) for (const {name, value} of entries) localStorage.setItem(name, value); }, state.origins[0]?.localStorage ?? []);
  const phone = process.env.INCOGNITO ? await club.phone({ as: EMAIL, name: "Lena" }) : await Phone.switchOn(persistent, club.backend);
  const { rows } = await club.backend.db.query<{ id: string }>("select id from auth.users where email = $1", [EMAIL]);
  const events = await fill(club, rows[0]?.id ?? "");
  const cdp = await phone.page.context().newCDPSession(phone.page);
  await cdp.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  const begin = performance.now();
  let bytes = 0;
  let last = 0;
  const seen: string[] = [];
  const marks: string[] = [];
  phone.page.on("request", (r) => { const u = new URL(r.url()); if (u.pathname.endsWith("/match_backups")) marks.push(`> ${(performance.now()-begin).toFixed(0)} ${u.searchParams.get("select")?.slice(0,40)}`); });
  phone.page.on("requestfinished", async (r) => {
    const path = new URL(r.url()).pathname;
    if (path.endsWith("/match_backups")) { last = performance.now(); marks.push(`< ${(last-begin).toFixed(0)}`); }
    if (path.endsWith("/tournament_backups")) show("tournament_backups asked", performance.now() - begin);
    seen.push(path);
  });
  await phone.open("/matches");
  await phone.page.getByText(/Gegner \d+/).first().waitFor({timeout: 120000});
  const what = `${RECORDINGS} recordings of ${events.toFixed(0)} points`;
  show(`${what}: listed`, performance.now() - begin);
  console.log(cpu());
  await cdp.send("Profiler.enable"); await cdp.send("Profiler.start");
  while (!seen.some((x) => x.endsWith('/tournament_backups')) || performance.now() - last < 8000) await new Promise((r) => setTimeout(r, 50));
  console.log(cpu());
  const { profile: prof } = await cdp.send("Profiler.stop");
  const self = new Map<number, number>();
  prof.samples!.forEach((id, i) => self.set(id, (self.get(id) ?? 0) + prof.timeDeltas![i]! / 1000));
  const byFn = new Map<string, number>();
  for (const n of prof.nodes) { const k = `${n.callFrame.functionName} ${n.callFrame.url.split("/").pop()}:${n.callFrame.lineNumber}:${n.callFrame.columnNumber}`; byFn.set(k, (byFn.get(k) ?? 0) + (self.get(n.id) ?? 0)); }
  console.log([...byFn].sort((a, b) => b[1] - a[1]).slice(0, 25).map(([k, v]) => `${v.toFixed(0)} ${k}`).join("\n"));
  writeFileSync("/tmp/restore.cpuprofile", JSON.stringify(prof));
  show("last answer", last - begin);
  if (process.env.MARKS) console.log(marks.join("\n"));
  await persistent.close();
  await club.close();
}

void main();
