import { type Load, useLoad } from "@/loading/use-load";
import { type OpponentDossier, recordedBetween } from "../opponents/load-opponent";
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
  /** Their singles that only the user's recordings know. */
  recorded: OpponentDossier["h2hLocal"];
}

async function loadPair(a: string, b: string) {
  const [l, r] = await Promise.all([loadOpponentVergleich(a), loadOpponentVergleich(b)]);
  return { l, r, recorded: l && r && (await recordedBetween(l, r)) };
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
  const known = useLoad(key, () => loadPair(a, b), "once");
  const { l: knownL = null, r: knownR = null, recorded = null } = known.data ?? {};
  const copies = [knownL, knownR].map((player) => player?.stats?.synced_at);
  const fresh = useLoad(
    known.data && key ? [...key, ...copies] : null,
    () => Promise.all([news(a, knownL), news(b, knownR)]),
    "once",
  );

  const l = fresh.data?.[0] ?? knownL;
  const r = fresh.data?.[1] ?? knownR;
  if (l && r) return { ...known, data: { l, r, recorded } };
  if (!known.data) return { ...known, data: undefined };
  return { ...fresh, data: fresh.loading || fresh.failed ? undefined : null };
}
