import { AsyncLocalStorage } from "node:async_hooks";
import { cpSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, afterEach, beforeAll, vi } from "vitest";
import type { KeyValue } from "@/platform/key-value";
import type { SqlConnection } from "@/platform/sqlite";
import { type Backend, startBackend } from "../../server/backend";

// For tests: phones that use the real backend and a real database file, and that can lose their connection or be
// switched off between any two steps.

/** "lost": the request never arrives. "unanswered": it is carried out, but nobody hears of it. */
export type Connection = "works" | "lost" | "unanswered";

type App = Awaited<ReturnType<typeof loadApp>>;

const FILE_LOCK = "lobbit.db.lock";
const SESSION_KEY = "lb.session";
const phones = new Map<string, Phone>();
const fetchForReal = globalThis.fetch;
const startTimer = globalThis.setTimeout;

async function loadApp() {
  const modules = await Promise.all([
    import("@/backend/client"),
    import("@/store/matches"),
    import("@/store/events"),
    import("@/store/match-service"),
    import("@/store/tournaments"),
    import("@/store/open-recordings"),
    import("@/store/viewer"),
    import("./push"),
    import("./restore"),
    import("./discard"),
    import("./tournament-backup"),
    import("./shared-tournaments/sharing"),
    import("./shared-tournaments/shared-cache"),
    import("./match-tombstones"),
    import("./invite"),
  ]);
  const [client, ...others] = modules;
  // A failed read is repeated for seconds; here it simply fails.
  client.backend.retry = false;
  const [matches, events, service, tournaments, open, viewer, ...sync] = others;
  const [push, restore, discard, backup, sharing, cache, tombstones, invite] = sync;
  return {
    ...client,
    ...matches,
    ...events,
    ...service,
    ...tournaments,
    ...open,
    ...viewer,
    ...push,
    ...restore,
    ...discard,
    ...backup,
    ...sharing,
    ...cache,
    ...tombstones,
    ...invite,
  };
}

/** The phone whose app is at work. */
const atWork = new AsyncLocalStorage<Phone>();
const RealDate = Date;

class PhoneDate extends RealDate {
  constructor(...values: []) {
    super(...((values.length > 0 ? values : [PhoneDate.now()]) as []));
  }
  static override now = (): number => RealDate.now() + (atWork.getStore()?.clockOffset ?? 0);
}

/** Without a connection the client waits longer before each try to renew a session; no test has half a minute for it. */
const PAUSES_UNTIL_MS = 30_000;
const phoneTimer = (work: () => void, ms = 0, ...values: []) =>
  startTimer(work, atWork.getStore() && ms < PAUSES_UNTIL_MS ? ms / 50 : ms, ...values);

const newFolder = (): string => mkdtempSync(join(tmpdir(), "lobbit-phone-"));

export class Phone {
  app!: App;
  connection: (address: string) => Connection | Promise<Connection> = () => "works";
  /** How far its clock is ahead, in milliseconds. */
  clockOffset = 0;
  /** How many more requests and statements run before the phone is switched off. */
  stepsLeft = Number.POSITIVE_INFINITY;
  /** How many more statements can write before the phone is full. */
  writesLeft = Number.POSITIVE_INFINITY;

  private folder = newFolder();
  private database: SqlConnection | null = null;
  /** The database file as it was when the phone was switched off. */
  private kept: string | null = null;
  /** The database file as it was some time ago. */
  private backup: string | null = null;
  private readonly values = new Map<string, string>();

  private constructor(
    private readonly backend: Backend,
    private readonly host: string,
  ) {}

  static async start(backend: Backend): Promise<Phone> {
    const phone = new Phone(backend, `phone-${crypto.randomUUID()}`);
    phones.set(phone.host, phone);
    vi.stubGlobal("Date", PhoneDate);
    vi.stubGlobal("setTimeout", phoneTimer);
    vi.stubGlobal("fetch", async (address: string, options?: RequestInit) => {
      const { host, pathname, search } = new URL(address);
      const caller = phones.get(host);
      return caller ? caller.request(`${pathname}${search}`, options) : fetchForReal(address, options);
    });
    await phone.load();
    return phone;
  }

  get isOff(): boolean {
    return this.kept !== null;
  }

  /** Starts the app anew on what the phone holds. */
  async restart(): Promise<void> {
    await this.closeDatabase();
    if (this.kept) {
      rmSync(this.folder, { recursive: true, force: true });
      this.folder = this.kept;
      this.kept = null;
    }
    this.stepsLeft = Number.POSITIVE_INFINITY;
    this.writesLeft = Number.POSITIVE_INFINITY;
    await this.load();
  }

  async throwAway(): Promise<void> {
    await this.closeDatabase();
    phones.delete(this.host);
    for (const folder of [this.folder, this.kept, this.backup]) {
      if (folder) rmSync(folder, { recursive: true, force: true });
    }
  }

  /** Keeps what the phone holds now, as the system's own backup does. */
  backUp(): void {
    if (this.backup) rmSync(this.backup, { recursive: true, force: true });
    this.backup = this.copyOfFolder();
  }

