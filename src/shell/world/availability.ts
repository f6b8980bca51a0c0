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

/** The answer, or undefined when it fails or takes too long. */
function inTime<T>(read: () => Promise<T>): Promise<T | undefined> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(undefined), ANSWER_WITHIN_MS);
    const settle = (answer?: T) => {
      clearTimeout(timer);
      resolve(answer);
    };
    read().then(settle, () => settle());
  });
}

export interface LinkReaders {
  oetv: () => Promise<LinkAnswers["oetv"]>;
  glta: () => Promise<LinkAnswers["glta"]>;
}

const NOT_LINKED: LinkReaders = { oetv: async () => null, glta: async () => null };

/**
 * Shows an account's worlds: first as the device remembers them, then as the links say. Nothing is shown or kept any
 * more once `isWanted` says no.
 */
export async function loadAvailability(
  account: string,
  readers: LinkReaders,
  isWanted: () => boolean,
  show: (available: WorldAvailability) => void,
): Promise<void> {
  const remembered = parseWorldAvailability(await keyValue.get(cacheKey(account)).catch(() => null));
  if (!isWanted()) return;
  if (remembered) show(remembered);

  const read = account === GUEST ? NOT_LINKED : readers;
  const [oetv, glta] = await Promise.all([inTime(read.oetv), inTime(read.glta)]);
  if (!isWanted()) return;
  const available = availabilityFromLinks({ oetv, glta }, remembered);
  show(available);
  if (oetv === undefined || glta === undefined) return;
  await keyValue.set(cacheKey(account), JSON.stringify(available)).catch(() => undefined);
}
