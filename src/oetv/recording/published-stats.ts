import { emptyPlayerStats } from "@/engine/stats";
import type { MatchStats, PlayerStatCounters } from "@/engine/types";
import type { StatsSnapshot } from "@/social/stats-snapshot";

type Counters = Partial<PlayerStatCounters> | null | undefined;

/** A set as published recordings have it; older ones name the sides "a" and "b". */
interface PublishedSet {
  setNo?: unknown;
  a?: Counters;
  b?: Counters;
  perPlayer?: { P1?: Counters; P2?: Counters };
}

/** What the recording app did not count yet is zero. */
const complete = (counters: Counters): PlayerStatCounters => ({ ...emptyPlayerStats(), ...counters });

/** The sets of a published recording; none when one of them lacks a side. */
export function saetzeAus(stats: { perSet?: unknown } | null): MatchStats["perSet"] {
  if (!Array.isArray(stats?.perSet)) return [];
  const published = stats.perSet as (PublishedSet | null)[];
  const sets = published.flatMap((set, i) => {
    const a = set?.a ?? set?.perPlayer?.P1;
    const b = set?.b ?? set?.perPlayer?.P2;
    const setNo = typeof set?.setNo === "number" ? set.setNo : i + 1;
    return a && b ? [{ setNo, perPlayer: { P1: complete(a), P2: complete(b) } }] : [];
  });
  return sets.length === published.length ? sets : [];
}

/** The statistics that other people's devices published, as this one reckons with them. */
export function statistikAus(stats: StatsSnapshot | null): MatchStats | null {
  if (!stats?.a || !stats.b) return null;
  return { perPlayer: { P1: complete(stats.a), P2: complete(stats.b) }, perSet: saetzeAus(stats) };
}
