/*
 * Shows what one player's unforced errors or winners consisted of, with a switch between players
 * when there are several and another between views. Two pieces of state, the chosen player and the
 * view, decide what is drawn. The direction view takes the counters straight to a single
 * Distribution. The other views go through shotRows to Rows, which gives each kind of shot a
 * coloured dot, its count against the total and a Distribution of its parts.
 */
import { useState } from "react";
import { View } from "react-native";
import type { PlayerStatCounters } from "@/engine/types";
import { pairByFirstNames } from "@/federation/first-names";
import { useI18n, useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { OHNE_WERT } from "@/ui/display";
import { Segment } from "@/ui/kit/segment";
import { Txt } from "@/ui/kit/text";
import { countAndShare } from "./comparison";
import { Distribution } from "./distribution";
import { errorDirections, type ShotKind, type ShotRow, type ShotView, shotRows, shotTotal } from "./shots";
import { useShotColors } from "./use-shot-colors";

/**
 * Winners get no direction view, because directions are read from the counters of unforced errors.
 * The order here is the order of the options in the switch.
 */
const VIEWS: Record<ShotKind, readonly ShotView[]> = {
  ue: ["direction", "wing", "stroke"],
  winner: ["wing", "stroke"],
};
/**
 * Not simply the first entry of VIEWS: winners open on strokes although wings are listed before
 * them.
 */
const FIRST_VIEW = { ue: "direction", winner: "stroke" } as const;
const VIEW_LABEL: Record<ShotView, TextKey> = {
  direction: "stats.viewDirection",
  wing: "stats.viewWing",
  stroke: "stats.viewStroke",
};

export interface ShotBreakdownProps {
  kind: ShotKind;
  /** Side A first. */
  players: readonly { name: string; stats: PlayerStatCounters }[];
}

/** What a player's unforced errors or winners were, seen from several sides. */
export function ShotBreakdown({ kind, players }: ShotBreakdownProps) {
  const t = useT();
  const [chosen, setChosen] = useState(0);
  const [view, setView] = useState<ShotView>(FIRST_VIEW[kind]);
  // The list of players can shrink while the choice stays in state: with chosen at 1 and one
  // player left, the index becomes 0.
  const index = Math.min(chosen, players.length - 1);
  const player = players[index];
  // An empty list gives index -1 and so no player. The return stands after the hooks, which must
  // run in the same order on each render.
  if (!player) return null;
  const total = shotTotal(kind, player.stats);
  return (
    <View className="gap-3">
      {players.length > 1 ? (
        <Segment
          surface="card"
          options={players.map(({ name }, value) => ({ value, label: pairByFirstNames(name) }))}
          value={index}
          onChange={setChosen}
        />
      ) : null}
      <Segment
        surface="card"
        options={VIEWS[kind].map((value) => ({ value, label: t(VIEW_LABEL[value]) }))}
        value={view}
        onChange={setView}
      />
      <View className="flex-row items-baseline justify-between gap-3">
        <Txt variant="bodyStrong" className="shrink" numberOfLines={2}>
          {player.name}
        </Txt>
        <Txt variant="scoreSm" className="shrink-0">
          {[total, kind === "ue" ? "UE" : "W"].join(" ")}
        </Txt>
      </View>
      {view === "direction" ? (
        <Distribution shares={errorDirections(player.stats)} />
      ) : (
        <Rows rows={shotRows(kind, view, player.stats)} total={total} />
      )}
    </View>
  );
}

function Rows({ rows, total }: { rows: readonly ShotRow[]; total: number }) {
  const { t, lang } = useI18n();
  const colors = useShotColors();
  // Kinds with a count of 0 never become rows, so a player without recorded shots ends here with
  // the placeholder.
  if (rows.length === 0) return <Txt variant="caption">{OHNE_WERT}</Txt>;
  return rows.map(({ key, label, count, parts }) => (
    <View key={key} className="gap-2">
      <View className="flex-row items-center gap-2">
        <View className="size-2 rounded-full" style={{ backgroundColor: colors[key] }} />
        <Txt variant="bodySmall" className="min-w-0 flex-1" numberOfLines={1}>
          {t(label)}
        </Txt>
        <Txt variant="scoreSm">{countAndShare(count, total, lang)}</Txt>
      </View>
      <Distribution shares={parts} />
    </View>
  ));
}
