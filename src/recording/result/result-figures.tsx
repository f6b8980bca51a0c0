/*
 * Shows aces, double faults, winners and unforced errors of both sides, for the whole match or for
 * one set. The chosen scope is the only state; names and figures are derived from the match and
 * its statistics on each render.
 */
import { useState } from "react";
import { View } from "react-native";
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { MatchStats, PlayerStatCounters } from "@/engine/types";
import { pairByFirstNames } from "@/federation/first-names";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { satzReiterOptionen, scopedStats, wirksamerScope } from "@/matches/evaluation/set-scope";
import { sideName } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { Kpi } from "@/ui/kit/kpi";
import { Segment } from "@/ui/kit/segment";
import { Tile } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";

/**
 * The order here is the order of the tiles. Each function is applied to P1 and to P2, so 3 and 5
 * aces read "3 : 5". Labels serve as keys and must not repeat.
 */
const FIGURES: [label: TextKey, count: (side: PlayerStatCounters) => number][] = [
  ["result.aces", ({ aces }) => aces],
  ["result.doubleFaults", ({ doubleFaults }) => doubleFaults],
  ["result.winners", totalWinners],
  ["result.unforcedErrors", totalUnforced],
];

/** The few figures that people ask for first. */
export function ResultFigures({ match, stats }: { match: MatchRow; stats: MatchStats }) {
  const t = useT();
  const [chosen, setChosen] = useState("total");
  // The scope in effect is worked out from the sets there are and the choice made. Segment and
  // figures both use it instead of the raw choice, so they agree with each other.
  const scope = wirksamerScope(stats.perSet, chosen);
  const scopes = satzReiterOptionen(stats.perSet, match, t);
  const { P1, P2 } = scopedStats(stats, scope);
  return (
    <View className="gap-3">
      {scopes.length > 0 ? <Segment options={scopes} value={scope} onChange={setChosen} /> : null}
      <View className="flex-row justify-between gap-4">
        <Txt variant="bodyStrong" className="shrink" numberOfLines={2}>
          {pairByFirstNames(sideName(match, "P1"))}
        </Txt>
        <Txt variant="bodyStrong" className="shrink text-right" numberOfLines={2}>
          {pairByFirstNames(sideName(match, "P2"))}
        </Txt>
      </View>
      <View className="flex-row flex-wrap gap-2.5">
        {FIGURES.map(([label, count]) => (
          <Tile key={label} className="grow basis-[40%] px-1 py-4">
            <Kpi value={`${count(P1)} : ${count(P2)}`} label={t(label)} />
          </Tile>
        ))}
      </View>
    </View>
  );
}
