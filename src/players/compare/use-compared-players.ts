import { type Load, useLoad } from "@/loading/use-load";
import { type ComparedPlayer, loadOpponentVergleich, vergleichNachziehen } from "../opponents/load-player";

/** Whom to compare, by their numbers. */
export interface ComparedIds {
  a: string;
  b: string;
  /** Another one loads the same two players afresh. */
  round: number;
}

export interface ComparedPair {
  l: ComparedPlayer;
  r: ComparedPlayer;
}

/** The player if the federation knew something new. */
async function news(id: string, known: ComparedPlayer | null): Promise<ComparedPlayer | null> {
  const player = await vergleichNachziehen(id, known);
  return player === known ? null : player;
}

/**
 * Two players as the mirror has them, then as the federation tells. Null when one of them is unknown to both.
 */
export function useComparedPlayers(ids: ComparedIds | null): Omit<Load<ComparedPair | null>, "change"> {
  const { a = "", b = "", round = 0 } = ids ?? {};
  const key = ids && [a, b, round];
  const known = useLoad(key, () => Promise.all([loadOpponentVergleich(a), loadOpponentVergleich(b)]), "once");
  const [knownL = null, knownR = null] = known.data ?? [];
  const copies = [knownL, knownR].map((player) => player?.stats?.synced_at);
  const fresh = useLoad(
    known.data && key ? [...key, ...copies] : null,
    () => Promise.all([news(a, knownL), news(b, knownR)]),
    "once",
  );

  const l = fresh.data?.[0] ?? knownL;
  const r = fresh.data?.[1] ?? knownR;
  if (l && r) return { ...known, data: { l, r } };
  if (!known.data) return { ...known, data: undefined };
  return { ...fresh, data: fresh.loading || fresh.failed ? undefined : null };
}
