import { expect, test } from "vitest";
import { reduce } from "@/engine/replay";
import { configFromRow } from "@/store/match-config";
import { hasEnded } from "@/store/match-end";
import type { RestoreEntry } from "@/store/restore-batch";
import type { MatchRow, StoredEventRow } from "@/store/types";
import { matchInput } from "./test-match";
import { type Connection, Phone, phonesWithBackend } from "./test-phone";

// Plays random days of a tennis player: points, pushes, deletions, two accounts and a second device, on a connection
// that breaks and a phone that is full, signed out by time or switched off at any step. SURVIVAL_RUNS and SURVIVAL_SEED
// ask for more days, or for one of them again.

const RUNS = Number(process.env.SURVIVAL_RUNS ?? 12);
const FIRST_SEED = Number(process.env.SURVIVAL_SEED ?? 1);
const ACTIONS = 14;

const world = phonesWithBackend();

/** Random numbers that are the same for the same seed. */
function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

const withoutNotes = (events: StoredEventRow[]): number =>
  events.filter(({ event }) => event.type !== "annotation").length;

/** Whether the log says that the match is over. A typed result has no log. */
const isPlayedOut = ({ match, events }: RestoreEntry): boolean =>
  events.length === 0 ||
  reduce(
    configFromRow(match),
    events.map(({ event }) => event),
  ).phase === "finished";

/** What the player may expect of one match. */
type Expected = {
  /** The points that the app has confirmed. */
  stored: string[];
  /** Points at which the phone went off: they may be there or not. */
  unsure: number;
  /** "asked": the phone went off while the result was stored. */
  result: "open" | "asked" | "stored";
  /** "asked": the phone went off during the deletion; the match may be there or not, but not half. */
  fate: "kept" | "asked" | "deleted";
  /**
   * Recorded or deleted on the tablet as well, or on a phone that an old backup was restored to. Of two logs that go
   * different ways the longer one counts.
   */
  onTwoDevices: boolean;
};

const NEW = { unsure: 0, result: "open", fate: "kept", onTwoDevices: false } as const;

const works = (): Connection => "works";

const pointsOf = (events: StoredEventRow[]): string[] =>
  events.filter(({ event }) => event.type === "point_outcome").map((row) => row.id);

const accountOf = async ({ app }: Phone): Promise<string | null> =>
  (await app.backend.auth.getSession()).data.session?.user.id ?? null;

/** What the app does when it starts, and after a sign-in. The points may still be missing when it is used. */
async function align(phone: Phone, withPoints = true): Promise<void> {
  const account = await accountOf(phone);
  if (!account) return;
  await phone.app.reconcileLocalData(account);
  if (withPoints) await phone.app.restoreLogs(account);
}

class Day {
  private readonly expected = new Map<string, Expected>();
  private readonly emails: string[];
  private tablet: Phone | null = null;
  private readonly playedAt = new Map<string, string>();

  constructor(
    private readonly phone: Phone,
    private readonly random: () => number,
    seed: number,
  ) {
    this.emails = [`anna${seed}@example.org`, `ben${seed}@example.org`];
  }

  private upTo = (count: number): number => Math.floor(this.random() * count);
  private pick = <Item>(items: readonly Item[]): Item | undefined => items[this.upTo(items.length)];
  private chance = (share: number): boolean => this.random() < share;

  /** One of the matches that the person at this device sees. */
  private async someMatch(device: Phone): Promise<{ match: MatchRow; expected: Expected } | null> {
    const account = await accountOf(device);
    const seen = (await device.app.listAllMatches()).flatMap((match) => {
      const expected = this.expected.get(match.id);
      const isOwn = !match.tracker_profile_id || match.tracker_profile_id === account;
      return isOwn && expected?.fate === "kept" ? { match, expected } : [];
    });
    return this.pick(seen) ?? null;
  }

  private async play(match: MatchRow, expected: Expected, { app } = this.phone): Promise<void> {
    if (expected.result !== "open") return;
    for (let left = 1 + this.upTo(9); left > 0; left--) {
      expected.unsure += 1;
      const stored = await app.appendValidated(match, ({ server, serveNumber }) => ({
        type: "point_outcome",
        actor: server,
        actorRole: "server",
        action: this.chance(0.6) ? "ace" : "forced_error",
        serveNumber,
      }));
      expected.unsure -= 1;
      if (stored) expected.stored.push(stored.id);
      if (stored) this.playedAt.set(stored.id, stored.occurred_at);
    }
  }

