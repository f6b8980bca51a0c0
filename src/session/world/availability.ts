import { inTime } from "@/backend/in-time";
import { keyValue } from "@/platform/key-value";
import type { AppWorld, WorldAvailability } from "../types";

export const NO_WORLD: WorldAvailability = { itn: false, glta: false };
export const GUEST = "guest";

const ANSWER_WITHIN_MS = 6_000;
const cacheKey = (account: string): string => `lb.worldAvailability.${account}`;

export function parseWorldAvailability(text: string | null): WorldAvailability | null {
  try {
    const { itn, glta } = JSON.parse(text ?? "null") ?? {};
    return typeof itn === "boolean" && typeof glta === "boolean" ? { itn, glta } : null;
  } catch {
    return null;
  }
}

/** A row where the account is linked, null where it is not, undefined where nobody answered. */
export interface LinkAnswers {
  oetv?: object | null;
  glta?: { glta_player_ref: string | null } | null;
}

/** What nobody answered stays as it was known before. */
export const availabilityFromLinks = (
  { oetv, glta }: LinkAnswers,
  before: WorldAvailability | null,
): WorldAvailability => ({
  itn: oetv === undefined ? (before?.itn ?? false) : oetv !== null,
  glta: glta === undefined ? (before?.glta ?? false) : !!glta?.glta_player_ref,
});

export function resolveAppWorld(preferred: AppWorld, { itn, glta }: WorldAvailability): AppWorld {
  if (itn && glta) return preferred;
  return glta ? "glta" : "itn";
}

/** The variant of a text that names the federations the account is linked to. */
export function verbandsSchluessel<Key extends string>(
  key: Key,
  { itn, glta }: WorldAvailability,
): Key | `${Key}Glta` | `${Key}Itn` {
  if (itn && glta) return key;
  return glta ? `${key}Glta` : `${key}Itn`;
}

const HIDDEN_WIDGETS: Record<AppWorld, readonly string[]> = {
  itn: ["glta", "letzteGlta"],
  glta: ["wertung", "letzteItn", "turnierTag", "rueckblick"],
};

export const overviewWidgetInWorld = (widget: string, world: AppWorld): boolean =>
  !HIDDEN_WIDGETS[world].includes(widget);

export interface LinkReaders {
  oetv: () => Promise<LinkAnswers["oetv"]>;
  glta: () => Promise<LinkAnswers["glta"]>;
}

const NOT_LINKED: LinkReaders = { oetv: async () => null, glta: async () => null };

/** `undecided` while no world is known and somebody has not answered: the account may be linked all the same. */
export type ShowAvailability = (available: WorldAvailability, undecided: boolean) => void;

/**
 * Shows an account's worlds: first as the device remembers them, then as the links say. Resolves when everybody has
 * answered or has had the time to; an answer that comes later still counts. Nothing is shown or kept any more once
 * `isWanted` says no. `onLooked` is called once the device has said what it remembers, be it nothing.
 */
export async function loadAvailability(
  account: string,
  readers: LinkReaders,
  isWanted: () => boolean,
  show: ShowAvailability,
  onLooked?: () => void,
): Promise<void> {
  const remembered = parseWorldAvailability(await keyValue.get(cacheKey(account)).catch(() => null));
  if (!isWanted()) return;
  if (remembered) show(remembered, false);
  onLooked?.();

  const answers: LinkAnswers = {};
  const tell = async () => {
    if (!isWanted()) return;
    const available = availabilityFromLinks(answers, remembered);
    const isComplete = answers.oetv !== undefined && answers.glta !== undefined;
    show(available, !isComplete && !remembered && !available.itn && !available.glta);
    if (isComplete) await keyValue.set(cacheKey(account), JSON.stringify(available)).catch(() => undefined);
  };

  const read = account === GUEST ? NOT_LINKED : readers;
  const ask = async () => {
    const oetv = read.oetv().then((row) => {
      answers.oetv = row;
    });
    const glta = read.glta().then((row) => {
      answers.glta = row;
    });
    await Promise.allSettled([oetv, glta]);
    await tell();
    return true;
  };
  if (!(await inTime(ask(), ANSWER_WITHIN_MS))) await tell();
}
