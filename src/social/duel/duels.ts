import { loadAllMyMatches } from "@/matches/history/load-history";
import type { FeedPost } from "../posts/types";
import { type CardDuel, duellJeKarte } from "./card-duel";
import { ladeGltaDuellDaten } from "./glta-duels";
import { ladeOetvDuellDaten } from "./oetv-duels";

type Duels = ReadonlyMap<string, CardDuel>;

const orNone = (load: Promise<Duels>): Promise<Duels> => load.catch(() => new Map());

/** The user's own ÖTV matches are known better than anybody else's. */
const isOwnMatch = ({ authorId, resultKey }: FeedPost, account: string | null): boolean =>
  authorId === account && !!resultKey?.startsWith("oetv:");

async function loadOwnDuels(posts: readonly FeedPost[]): Promise<Duels> {
  if (posts.length === 0) return new Map();
  const duels = duellJeKarte((await loadAllMyMatches()).matches);
  return new Map(
    posts.flatMap(({ id, resultKey }) => {
      const duel = duels.get(resultKey ?? "");
      return duel ? [[id, duel] as const] : [];
    }),
  );
}

/** The duels on these cards, by post. Never fails: a card without one still tells the result. */
export async function loadDuels(posts: readonly FeedPost[], account: string | null): Promise<Duels> {
  const others = posts.filter((post) => !isOwnMatch(post, account));
  const known = await Promise.all([
    orNone(loadOwnDuels(posts.filter((post) => isOwnMatch(post, account)))),
    orNone(ladeOetvDuellDaten(others)),
    orNone(ladeGltaDuellDaten(others)),
  ]);
  return new Map(known.flatMap((duels) => [...duels]));
}
