/*
 * Holds the fixed table of federations and keeps on the device which of them the user picked. The
 * key type and the connected subset are derived from that table, so a new entry reaches both
 * without further edits. A choice is stored as JSON text: duplicates go on the way in, unknown
 * keys on the way out. The last part compares the choice with a server's list and yields what to
 * add there and what to delete.
 */
import { keyValue } from "@/platform/key-value";

/** The federations one can play in, in the order they are offered. The app has the data of the connected ones. */
export const VERBAENDE = [
  { key: "oetv", flagge: "🇦🇹", name: "ÖTV", subKey: "verbaende.sub_oetv", angebunden: true },
  { key: "dtb", flagge: "🇩🇪", name: "DTB", subKey: "verbaende.sub_dtb", angebunden: false },
  { key: "fft", flagge: "🇫🇷", name: "FFT", subKey: "verbaende.sub_fft", angebunden: false },
  { key: "glta", flagge: "🏳️‍🌈", name: "GLTA World Tour", subKey: "verbaende.sub_glta", angebunden: true },
  {
    key: "itf",
    flagge: "🌍",
    name: "ITF World Tennis Number",
    subKey: "verbaende.sub_itf",
    angebunden: false,
  },
  { key: "lta", flagge: "🇬🇧", name: "LTA", subKey: "verbaende.sub_lta", angebunden: false },
  { key: "pzt", flagge: "🇵🇱", name: "PZT", subKey: "verbaende.sub_pzt", angebunden: false },
  { key: "swiss", flagge: "🇨🇭", name: "Swiss Tennis", subKey: "verbaende.sub_swiss", angebunden: false },
  { key: "ta", flagge: "🇦🇺", name: "Tennis Australia", subKey: "verbaende.sub_ta", angebunden: false },
  { key: "usta", flagge: "🇺🇸", name: "USTA", subKey: "verbaende.sub_usta", angebunden: false },
  { key: "utr", flagge: "🌍", name: "UTR", subKey: "verbaende.sub_utr", angebunden: false },
] as const;

export type Verband = (typeof VERBAENDE)[number];
export type VerbandKey = Verband["key"];

export const verband = (key: string): Verband | undefined => VERBAENDE.find((entry) => entry.key === key);

export const istVerbandKey = (value: unknown): value is VerbandKey =>
  VERBAENDE.some(({ key }) => key === value);

/**
 * Computed once at load, in table order; with the flags above it holds oetv and glta.
 */
export const ANGEBUNDEN: readonly VerbandKey[] = VERBAENDE.filter(({ angebunden }) => angebunden).map(
  ({ key }) => key,
);

export const CHOICE_KEY = "lobbit.verbaende";
export const ONLY_COUNTING_KEY = "lobbit.nurZaehlen";
/** Set while the backend has not heard of the newest choice. */
export const PENDING_KEY = "lobbit.verbaende.ausstehend";

const unique = <T>(values: readonly T[]): T[] => [...new Set(values)];

/** Reads a stored list; nothing readable is an empty list. */
export async function storedList(key: string): Promise<unknown[]> {
  try {
    // A missing value falls back to an empty list, while broken JSON and a failing read both end
    // in the catch.
    const list: unknown = JSON.parse((await keyValue.get(key)) ?? "[]");
    // Valid JSON of another shape, such as {} or 7, counts as empty too. The entries stay
    // unchecked, so callers have to filter them.
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}

export const ladeVerbaende = async (): Promise<VerbandKey[]> =>
  (await storedList(CHOICE_KEY)).filter(istVerbandKey);

export async function speichereVerbaende(keys: readonly VerbandKey[]): Promise<void> {
  await keyValue.set(CHOICE_KEY, JSON.stringify(unique(keys)));
  // Comes second: if storing the choice fails, the function rejects before anything is marked as
  // pending.
  await keyValue.set(PENDING_KEY, "1");
}

export const speichereNurZaehlen = (only: boolean): Promise<void> =>
  keyValue.set(ONLY_COUNTING_KEY, only ? "1" : "0");

/**
 * Only the exact text 1 means true; a missing value and a failing read both give false.
 */
export const ladeNurZaehlen = async (): Promise<boolean> =>
  (await keyValue.get(ONLY_COUNTING_KEY).catch(() => null)) === "1";

/** The federations that the app has no data of yet; only these are wishes. */
export const interesseAus = (keys: readonly VerbandKey[]): VerbandKey[] =>
  unique(keys).filter((key) => !ANGEBUNDEN.includes(key));

/**
 * Server [dtb, oetv] and local [oetv, fft] leave fft as the only wish, so fft is upserted and both
 * dtb and oetv are deleted: a connected federation is no wish, even if the server lists it.
 */
export function interesseDiff(
  server: readonly VerbandKey[],
  local: readonly VerbandKey[],
): { upsert: VerbandKey[]; loeschen: VerbandKey[] } {
  const wanted = interesseAus(local);
  return {
    upsert: wanted.filter((key) => !server.includes(key)),
    loeschen: unique(server).filter((key) => !wanted.includes(key)),
  };
}
