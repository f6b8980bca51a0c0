import { foldName } from "@/backend/fold-name";
import { deriveStats } from "@/engine/stats";
import type { BySlot, MatchStats, PlayerStatCounters } from "@/engine/types";
import { getEvents } from "./events";
import { configFromRow, otherSide, sideToPlayer } from "./match-config";
import { sideName } from "./side-names";
import type { MatchRow, Side, StoredEventRow } from "./types";

/** The statistics of a match as cards and published recordings carry them, seen from side a. */
export type StatsSnapshot = {
  v: 1;
  /** The shots were recorded too, not only who won the point. */
  advanced: boolean;
  nameA: string;
  nameB: string;
  a: PlayerStatCounters;
  b: PlayerStatCounters;
  perSet: MatchStats["perSet"];
  /** The number of the match tiebreak that was played as the final set. */
  finalTiebreakSetNo?: number;
};

const turned = <T>({ P1, P2 }: BySlot<T>): BySlot<T> => ({ P1: P2, P2: P1 });

export function snapshotOf(
  stats: MatchStats,
  match: Pick<MatchRow, "players" | "advanced_stats">,
  side: Side,
  finalTiebreakSetNo: number | null,
): StatsSnapshot {
  const seen = <T>(sides: BySlot<T>): BySlot<T> => (side === "A" ? sides : turned(sides));
  const { P1: a, P2: b } = seen(stats.perPlayer);
  return {
    v: 1,
    advanced: match.advanced_stats,
    nameA: sideName(match, sideToPlayer(side)),
    nameB: sideName(match, sideToPlayer(otherSide(side))),
    a,
    b,
    perSet: stats.perSet.map(({ setNo, perPlayer }) => ({ setNo, perPlayer: seen(perPlayer) })),
    ...(finalTiebreakSetNo !== null && { finalTiebreakSetNo }),
  };
}

/** The snapshot of a log for one side; null without a side or a readable log. */
export function snapshotOfLog(
  match: MatchRow,
  log: readonly StoredEventRow[],
  side: Side | null,
): StatsSnapshot | null {
  if (!side || log.length === 0) return null;
  try {
    const stats = deriveStats(
      configFromRow(match),
      log.map((stored) => stored.event),
    );
    return snapshotOf(stats, match, side, match.final_set_mode === "match_tiebreak" ? match.best_of : null);
  } catch {
    return null;
  }
}

/** The snapshot of a match as this device holds it, by default for the recording user's side. */
export const snapshotFor = async (
  match: MatchRow,
  side = match.tracker_side,
): Promise<StatsSnapshot | null> => snapshotOfLog(match, await getEvents(match.id).catch(() => []), side);

/** Who somebody is in a recording, by federation player ids in capitals. */
export interface SnapshotPerson {
  eigene: string | null;
  /** Those of side a and side b. */
  a: readonly string[];
  b: readonly string[];
}

/** The snapshot with a person on side a. Their id tells them apart where both sides have the same name. */
export function drehenAuf(snapshot: StatsSnapshot, name: string, person?: SnapshotPerson): StatsSnapshot {
  return standsOnSideB(snapshot, name, person)
    ? {
        ...snapshot,
        nameA: snapshot.nameB,
        nameB: snapshot.nameA,
        a: snapshot.b,
        b: snapshot.a,
        perSet: snapshot.perSet.map((set) => ({ ...set, perPlayer: turned(set.perPlayer) })),
      }
    : snapshot;
}

function standsOnSideB({ nameA, nameB }: StatsSnapshot, name: string, person?: SnapshotPerson): boolean {
  const id = person?.eigene?.trim().toUpperCase();
  if (person && id) {
    const isA = person.a.includes(id);
    const isB = person.b.includes(id);
    if (isA !== isB) return isB;
  }
  const folded = foldName(name);
  return foldName(nameB) === folded && foldName(nameA) !== folded;
}
