/*
 * Measures requests and named spans of work and keeps a running balance for the current screen.
 * `gemessenerFetch` and `spanneStart` remember the screen on which the work began; when it ends,
 * the entry goes into a bounded ring and counts in the balance only if that screen is still
 * current. `setzeSchirm` replaces the balance with an empty one. Listeners get no data with a
 * notification and read the state through the exported getters.
 */
import { monotonicNow } from "@/platform/clock";

export type RequestMeasurement = {
  pfad: string;
  ms: number;
  bytes: number | null;
  /** 0 when no answer came. */
  status: number;
  schirm: string;
  um: number;
};

export type SpanMeasurement = { name: string; ms: number; schirm: string; um: number };

export type ScreenBalance = {
  schirm: string;
  seit: number;
  rundreisen: number;
  authRundreisen: number;
  msSumme: number;
  msBisLetzteAntwort: number;
  bytes: number;
  letzteSpanne: SpanMeasurement | null;
};

export const PUFFER_MAX = 500;
export const SPANNEN_MAX = 200;
export const AUTH_USER_PFAD = "/auth/v1/user";

/** Keeps the newest `max` entries in places allocated once. */
export class Ring<T> {
  private kopf = 0;
  private anzahl = 0;
  private readonly slots: (T | undefined)[];

  constructor(readonly max: number) {
    this.slots = new Array(max).fill(undefined);
  }

  get length(): number {
    return this.anzahl;
  }

  push(entry: T): void {
    // While there is room this is the next free place; once full it is the oldest entry's. With
    // three places, pushing 1 to 4 leaves 4, 2, 3 and `kopf` at 1, which reads back as 2, 3, 4.
    this.slots[(this.kopf + this.anzahl) % this.max] = entry;
    if (this.anzahl < this.max) this.anzahl += 1;
    else this.kopf = (this.kopf + 1) % this.max;
  }

  eintraege(): T[] {
    return Array.from({ length: this.anzahl }, (_, i) => this.slots[(this.kopf + i) % this.max] as T);
  }

  leeren(): void {
    this.kopf = 0;
    this.anzahl = 0;
    this.slots.fill(undefined);
  }
}

const anfragen = new Ring<RequestMeasurement>(PUFFER_MAX);
const spanRing = new Ring<SpanMeasurement>(SPANNEN_MAX);
const listeners = new Set<() => void>();
let bilanz = newBalance("start");

function newBalance(schirm: string): ScreenBalance {
  return {
    schirm,
    seit: monotonicNow(),
    rundreisen: 0,
    authRundreisen: 0,
    msSumme: 0,
    msBisLetzteAntwort: 0,
    bytes: 0,
    letzteSpanne: null,
  };
}

function notify(): void {
  for (const listener of listeners) {
    try {
      listener();
    } catch {
      // An overlay that fails must not disturb the request it watches.
    }
  }
}

export const istDev = (): boolean => (globalThis as { __DEV__?: unknown }).__DEV__ === true;

export const rundreisen = (): RequestMeasurement[] => anfragen.eintraege();
export const spannen = (): SpanMeasurement[] => spanRing.eintraege();
export const aktuellerSchirm = (): string => bilanz.schirm;
/**
 * A copy, because `merkeRundreise` changes the balance in place and a caller's snapshot would
 * change with it.
 */
export const schirmBilanz = (): ScreenBalance => ({ ...bilanz });

export function authAnteil(liste: readonly RequestMeasurement[]): number {
  if (liste.length === 0) return 0;
  return liste.filter((request) => request.pfad === AUTH_USER_PFAD).length / liste.length;
}

export function abonniere(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function setzeSchirm(schirm: string): void {
  bilanz = newBalance(schirm);
  notify();
}

export const schirmVonPfad = (pfad: string): string => pfad.replace(/^\/+|\/+$/g, "") || "index";

export function messungZuruecksetzen(): void {
  anfragen.leeren();
  spanRing.leeren();
  // Subscribers are dropped as well and have to call `abonniere` again.
  listeners.clear();
  bilanz = newBalance("start");
}

function urlOf(request: unknown): string | null {
  if (typeof request === "string") return request;
  const { url, href } = (request ?? {}) as { url?: unknown; href?: unknown };
  if (typeof url === "string") return url;
  return typeof href === "string" ? href : null;
}

export function pfadVon(request: unknown): string {
  const url = urlOf(request);
  if (url === null) return "?";
  const bare = url.split("?")[0]?.split("#")[0] ?? "";
  const absolute = /^[a-z][a-z0-9+.-]*:\/\/[^/]+/i.exec(bare);
  return absolute ? bare.slice(absolute[0].length) || "/" : bare;
}

function lengthOf(antwort: Response): number | null {
  const kopfzeile = antwort.headers?.get("content-length");
  // `Number` turns null and an empty string into 0, so a missing header is made NaN first and ends
  // as null, not as zero bytes.
  const laenge = kopfzeile ? Number(kopfzeile) : Number.NaN;
  return Number.isFinite(laenge) && laenge >= 0 ? laenge : null;
}

export function merkeRundreise(request: RequestMeasurement): void {
  anfragen.push(request);
  if (request.schirm === bilanz.schirm) {
    bilanz.rundreisen += 1;
    if (request.pfad === AUTH_USER_PFAD) bilanz.authRundreisen += 1;
    bilanz.msSumme += request.ms;
    // Counted from the start of the screen, unlike the sum above: two parallel requests of 100 ms
    // add 200 to `msSumme` but move this to only about 100.
    bilanz.msBisLetzteAntwort = Math.max(bilanz.msBisLetzteAntwort, monotonicNow() - bilanz.seit);
    bilanz.bytes += request.bytes ?? 0;
  }
  // Also needed when the balance stayed the same, because the list of requests has grown.
  notify();
}

/** The same fetch, with every call noted. */
export function gemessenerFetch(send: typeof fetch): typeof fetch {
  return async (request, init) => {
    // Read before the await, since `bilanz` may belong to another screen by the time the answer
    // comes.
    const schirm = bilanz.schirm;
    const um = Date.now();
    const start = monotonicNow();
    const note = (bytes: number | null, status: number) =>
      merkeRundreise({ pfad: pfadVon(request), ms: monotonicNow() - start, bytes, status, schirm, um });
    try {
      const antwort = await send(request, init);
      note(lengthOf(antwort), typeof antwort.status === "number" ? antwort.status : 0);
      return antwort;
    } catch (fehler) {
      // A failed call is noted too, then the same error goes on to the caller.
      note(null, 0);
      throw fehler;
    }
  };
}

/** Starts a measured stretch of work; calling the answer ends it. */
export function spanneStart(name: string): () => void {
  const schirm = bilanz.schirm;
  const start = monotonicNow();
  let laeuft = true;
  return () => {
    // A second call would otherwise record the span again with a longer time.
    if (!laeuft) return;
    laeuft = false;
    const spanne = { name, ms: monotonicNow() - start, schirm, um: Date.now() };
    spanRing.push(spanne);
    if (schirm === bilanz.schirm) bilanz.letzteSpanne = spanne;
    if (istDev()) console.log(`[messung] ${name} ${Math.round(spanne.ms)} ms (${schirm})`);
    notify();
  };
}

export async function spanne<T>(name: string, work: () => Promise<T>): Promise<T> {
  const ende = spanneStart(name);
  try {
    // The await keeps `finally` from ending the span before the work has settled.
    return await work();
  } finally {
    ende();
  }
}
