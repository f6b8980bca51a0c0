import { number, record, text } from "@/common/values";
import { emptyPlayerStats } from "@/engine/stats";
import type { MatchStats, PlayerStatCounters } from "@/engine/types";
import type { StatsSnapshot } from "@/store/stats-snapshot";

type Counters = Partial<PlayerStatCounters> | null | undefined;

/** A set as published recordings have it; older ones name the sides "a" and "b". */
interface PublishedSet {
  setNo?: unknown;
  a?: Counters;
  b?: Counters;
  perPlayer?: { P1?: Counters; P2?: Counters };
}

/** Fills counters in where they are numbers. What the recording app did not count yet is zero. */
function filled<Counts>(zeros: Counts, counted: unknown): Counts {
  if (typeof zeros === "number") return (number(counted) ?? zeros) as Counts;
  const given = record(counted);
  const entries = Object.entries(zeros as object).map(([key, zero]) => [key, filled(zero, given[key])]);
  return Object.fromEntries(entries);
}

const complete = (counters: Counters): PlayerStatCounters => filled(emptyPlayerStats(), counters);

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

/** The statistics on a card or a recording, which any device may have written; null when there are none. */
export function snapshotFrom(stored: unknown): StatsSnapshot | null {
  const { v, advanced, nameA, nameB, a, b, perSet, finalTiebreakSetNo } = record(stored);
  if (v !== 1 || !a || !b) return null;
  const tiebreak = number(finalTiebreakSetNo);
  return {
    v,
    advanced: advanced === true,
    nameA: text(nameA) ?? "A",
    nameB: text(nameB) ?? "B",
    a: complete(a),
    b: complete(b),
    perSet: saetzeAus({ perSet }),
    ...(tiebreak !== null && { finalTiebreakSetNo: tiebreak }),
  };
}

/** The statistics that other people's devices published, as this one reckons with them. */
export function statistikAus(stats: StatsSnapshot | null): MatchStats | null {
  if (!stats?.a || !stats.b) return null;
  return { perPlayer: { P1: complete(stats.a), P2: complete(stats.b) }, perSet: saetzeAus(stats) };
}
