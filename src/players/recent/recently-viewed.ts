import { eigeneKontoId } from "@/backend/account";
import { inTurn } from "@/common/in-turn";
import { Listeners } from "@/common/listeners";
import { list, number, record, text } from "@/common/values";
import { keyValue } from "@/platform/key-value";
import type { AppWorld } from "@/session/types";
import { GUEST } from "@/session/world/availability";

/** A player whose dossier the user opened. */
export interface RecentlyViewedPlayer {
  welt: AppWorld;
  /** ÖTV: the player's number. GLTA: the profile, or the name of a player without one. */
  key: string;
  name: string;
  untertitel: string | null;
  guid: string | null;
  /** When, in milliseconds since 1970. */
  zeit: number;
}

export const ANGESEHEN_MAX = 10;

export const angesehenSchluessel = (account: string, welt: AppWorld): string =>
  `lb.zuletztAngesehen.${account}.${welt}`;

/** The list with a player in front, once. */
export const vermerke = (
  list: readonly RecentlyViewedPlayer[],
  entry: RecentlyViewedPlayer,
  max = ANGESEHEN_MAX,
): RecentlyViewedPlayer[] =>
  [entry, ...list.filter(({ key }) => key !== entry.key)].slice(0, Math.max(0, max));

function storedList(json: string | null | undefined): readonly unknown[] {
  try {
    return list(JSON.parse(json ?? "[]"));
  } catch {
    return [];
  }
}

export function parseAngesehen(json: string | null | undefined, welt: AppWorld): RecentlyViewedPlayer[] {
  return storedList(json)
    .flatMap((stored) => {
      const entry = record(stored);
      const key = text(entry.key);
      const name = text(entry.name);
      if (entry.welt !== welt || !key || !name?.trim()) return [];
      return {
        welt,
        key,
        name,
        untertitel: text(entry.untertitel),
        guid: text(entry.guid),
        zeit: number(entry.zeit) ?? 0,
      };
    })
    .slice(0, ANGESEHEN_MAX);
}

const views = new Listeners();

export const abonniereAngesehen = views.subscribe;

/** Never fails. */
export async function ladeAngesehen(account: string, welt: AppWorld): Promise<RecentlyViewedPlayer[]> {
  const json = await keyValue.get(angesehenSchluessel(account, welt)).catch(() => null);
  return parseAngesehen(json, welt);
}

/** Remembers that the user looked at a player. Never fails: no dossier depends on it. */
export async function merkeAngesehen(
  player: Omit<RecentlyViewedPlayer, "zeit">,
  zeit: number = Date.now(),
): Promise<void> {
  const name = player.name.trim();
  if (!player.key || !name) return;
  await inTurn("recently-viewed", async () => {
    const key = angesehenSchluessel((await eigeneKontoId()) ?? GUEST, player.welt);
    const list = parseAngesehen(await keyValue.get(key), player.welt);
    await keyValue.set(key, JSON.stringify(vermerke(list, { ...player, name, zeit })));
    views.tell();
  }).catch(() => undefined);
}