  /** Starts the app on what the phone held then. False without a backup. */
  async restoreBackup(): Promise<boolean> {
    if (!this.backup) return false;
    this.kept = this.backup;
    this.backup = null;
    await this.restart();
    return true;
  }

  /** Does something on this phone, by its clock. */
  use = <Result>(work: () => Result): Result => atWork.run(this, work);

  async signIn(email: string): Promise<string> {
    const { auth } = this.app.backend;
    await auth.signInWithOtp({ email });
    const token = this.backend.codes.get(email) ?? "";
    const { data, error } = await auth.verifyOtp({ email, token, type: "email" });
    if (error || !data.user) throw error ?? new Error("no user");
    return data.user.id;
  }

  /** Makes the session's token useless, as the hours do. Renewing it takes a connection. */
  expireSession(): void {
    const session = JSON.parse(this.values.get(SESSION_KEY) ?? "null");
    if (!session) return;
    this.values.set(
      SESSION_KEY,
      JSON.stringify({ ...session, access_token: "ran.out.long-ago", expires_at: 1 }),
    );
  }

  private async closeDatabase(): Promise<void> {
    // A phone that went off while it opened the database has closed it already.
    await this.database?.close().catch(() => {});
    this.database = null;
  }

  private async load(): Promise<void> {
    const { values } = this;
    const keyValue: KeyValue = {
      get: async (key) => values.get(key) ?? null,
      set: async (key, value) => void values.set(key, value),
      remove: async (key) => void values.delete(key),
      keys: async () => [...values.keys()],
    };
    vi.resetModules();
    vi.stubEnv("LOBBIT_BACKEND_URL", `http://${this.host}`);
    vi.doMock("@/platform/key-value", () => ({ keyValue }));
    vi.doMock("@/platform/sqlite", () => ({ openDatabase: (name: string) => this.openDatabase(name) }));
    this.app = this.withClock(await loadApp());
  }

  private withClock(app: App): App {
    const entries = Object.entries(app).map(([name, value]) => {
      const call = (...values: unknown[]) =>
        this.use(() => Reflect.apply(value as () => unknown, null, values));
      return [name, typeof value === "function" ? call : value];
    });
    return Object.fromEntries(entries);
  }

  private async openDatabase(name: string): Promise<SqlConnection> {
    const sqlite = await vi.importActual<typeof import("@/platform/sqlite.node")>("@/platform/sqlite.node");
    sqlite.setDatabaseFolder(this.folder);
    const database = await sqlite.openDatabase(name);
    this.database = database;
    const step = () => this.step();
    return {
      ...database,
      run: async (sql, values) => step() ?? this.write() ?? database.run(sql, values),
      first: async (sql, values) => step() ?? database.first(sql, values),
      all: async (sql, values) => step() ?? database.all(sql, values),
      exec: async (script) => step() ?? database.exec(script),
    };
  }

  private async request(address: string, options?: RequestInit): Promise<Response> {
    this.step();
    const connection = await this.connection(address);
    if (connection === "lost") throw new TypeError("fetch failed");
    const answer = await fetchForReal(`${this.backend.url}${address}`, options);
    if (connection === "works") return answer;
    await answer.arrayBuffer();
    throw new TypeError("fetch failed");
  }

  private write(): null {
    if (this.writesLeft <= 0) throw new Error("database or disk is full");
    this.writesLeft -= 1;
    return null;
  }

  private step(): null {
    if (!this.kept && this.stepsLeft > 0) {
      this.stepsLeft -= 1;
      return null;
    }
    this.kept ??= this.copyOfFolder();
    throw new Error("switched off");
  }

  private copyOfFolder(): string {
    const copy = newFolder();
    cpSync(this.folder, copy, { recursive: true });
    rmSync(join(copy, FILE_LOCK), { recursive: true, force: true });
    return copy;
  }
}

/** Gives a test file a backend of its own, and its tests new phones, with somebody signed in where one is named. */
export function phonesWithBackend() {
  const started: Phone[] = [];
  const world = {
    backend: null as unknown as Backend,
    async phone(email?: string): Promise<Phone> {
      const phone = await Phone.start(world.backend);
      started.push(phone);
      if (email) await phone.signIn(email);
      return phone;
    },
    async accountOf(email: string): Promise<string> {
      const [user] = await world.rows<{ id: string }>("select id from auth.users where email = $1", email);
      if (!user) throw new Error(`${email} has no account`);
      return user.id;
    },
    async rows<Row = Record<string, unknown>>(sql: string, ...values: unknown[]): Promise<Row[]> {
      return (await world.backend.db.query<Row>(sql, values)).rows;
    },
  };
  beforeAll(async () => {
    world.backend = await startBackend();
  });
  afterEach(async () => {
    world.backend.faults.clear();
    for (const phone of started.splice(0)) await phone.throwAway();
  });
  afterAll(() => world.backend.close());
  return world;
}