  private record = async (): Promise<void> => {
    const match = await this.phone.app.createMatch(matchInput(await accountOf(this.phone)));
    const expected: Expected = { ...NEW, stored: [] };
    this.expected.set(match.id, expected);
    await this.play(match, expected);
  };

  private async retire(match: MatchRow, expected: Expected, { app } = this.phone): Promise<void> {
    expected.result = "asked";
    await app.appendValidated(match, () => ({ type: "retirement", retiree: "P2" }));
    expected.result = "stored";
  }

  private readonly actions = {
    record: this.record,
    push: async () => {
      await this.phone.app.pushAll();
    },
    pushWhilePlaying: async () => {
      const { pushAll, finalizeMatch } = this.phone.app;
      const found = await this.someMatch(this.phone);
      const work: Promise<unknown>[] = [pushAll(), pushAll()];
      if (found) work.push(this.play(found.match, found.expected), finalizeMatch(found.match));
      await this.all(work);
    },
    end: async () => {
      const found = await this.someMatch(this.phone);
      if (found?.expected.result !== "open") return;
      await this.duringPush(this.retire(found.match, found.expected));
    },
    typeResult: async () => {
      const account = await accountOf(this.phone);
      const typed = { ...matchInput(account), winnerSide: "A", retired: true, scoreText: "3:1" } as const;
      await this.duringPush(
        this.phone.app.createQuickMatch(typed).then(({ id }) => {
          this.expected.set(id, { ...NEW, stored: [], result: "stored" });
        }),
      );
    },
    discard: async () => {
      const found = await this.someMatch(this.phone);
      if (!found) return;
      const { match, expected } = found;
      expected.fate = "asked";
      const isKept = await this.hasGoneOn(match, this.phone);
      const discarded = this.phone.app.discardMatch(match).then(() => {
        if (!isKept) expected.fate = "deleted";
      });
      await this.duringPush(discarded);
    },
    changeAccount: async () => {
      await this.phone.app.pushAll();
      this.phone.connection = works;
      await this.phone.app.backend.auth.signOut({ scope: "local" });
      const email = this.chance(0.8) && this.pick(this.emails);
      if (email) await this.phone.signIn(email);
      await align(this.phone);
    },
    backUp: async () => {
      const matches = await this.phone.app.listAllMatches();
      // That a guest has discarded a match, only the phone knows.
      if (matches.every((match) => match.tracker_profile_id)) this.phone.backUp();
    },
    restoreBackup: async () => {
      const { app } = this.phone;
      this.phone.connection = works;
      await app.pushAll();
      const hasUnsent = (await app.offeneMatchIds()).size > 0 || (await app.readDiscards()).length > 0;
      if (hasUnsent || !(await this.phone.restoreBackup())) return;
      for (const expected of this.expected.values()) expected.onTwoDevices ||= expected.result === "open";
      await align(this.phone);
    },
    playOnTablet: async () => {
      const tablet = await this.otherDevice();
      const found = await this.someMatch(tablet);
      if (!found) return;
      found.expected.onTwoDevices = true;
      await this.play(found.match, found.expected, tablet);
      await this.all([tablet.app.pushAll(), this.phone.app.pushAll()]);
    },
    endOnBoth: async () => {
      const tablet = await this.otherDevice();
      const found = await this.someMatch(tablet);
      if (found?.expected.result !== "open") return;
      found.expected.onTwoDevices = true;
      await this.retire(found.match, found.expected, tablet);
      if (!(await this.phone.app.getMatch(found.match.id))) return;
      await this.all([tablet.app.pushAll(), this.retire(found.match, found.expected)]);
    },
    discardOnTablet: async () => {
      const tablet = await this.otherDevice();
      const found = await this.someMatch(tablet);
      if (!found) return;
      found.expected.onTwoDevices = true;
      found.expected.fate = (await this.hasGoneOn(found.match, tablet)) ? "asked" : "deleted";
      await this.all([this.phone.app.pushAll(), tablet.app.discardMatch(found.match)]);
    },
    changeTablet: async () => {
      const { connection } = this.phone;
      await this.tablet?.app.pushAll();
      await this.tablet?.throwAway();
      const tablet = await this.newDevice(this.emails[0] ?? "", (device) => {
        device.connection = connection;
        device.stepsLeft = this.upTo(150);
      });
      this.tablet = tablet;
      if (tablet.isOff) await tablet.restart();
      tablet.connection = works;
      tablet.stepsLeft = Number.POSITIVE_INFINITY;
    },
    runOutOfTime: async () => {
      this.phone.expireSession();
      await this.phone.app.pushAll();
    },
    noteOnTablet: async () => {
      const tablet = await this.otherDevice();
      const found = await this.someMatch(tablet);
      if (!found) return;
      const { app } = tablet;
      await app.updateMatch(found.match.id, (stored) => ({
        ...stored,
        tournament: "Clubcup",
        synced: false,
      }));
      const point = (await app.getEvents(found.match.id)).find((row) => row.event.type === "point_outcome");
      if (point && this.chance(0.5)) {
        const note = { annotationKind: "wing", value: "forehand", targetEventId: point.id } as const;
        await app.appendValidated(found.match, () => ({ type: "annotation", ...note }));
      }
      await app.pushAll();
    },
  };

