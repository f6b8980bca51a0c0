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
const spannenRing = new Ring<SpanMeasurement>(SPANNEN_MAX);
const abonnenten = new Set<() => void>();
let bilanz = neueBilanz("start");

function neueBilanz(schirm: string): ScreenBalance {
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

function melde(): void {
  for (const abonnent of abonnenten) {
    try {
      abonnent();
    } catch {
      // An overlay that fails must not disturb the request it watches.
    }
  }
}

export const istDev = (): boolean => (globalThis as { __DEV__?: unknown }).__DEV__ === true;

export const rundreisen = (): RequestMeasurement[] => anfragen.eintraege();
export const spannen = (): SpanMeasurement[] => spannenRing.eintraege();
export const aktuellerSchirm = (): string => bilanz.schirm;
export const schirmBilanz = (): ScreenBalance => ({ ...bilanz });

export function authAnteil(liste: readonly RequestMeasurement[]): number {
  if (liste.length === 0) return 0;
  return liste.filter((anfrage) => anfrage.pfad === AUTH_USER_PFAD).length / liste.length;
}

export function abonniere(abonnent: () => void): () => void {
  abonnenten.add(abonnent);
  return () => void abonnenten.delete(abonnent);
}

export function setzeSchirm(schirm: string): void {
  bilanz = neueBilanz(schirm);
  melde();
}

export const schirmVonPfad = (pfad: string): string => pfad.replace(/^\/+|\/+$/g, "") || "index";

export function messungZuruecksetzen(): void {
  anfragen.leeren();
  spannenRing.leeren();
  abonnenten.clear();
  bilanz = neueBilanz("start");
}

function adresseVon(anfrage: unknown): string | null {
  if (typeof anfrage === "string") return anfrage;
  const { url, href } = (anfrage ?? {}) as { url?: unknown; href?: unknown };
  if (typeof url === "string") return url;
  return typeof href === "string" ? href : null;
}

export function pfadVon(anfrage: unknown): string {
  const adresse = adresseVon(anfrage);
  if (adresse === null) return "?";
  const ohneAnhang = adresse.split("?")[0]?.split("#")[0] ?? "";
  const absolut = /^[a-z][a-z0-9+.-]*:\/\/[^/]+/i.exec(ohneAnhang);
  return absolut ? ohneAnhang.slice(absolut[0].length) || "/" : ohneAnhang;
}

function laengeVon(antwort: Response): number | null {
  const kopfzeile = antwort.headers?.get("content-length");
  const laenge = kopfzeile ? Number(kopfzeile) : Number.NaN;
  return Number.isFinite(laenge) && laenge >= 0 ? laenge : null;
}

export function merkeRundreise(anfrage: RequestMeasurement): void {
  anfragen.push(anfrage);
  if (anfrage.schirm === bilanz.schirm) {
    bilanz.rundreisen += 1;
    if (anfrage.pfad === AUTH_USER_PFAD) bilanz.authRundreisen += 1;
    bilanz.msSumme += anfrage.ms;
    bilanz.msBisLetzteAntwort = Math.max(bilanz.msBisLetzteAntwort, monotonicNow() - bilanz.seit);
    bilanz.bytes += anfrage.bytes ?? 0;
  }
  melde();
}

/** The same fetch, with every call noted. */
export function gemessenerFetch(holen: typeof fetch): typeof fetch {
  return async (anfrage, optionen) => {
    const schirm = bilanz.schirm;
    const um = Date.now();
    const beginn = monotonicNow();
    const merke = (bytes: number | null, status: number) =>
      merkeRundreise({ pfad: pfadVon(anfrage), ms: monotonicNow() - beginn, bytes, status, schirm, um });
    try {
      const antwort = await holen(anfrage, optionen);
      merke(laengeVon(antwort), typeof antwort.status === "number" ? antwort.status : 0);
      return antwort;
    } catch (fehler) {
      merke(null, 0);
      throw fehler;
    }
  };
}

/** Starts a measured stretch of work; calling the answer ends it. */
export function spanneStart(name: string): () => void {
  const schirm = bilanz.schirm;
  const beginn = monotonicNow();
  let laeuft = true;
  return () => {
    if (!laeuft) return;
    laeuft = false;
    const spanne = { name, ms: monotonicNow() - beginn, schirm, um: Date.now() };
    spannenRing.push(spanne);
    if (schirm === bilanz.schirm) bilanz.letzteSpanne = spanne;
    if (istDev()) console.log(`[messung] ${name} ${Math.round(spanne.ms)} ms (${schirm})`);
    melde();
  };
}

export async function spanne<T>(name: string, arbeit: () => Promise<T>): Promise<T> {
  const ende = spanneStart(name);
  try {
    return await arbeit();
  } finally {
    ende();
  }
}
