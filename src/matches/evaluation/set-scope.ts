import type { BySlot, MatchStats, PlayerStatCounters } from "@/engine/types";
import type { Translate } from "@/i18n/translate";
import type { StatsSnapshot } from "@/store/stats-snapshot";
import type { MatchRow } from "@/store/types";
import type { SetScope } from "./types";

export type FinalSetSource =
  Pick<MatchRow, "final_set_mode" | "best_of" | "nur_tiebreaks"> | Pick<StatsSnapshot, "finalTiebreakSetNo">;

/** The number of the set that is played as a match tiebreak, if one is. */
export function matchTiebreakSatzNr(source: FinalSetSource | null | undefined): number | null {
  if (!source) return null;
  if (!("final_set_mode" in source)) return source.finalTiebreakSetNo ?? null;
  // Where every set is a tiebreak, the last one is nothing special.
  return source.final_set_mode === "match_tiebreak" && !source.nur_tiebreaks ? source.best_of : null;
}

type PerSet = MatchStats["perSet"];

/** The scope asked for, or "total" where there is no such set. */
export function wirksamerScope(perSet: PerSet | null | undefined, scope: SetScope): SetScope {
  const sets = perSet?.length ?? 0;
  const isSet = sets >= 2 && /^\d+$/.test(scope) && Number(scope) < sets;
  return isSet ? String(Number(scope)) : "total";
}

export function scopedStats(stats: MatchStats, scope: SetScope): BySlot<PlayerStatCounters> {
  const valid = wirksamerScope(stats.perSet, scope);
  return (valid === "total" ? null : stats.perSet[Number(valid)]?.perPlayer) ?? stats.perPlayer;
}

export interface SetTabOption {
  value: SetScope;
  label: string;
}

/** Tabs for the whole match and each set; none for a match of one set. */
export function satzReiterOptionen(
  perSet: PerSet,
  source: FinalSetSource | null | undefined,
  t: Translate,
): SetTabOption[] {
  if (perSet.length < 2) return [];
  const matchTiebreak = matchTiebreakSatzNr(source);
  const sets = perSet.map(({ setNo }, i) => ({
    value: String(i),
    label: setNo === matchTiebreak ? t("matchDetail.matchTb") : t("matchDetail.set", { n: setNo }),
  }));
  return [{ value: "total", label: t("matchDetail.total") }, ...sets];
}

/** A snapshot as statistics, with its first side as P1. */
export const statsAusSchnappschuss = ({ a, b, perSet }: StatsSnapshot): MatchStats => ({
  perPlayer: { P1: a, P2: b },
  perSet: [...(perSet ?? [])],
});