  /** Waits for everything, then fails if anything has failed. */
  private async all(work: Promise<unknown>[]): Promise<void> {
    await Promise.allSettled(work);
    await Promise.all(work);
  }

  /** Waits for something that half of the time happens while a push is running. */
  private duringPush = (work: Promise<unknown>): Promise<void> =>
    this.all(this.chance(0.5) ? [this.phone.app.pushAll(), work] : [work]);

  private async otherDevice(): Promise<Phone> {
    this.tablet ??= await this.newDevice(this.emails[0] ?? "");
    if (this.chance(0.5)) await align(this.tablet, this.chance(0.5));
    return this.tablet;
  }

  private async newDevice(email: string, trouble?: (device: Phone) => void): Promise<Phone> {
    const device = await Phone.start(world.backend);
    await device.signIn(email);
    trouble?.(device);
    await align(device, this.chance(0.5)).catch((error) => {
      if (!device.isOff) throw error;
    });
    return device;
  }

  /** Whether a match got points that this device has not heard of. They keep the match when it is discarded there. */
  private async hasGoneOn({ id }: MatchRow, device: Phone): Promise<boolean> {
    const logOn = ({ app }: Phone) => app.getEvents(id).catch(() => []);
    const known = new Set((await logOn(device)).map((row) => row.id));
    const backups = "select payload from match_backups where match_id = $1";
    const [backup] = await world.rows<{ payload: RestoreEntry }>(backups, id);
    const logs = [
      backup?.payload.events ?? [],
      await logOn(this.phone),
      this.tablet ? await logOn(this.tablet) : [],
    ];
    // A phone that went off meanwhile cannot tell.
    return this.phone.isOff || withoutNotes(logs.flat().filter((row) => !known.has(row.id))) > 0;
  }

  private breakConnection(): void {
    const [lost, unanswered] = [this.random() * 0.4, this.random() * 0.4];
    this.phone.connection = () => {
      if (this.chance(lost)) return "lost";
      return this.chance(unanswered) ? "unanswered" : "works";
    };
  }

  /** In the morning somebody has the phone, with matches on it. */
  async begin(): Promise<void> {
    if (this.chance(0.8)) await this.phone.signIn(this.emails[0] ?? "");
    for (let left = 3; left > 0; left--) await this.record();
    if (this.chance(0.7)) await this.phone.app.pushAll();
  }

  async goOn(): Promise<string> {
    const [name, action] = this.pick(Object.entries(this.actions)) ?? ["record", this.actions.record];
    if (this.chance(0.5)) this.breakConnection();
    const isFull = this.chance(0.1);
    if (isFull) this.phone.writesLeft = this.upTo(12);
    if (this.chance(0.4)) this.phone.stepsLeft = this.upTo(this.pick([8, 30, 120]) ?? 0);
    const broken = this.phone.connection !== works;
    try {
      await action();
    } catch (error) {
      if (!this.phone.isOff && !(isFull && /full/.test(String(error)))) throw error;
    }
    const wasOff = this.phone.isOff;
    if (wasOff) {
      await this.phone.restart();
      await align(this.phone);
    }
    this.phone.connection = works;
    this.phone.stepsLeft = Number.POSITIVE_INFINITY;
    this.phone.writesLeft = Number.POSITIVE_INFINITY;
    return `${name}${broken ? " on a bad connection" : ""}${isFull ? ", full" : ""}${wasOff ? ", switched off" : ""}`;
  }

