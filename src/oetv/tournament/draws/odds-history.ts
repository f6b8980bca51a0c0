import { inTurn } from "@/common/in-turn";
import { keyValue } from "@/platform/key-value";

/** The title chances of one field when the user last looked, by row. */
export interface TitleOddsSnapshot {
  titel: Record<string, number>;
  /** ISO time. */
  wann: string;
  version: number;
}

const KEY = "draw_odds_verlauf";
const VERSION = 2;
const FIELDS_MAX = 30;

type History = Record<string, Partial<TitleOddsSnapshot>>;

async function read(): Promise<History> {
  try {
    const stored: unknown = JSON.parse((await keyValue.get(KEY)) ?? "{}");
    return stored !== null && typeof stored === "object" && !Array.isArray(stored) ? (stored as History) : {};
  } catch {
    return {};
  }
}

export async function letzterStand(feld: string): Promise<Record<string, number> | null> {
  const history = await read();
  const snapshot = Object.hasOwn(history, feld) ? history[feld] : undefined;
  return (snapshot?.version === VERSION && snapshot.titel) || null;
}

/** Keeps the chances for the next look. A history that cannot be written is none. */
export async function merkeStand(feld: string, titel: Record<string, number>): Promise<void> {
  const snapshot: TitleOddsSnapshot = { titel, wann: new Date().toISOString(), version: VERSION };
  // All fields share one value, and several may be saved at about the same time.
  await inTurn(KEY, async () => {
    const newest = Object.entries({ ...(await read()), [feld]: snapshot })
      .sort(([, a], [, b]) => ((a?.wann ?? "") < (b?.wann ?? "") ? 1 : -1))
      .slice(0, FIELDS_MAX);
    await keyValue.set(KEY, JSON.stringify(Object.fromEntries(newest)));
  }).catch(() => undefined);
}
