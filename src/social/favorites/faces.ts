import { onAccountChange } from "@/backend/account-watch";
import { backend } from "@/backend/client";
import type { AppWorld } from "@/session/types";

/** "konto" is a profile of this app; the other keys are the federations' own. */
export interface FaceRequest {
  welt: AppWorld | "konto";
  key: string;
}

type World = FaceRequest["welt"];

const COLUMNS = { itn: "oetv_player_id", glta: "glta_player_ref", konto: "id" } as const;
const WORLDS = Object.keys(COLUMNS) as World[];
const AT_ONCE = 200;

export const gesichtSchluessel = (welt: World, key: string): string => `${welt}:${key.trim()}`;

/** Photo addresses; null for players who are known to have none. */
const cache = new Map<string, string | null>();

export const leereGesichterCache = (): void => cache.clear();

const watchAccount = onAccountChange(leereGesichterCache);

/** The photos of those players who have one, by `gesichtSchluessel`. */
export async function gesichterZuSpielern(
  players: readonly FaceRequest[],
): Promise<ReadonlyMap<string, string>> {
  watchAccount();
  await Promise.all(WORLDS.map((welt) => lookUp(welt, unknownKeys(players, welt))));
  return new Map(
    players.flatMap(({ welt, key }) => {
      const face = gesichtSchluessel(welt, key);
      const url = cache.get(face);
      return url ? [[face, url] as const] : [];
    }),
  );
}

function unknownKeys(players: readonly FaceRequest[], welt: World): string[] {
  const keys = players.flatMap((player) => (player.welt === welt && player.key.trim()) || []);
  return [...new Set(keys)].filter((key) => !cache.has(gesichtSchluessel(welt, key)));
}

async function lookUp(welt: World, keys: readonly string[]): Promise<void> {
  const column = COLUMNS[welt];
  for (let start = 0; start < keys.length; start += AT_ONCE) {
    const asked = keys.slice(start, start + AT_ONCE);
    const { data, error } = await backend
      .from("profiles")
      .select(`${column}, avatar_url`)
      .in(column, asked)
      .overrideTypes<Record<string, string | null>[], { merge: false }>();
    // They are asked for again next time.
    if (error) continue;
    const photos = new Map(data.map((row) => [row[column]?.trim(), row.avatar_url]));
    for (const key of asked) cache.set(gesichtSchluessel(welt, key), photos.get(key) || null);
  }
}
