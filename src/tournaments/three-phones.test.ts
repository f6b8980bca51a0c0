/*
 * Simulates the devices of two people against one backend and compares them at the end. Device
 * wraps a phone with its app and the cockpit module loaded for it; Days holds the devices of one
 * seed, the random actions and a record of what must survive. For each seed the test calls begin,
 * then goOn for each action, then check, and finally over, even after an error. The actions note
 * what they stored or gave up, and check holds these notes against what the devices show after
 * they have exchanged everything.
 */
import { setTimeout as sleep } from "node:timers/promises";
import { expect, test } from "vitest";
import { hasEnded } from "@/store/match-end";
import type { Tournament, TournamentDecision, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { MatchRow, StoredEventRow } from "@/store/types";
import { contentOf } from "@/sync/merge-tournaments";
import { effectiveTournament } from "@/sync/shared-tournaments/shared-results";
import { ace, matchInput } from "@/sync/test-match";
import { type Connection, type Phone, phonesWithBackend } from "@/sync/test-phone";
import { Random } from "../../server/demo/world/random";
import { decided, type EventChange, newResult, withoutResult, withResult } from "./cockpit/event-changes";
import { deriveEventState } from "./cockpit/event-state";

// Plays random days of somebody with a phone and a tablet who plays tournaments with a partner. Their clocks are wrong,
// their connections break and their phones go off at any step. In the end everybody has the same, and all of it.
// SURVIVAL_RUNS and SURVIVAL_SEED ask for more days, or for one of them again.

const RUNS = Number(process.env.SURVIVAL_RUNS ?? 20);
/**
 * An error that begins with "Day 7" is tried again with SURVIVAL_SEED=7 and SURVIVAL_RUNS=1.
 */
const FIRST_SEED = Number(process.env.SURVIVAL_SEED ?? 1);
const ACTIONS = 16;
const DAY_MS = 86_400_000;

/**
 * One backend serves all days, so the mail addresses contain the seed to keep their accounts
 * apart.
 */
const world = phonesWithBackend();

const works = (): Connection => "works";

/**
 * The given fields come last and so replace the defaults. Each event has its own id, as results
 * and matches refer to it.
 */
const anEvent = (fields: Partial<TournamentEvent>): TournamentEvent => ({
  id: crypto.randomUUID(),
  label: "Singles",
  discipline: "singles",
  format: "knockout",
  draw_size: 8,
  has_consolation: true,
  rating_system: "itn",
  results: [],
  ...fields,
});

/**
 * One event of each format, so that both the consolation and the finals after a group can come up.
 */
const aCup = (owner: string): Tournament => ({
  id: crypto.randomUUID(),
  name: "Cup",
  status: "active",
  events: [
    anEvent({}),
    anEvent({ label: "Doubles", discipline: "doubles", format: "round_robin", rr_has_finals: true }),
  ],
  owner_profile_id: owner,
  created_at: "2025-05-03T08:00:00.000Z",
  synced: false,
});

/**
 * The times of the points serve as their identity when matches are compared.
 */
const pointsOf = (events: StoredEventRow[]): string[] =>
  events.filter(({ event }) => event.type === "point_outcome").map((row) => row.occurred_at);

/**
 * Just the type; the module itself is loaded in Device.begin.
 */
type Cockpit = typeof import("./cockpit/stored-tournament");

/** A phone with the screens of its own tournaments. */
class Device {
  /**
   * Set by begin, which start awaits before it hands out the device.
   */
  cockpit!: Cockpit;

  private constructor(
    readonly phone: Phone,
    readonly email: string,
    readonly account: string,
  ) {}

  /**
   * The account must be known before begin, which compares the session with it.
   */
  static async start(email: string): Promise<Device> {
    const phone = await world.phone(email);
    const device = new Device(phone, email, await world.accountOf(email));
    await device.begin();
    return device;
  }

  /**
   * Read from the phone at each use, so that the app of a restarted phone is found.
   */
  get app() {
    return this.phone.app;
  }

  /** What every start of the app does. */
  async begin(): Promise<void> {
    // From the modules that this phone has just loaded.
    this.cockpit = await import("./cockpit/stored-tournament");
    // A restart may find the session of the right account, none, or that of a borrower.
    await this.beSignedIn();
  }

  /**
   * If `lend` broke off halfway, the session belongs to the third account, and the device returns
   * to its owner here.
   */
  private async beSignedIn(): Promise<void> {
    const { session } = (await this.app.backend.auth.getSession()).data;
    if (session?.user.id === this.account) await this.align(this.account);
    else await this.changeAccount(this.email);
  }

  /**
   * The same three steps follow a session that was found and a new sign-in.
   */
  private async align(account: string): Promise<void> {
    this.app.showMatchesOf(account);
    await this.app.reconcileLocalData(account);
    await this.app.restoreLogs(account);
  }

  /**
   * The local scope ends the session on this device alone, as phone and tablet share an account.
   * The fields email and account keep the owner, to whom `lend` and beSignedIn return.
   */
  async changeAccount(email: string): Promise<void> {
    await this.app.backend.auth.signOut({ scope: "local" });
    await this.align(await this.phone.signIn(email));
  }

  /** What happens on this device while its connection breaks or it is switched off. Answers whether it was done. */
  async inTrouble(random: Random, work: () => Promise<unknown>): Promise<boolean> {
    // Half of the actions have a good connection. In the others, chances of 0.4 and 0.5 would lose
    // 40% of the requests and leave half of the remaining 60%, so 30%, unanswered.
    const [lost, unanswered] = random.chance(0.5) ? [random.next() * 0.5, random.next() * 0.5] : [0, 0];
    this.phone.connection = () =>
      random.chance(lost) ? "lost" : random.chance(unanswered) ? "unanswered" : "works";
    // One action in four may end with the phone going off, after few steps or many, so that it
    // stops at different places.
    if (random.chance(0.25)) this.phone.stepsLeft = random.int(0, random.pick([8, 30, 120]));
    if (random.chance(0.1)) this.phone.writesLeft = random.int(0, 12);
    // A failure is expected here and becomes false. What it may have damaged comes to light in
    // check.
    const isDone = await this.phone.use(work).then(
      () => true,
      () => false,
    );
    // Noted before the limits are lifted and the phone starts again.
    const { isOff } = this.phone;
    // The trouble ends before the recovery, so that the restart and the sign-in below can succeed.
    this.phone.connection = works;
    this.phone.stepsLeft = Number.POSITIVE_INFINITY;
    this.phone.writesLeft = Number.POSITIVE_INFINITY;
    // A phone that went off has to load its modules again. One that stayed on just needs its
    // session looked at.
    if (isOff) {
      await this.phone.restart();
      await this.begin();
    } else if (!isDone) await this.beSignedIn();
    return isDone;
  }

  /** Opens each tournament as its screen does, and exchanges everything. */
  async exchange(): Promise<void> {
    // Shared rows are pulled before the tournament is opened, and pushing comes last, so that
    // changes made by opening go out as well.
    for (const tournament of await this.app.listTournaments()) {
      await this.app.pullShared(tournament);
      await this.cockpit.openTournament(tournament.id, this.account);
    }
    await this.app.pushAll();
  }

  /**
   * The tournaments with the shared results worked in, as seen by this device's account. Without a
   * cache there are no shared rows.
   */
  async shown(): Promise<Tournament[]> {
    const tournaments = await this.app.listTournaments();
    return Promise.all(
      tournaments.map(async (tournament) =>
        effectiveTournament(
          tournament,
          (await this.app.getSharedCache(tournament.id))?.rows ?? [],
          this.account,
        ),
      ),
    );
  }

  /**
   * Keyed by id, so that two devices can be compared whatever the order of their lists.
   */
  async matches(): Promise<Map<string, { match: MatchRow; points: string[] }>> {
    const matches = await this.app.listAllMatches();
    const entries = matches.map(async (match) => {
      const points = pointsOf(await this.app.getEvents(match.id));
      return [match.id, { match, points }] as const;
    });
    return new Map(await Promise.all(entries));
  }
}

/**
 * One random day and the notes on it. Something is noted as stored after the call succeeded, but
 * as given up before it, so that a call that breaks off leads to no false demand.
 */
class Days {
  private readonly random: Random;
  /**
   * The order counts: Anna's phone, her tablet, then Ben's device. share and check rely on it.
   */
  private devices: Device[] = [];
  private cups: Tournament[] = [];
  /**
   * The times of the points that were stored; check looks for them on the devices.
   */
  private readonly points = new Set<string>();
  /** Points of matches that somebody has discarded, as far as they were known there. */
  private readonly given = new Set<string>();
  /**
   * By the id of the result, with its event. takeOut removes entries that are no longer owed.
   */
  private readonly results = new Map<string, { event: string; result: TournamentResult }>();
  private readonly discarded = new Set<string>();

  constructor(private readonly seed: number) {
    this.random = new Random(String(seed));
  }

  /**
   * The tournaments are pushed before the other devices start, so Anna's tablet can find them on
   * the backend.
   */
  async begin(): Promise<void> {
    const [anna, ben] = [`anna${this.seed}@example.org`, `ben${this.seed}@example.org`];
    const phone = await Device.start(anna);
    this.cups = [aCup(phone.account), aCup(phone.account)];
    for (const cup of this.cups) await phone.app.saveTournament(cup);
    await phone.app.pushAll();
    this.devices = [phone, await Device.start(anna), await Device.start(ben)];
    // The clocks are put wrong after the start: half of the devices are right on average, a
    // quarter is a day behind and a quarter a day ahead.
    for (const { phone } of this.devices) phone.clockOffset = this.random.pick([0, 0, -DAY_MS, DAY_MS]);
  }

  /**
   * A random event with the state derived from it and the shared rows, or null if the device has
   * no tournament or the chosen one has no event.
   */
  private async someEvent(device: Device) {
    const tournaments = await device.app.listTournaments();
    if (tournaments.length === 0) return null;
    const tournament = this.random.pick(tournaments);
    if (tournament.events.length === 0) return null;
    const event = this.random.pick(tournament.events);
    const rows = (await device.app.getSharedCache(tournament.id))?.rows ?? [];
    return { tournament, event, state: deriveEventState(event, tournament, rows, device.account) };
  }

  /**
   * Works on the tournament as it is stored at the time of the change, not on the copy that
   * someEvent read before, and leaves the other events alone.
   */
  private change = (device: Device, { id }: Tournament, event: TournamentEvent, change: EventChange) =>
    device.cockpit.changeTournament(id, device.account, (stored) => ({
      ...stored,
      events: stored.events.map((one) => (one.id === event.id ? change(one) : one)),
    }));

  /**
   * The names appear in the story of a failed day. An action that finds nothing to work on returns
   * and counts as done.
   */
  private readonly actions: Record<string, (device: Device) => Promise<void>> = {
    // Adds points to a match that has not ended, in about 70% of the cases an existing one,
    // otherwise a new one.
    record: async ({ app, account }) => {
      const matches = (await app.listMatches()).filter((match) => !hasEnded(match));
      const goesOn = matches.length > 0 && this.random.chance(0.7);
      const match = goesOn ? this.random.pick(matches) : await app.createMatch(matchInput(account));
      for (let left = this.random.int(1, 4); left > 0; left--) {
        // Points are told apart by their times.
        await sleep(2);
        // appendValidated may answer nothing, and then no point is owed.
        const stored = await app.appendValidated(match, ace);
        if (stored) this.points.add(stored.occurred_at);
      }
    },
    end: async ({ app }) => {
      const matches = (await app.listMatches()).filter((match) => !hasEnded(match));
      if (matches.length === 0) return;
      await app.appendValidated(this.random.pick(matches), () => ({ type: "retirement", retiree: "P2" }));
    },
    // Undoes the last tracked event of a retired match, so that one closed by `end` can go on.
    reopen: async ({ app }) => {
      const matches = (await app.listMatches()).filter(({ status }) => status === "retired");
      if (matches.length === 0) return;
      await app.appendValidated(this.random.pick(matches), (_, { tracking }) => ({
        type: "undo",
        targetEventId: tracking.at(-1)?.id ?? "",
      }));
    },
    // Two devices may write the same field. Which value wins is left open; check just wants the
    // same one on Anna's devices.
    write: async ({ app }) => {
      const matches = await app.listMatches();
      if (matches.length === 0) return;
      const field = this.random.pick(["tournament", "location_name"]);
      await app.updateMatch(this.random.pick(matches).id, (stored) => ({
        ...stored,
        [field]: `${this.random.int(1, 1000)}`,
        synced: false,
      }));
    },
    discardMatch: async ({ app }) => {
      const matches = await app.listAllMatches();
      if (matches.length === 0) return;
      const match = this.random.pick(matches);
      // Read before the match is discarded, as its log may be gone afterwards. The points count as
      // given up even if discarding fails.
      for (const point of pointsOf(await app.getEvents(match.id))) this.given.add(point);
      await app.discardMatch(match);
    },
    // Enters a result by hand for the round that the device takes to be next.
    enter: async (device) => {
      const found = await this.someEvent(device);
      const round = found?.state.nextRound;
      if (!round) return;
      const result = newResult({ round, won: this.random.chance(0.7) }, device.account);
      await this.change(device, found.tournament, found.event, withResult(result));
      // Noted after the change, so a result whose saving broke off is not demanded.
      this.results.set(result.id ?? "", { event: found.event.id, result });
    },
    // Plays the next round as a finished match instead. It is not noted in results, since check
    // finds the round through the match itself.
    play: async (device) => {
      const found = await this.someEvent(device);
      const round = found?.state.nextRound;
      if (!round) return;
      const bindung = {
        tournament_id: found.tournament.id,
        tournament_event_id: found.event.id,
        tournament_round: round,
      };
      const winnerSide = this.random.chance(0.7) ? "A" : "B";
      const typed = { winnerSide, retired: false, scoreText: "6:4 6:4" } as const;
      await device.app.createQuickMatch({ ...matchInput(device.account, { bindung }), ...typed });
    },
    takeOut: async (device) => {
      const found = await this.someEvent(device);
      // Entries of the round META are not offered for removal.
      const own = found?.event.results.filter(({ round }) => round !== "META") ?? [];
      if (!found || own.length === 0) return;
      const { id = "", round } = this.random.pick(own);
      // An earlier entry of the round, on the other device, has given way to it.
      for (const [key, { event, result }] of this.results) {
        // Goes by event, round and account instead of the id, because both of Anna's devices may
        // have entered the same round.
        const isSame = event === found.event.id && result.round === round;
        if (isSame && result.recorded_by === device.account) this.results.delete(key);
      }
      await this.change(device, found.tournament, found.event, withoutResult(id));
    },
    answer: async (device) => {
      const found = await this.someEvent(device);
      // The consolation is answered first if both questions are open; without a question nothing
      // is changed.
      const decision: TournamentDecision | null = found?.state.showConsolation
        ? { kind: "consolation", value: "won" }
        : found?.state.showRrFinalsOut
          ? { kind: "rr_finals_out", value: true }
          : null;
      if (found && decision)
        await this.change(
          device,
          found.tournament,
          found.event,
          decided(decision, found.tournament, device.account),
        );
    },
    share: async ({ app }) => {
      const [ben] = this.devices.slice(-1);
      const [cup] = await app.listTournaments();
      // Ben does not invite himself, so on his device the action ends here.
      if (!cup || !ben || app === ben.app) return;
      // A tournament that is already shared gets a new invitation without being shared again.
      const shared = cup.shared ? cup : await app.shareTournament(cup);
      const code = shared && (await app.rotateInvite(shared));
      if (code) await ben.app.joinSharedTournament(code);
    },
    endSharing: async ({ app }) => {
      const shared = (await app.listTournaments()).find((tournament) => tournament.shared);
      if (shared) await app.leaveShared(shared);
    },
    discardCup: async ({ app }) => {
      const alone = (await app.listTournaments()).find(({ shared }) => !shared);
      // After one success no further tournament is discarded on that day, so that another is left
      // to play.
      if (!alone || this.discarded.size > 0) return;
      await app.discardTournament(alone.id);
      this.discarded.add(alone.id);
    },
    // Another account borrows the device and pushes from it, then the owner returns. The first
    // push still meets the random connection; the changes of account run on a good one.
    lend: async (device) => {
      await device.app.pushAll();
      device.phone.connection = works;
      await device.changeAccount(`carla${this.seed}@example.org`);
      await device.app.pushAll();
      await device.changeAccount(device.email);
    },
    backUp: async ({ phone }) => phone.backUp(),
    restoreBackup: async (device) => {
      device.phone.connection = works;
      // Restoring takes back what came after the backup, so it waits until everything has been
      // sent.
      if ((await device.app.pushAll()).failed > 0) return;
      // The restored data gets the same treatment as at a start of the app.
      if (await device.phone.restoreBackup()) await device.begin();
    },
    exchange: (device) => device.exchange(),
  };

  async goOn(): Promise<string> {
    // exchange and enter stand twice among the 18 entries, so they are twice as likely as the
    // others.
    const [name, action] = this.random.pick([
      ...Object.entries(this.actions),
      ["exchange", this.actions.exchange!] as const,
      ["enter", this.actions.enter!] as const,
    ]);
    const device = this.random.pick(this.devices);
    const isDone = await device.inTrouble(this.random, () => action(device));
    // "enter on 1 (failed)" is an entry that broke off on the tablet.
    return `${name} on ${this.devices.indexOf(device)}${isDone ? "" : " (failed)"}`;
  }

  async over(): Promise<void> {
    for (const { phone } of this.devices) await phone.throwAway();
  }

  async check(): Promise<void> {
    // Restarting first leaves the devices with just what they had stored.
    for (const device of this.devices) {
      await device.phone.restart();
      await device.begin();
    }
    // The devices take turns, so the first sees what the last has sent in the next round at the
    // earliest. Several rounds let changes and the answers to them travel to everybody.
    for (const _round of [1, 2, 3, 4]) for (const device of this.devices) await device.exchange();
    const [phone, tablet, ben] = this.devices as [Device, Device, Device];
    // A device without data of its own shows what the backend alone can give back.
    const fresh = await Device.start(`anna${this.seed}@example.org`);
    const backups = await world.rows<{ payload: { tournament?: Tournament } }>(
      "select payload from public.tournament_backups where profile_id = $1",
      phone.account,
    );
    // The trip through JSON gives the records the same form as the stored payloads, without
    // undefined fields.
    const recordsOn = async ({ app }: Device) =>
      new Map(
        (await app.listTournaments()).map((one) => [one.id, JSON.parse(JSON.stringify(contentOf(one)))]),
      );
    const records = await recordsOn(phone);
    expect(records, "backups").toEqual(
      new Map(
        backups.flatMap(({ payload: { tournament } }) => (tournament ? [[tournament.id, tournament]] : [])),
      ),
    );
    expect(await recordsOn(tablet), "tournaments on the tablet").toEqual(records);
    expect(await recordsOn(fresh), "tournaments on a new device").toEqual(records);
    // A discarded tournament must not come back from another device.
    expect(
      [...records.keys()].filter((id) => this.discarded.has(id)),
      "discarded tournaments",
    ).toEqual([]);

    for (const device of [phone, ben]) {
      for (const { id, events } of await device.shown()) {
        for (const event of events) {
          const rounds = event.results.map(({ round }) => round);
          expect(new Set(rounds).size, `rounds shown of ${id}`).toBe(rounds.length);
          // Searched by round and not by id, because another entry for the same round may rightly
          // have taken the place of the noted one.
          const missing = [...this.results.values()].filter(
            ({ event: eventId, result }) =>
              eventId === event.id && result.recorded_by === device.account && !rounds.includes(result.round),
          );
          expect(missing, "results").toEqual([]);
        }
      }
    }

    for (const device of [phone, ben]) {
      const matches = await device.matches();
      for (const { points } of matches.values())
        expect(new Set(points).size, "a point twice").toBe(points.length);
    }
    const onPhone = await phone.matches();
    const events = new Map(
      (await phone.shown()).flatMap((cup) => cup.events.map((event) => [event.id, event])),
    );
    for (const { match } of onPhone.values()) {
      const event = events.get(match.tournament_event_id ?? "");
      // Skips matches without a tournament shown here and those whose result was taken out on
      // purpose.
      if (!event || event.removed?.includes(match.id)) continue;
      expect(
        event.results.map(({ round }) => round),
        "results of matches",
      ).toContain(match.tournament_round);
    }
    // Compares the whole rows and the points, not just the ids.
    expect(await tablet.matches(), "matches on the tablet").toEqual(onPhone);
    expect(await fresh.matches(), "matches on a new device").toEqual(onPhone);
    // Anna's phone speaks for her other devices, which were just found equal; Ben's matches are
    // added.
    const kept = new Set(
      [...onPhone.values(), ...(await ben.matches()).values()].flatMap(({ points }) => points),
    );
    // A noted point must be in some match unless its match was discarded.
    expect(
      [...this.points].filter((point) => !kept.has(point) && !this.given.has(point)),
      "points",
    ).toEqual([]);
    // Empty logs are left out, since `every` is true for them and they would pass as copies of any
    // other match.
    const logs = [...onPhone.values()].map(({ points }) => points).filter((points) => points.length > 0);
    // Finds a match stored under two ids: its log is wholly contained in another. Logs are told
    // apart as objects, so two matches with the same points are caught too.
    const twins = logs.filter((log) =>
      logs.some((other) => other !== log && log.every((at) => other.includes(at))),
    );
    expect(twins, "a match twice").toEqual([]);
  }
}

// The time allowed grows with the number of days: 20 of them get 60 + 20 × 15 = 360 seconds.
test(`all devices come to the same on ${RUNS} days, and nothing is lost`, {
  timeout: 60_000 + RUNS * 15_000,
}, async () => {
  for (let seed = FIRST_SEED; seed < FIRST_SEED + RUNS; seed++) {
    const days = new Days(seed);
    const story: string[] = [];
    try {
      await days.begin();
      for (let left = ACTIONS; left > 0; left--) story.push(await days.goOn());
      await days.check();
    } catch (error) {
      // The story names the actions up to the failure, and the cause keeps the original error.
      throw new Error(`Day ${seed}: ${story.join(" → ")}`, { cause: error });
    } finally {
      await days.over();
    }
  }
});