  /** Lets everything arrive, and gives what new devices of both accounts then hold. */
  async restored(): Promise<Map<string, RestoreEntry[]>> {
    const restored = new Map<string, RestoreEntry[]>();
    for (const email of this.emails) {
      await this.phone.app.backend.auth.signOut({ scope: "local" });
      await this.phone.signIn(email);
      await align(this.phone);
      expect(await this.phone.app.pushAll()).toMatchObject({ failed: 0 });
      expect(await this.phone.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
    }
    for (const email of this.emails) {
      const device = await this.newDevice(email);
      for (const match of await device.app.listAllMatches()) {
        const copy = { match, events: await device.app.getEvents(match.id) };
        restored.set(match.id, [...(restored.get(match.id) ?? []), copy]);
      }
      await device.throwAway();
    }
    return restored;
  }

  /** How long the longer log of a match is that two devices have recorded. */
  private async longerLog(id: string): Promise<number> {
    const devices = this.tablet ? [this.phone, this.tablet] : [this.phone];
    // Of a match that was deleted before its points came, they never will.
    const isDeleted = this.expected.get(id)?.fate !== "kept";
    const logOn = ({ app }: Phone) =>
      app.getEvents(id).catch((error) => {
        if (!isDeleted) throw error;
        return [];
      });
    const logs = await Promise.all(devices.map(logOn));
    return Math.max(...logs.map(withoutNotes));
  }

  async check(): Promise<void> {
    const longerLogs = new Map<string, number>();
    for (const id of this.expected.keys()) longerLogs.set(id, await this.longerLog(id));
    await this.tablet?.app.pushAll();
    const restored = await this.restored();
    const onPhone = await this.phone.app.lokaleMatchIds();
    // A recording that was split off has the points under other ids.
    const times = new Set(
      [...restored.values()].flat().flatMap(({ events }) => events.map((row) => row.occurred_at)),
    );
    for (const [id, { stored, unsure, result, fate, onTwoDevices }] of this.expected) {
      const copies = restored.get(id) ?? [];
      if (fate === "deleted")
        expect([copies.length, onPhone.has(id)], "a deleted match is back").toEqual([0, false]);
      if (fate === "deleted" || (fate === "asked" && copies.length === 0)) continue;
      expect(copies.length, "matches restored").toBe(1);
      for (const copy of copies)
        expect(hasEnded(copy.match), "an end without its log").toBe(isPlayedOut(copy));
      const points = pointsOf(copies[0]?.events ?? []);
      expect(new Set(points).size, "a point is doubled").toBe(points.length);
      if (onTwoDevices) {
        // A deletion that failed on the way may have cost the tablet's copy its backup.
        if (fate === "asked") continue;
        expect(withoutNotes(copies[0]?.events ?? [])).toBeGreaterThanOrEqual(longerLogs.get(id) ?? 0);
        const lost = stored.filter((point) => !times.has(this.playedAt.get(point) ?? ""));
        expect(lost, "points of the shorter recording").toEqual([]);
        continue;
      }
      if (result === "stored")
        expect(copies[0]?.match).toMatchObject({ status: "retired", winner_side: "A" });
      expect(points).toEqual(expect.arrayContaining(stored));
      expect(points.length).toBeLessThanOrEqual(stored.length + unsure);
    }
  }

  async over(): Promise<void> {
    await this.phone.throwAway();
    await this.tablet?.throwAway();
  }
}

test(`no point is lost and no deleted match returns on ${RUNS} bad days`, {
  timeout: 60_000 + RUNS * 10_000,
}, async () => {
  for (let seed = FIRST_SEED; seed < FIRST_SEED + RUNS; seed++) {
    const day = new Day(await Phone.start(world.backend), seeded(seed), seed);
    const story: string[] = [];
    try {
      await day.begin();
      for (let left = ACTIONS; left > 0; left--) story.push(await day.goOn());
      await day.check();
    } catch (error) {
      throw new Error(`Day ${seed}: ${story.join(" → ")}`, { cause: error });
    } finally {
      await day.over();
    }
  }
});
