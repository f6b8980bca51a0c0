import { Text, View } from "react-native";
import type { BySlot, PlayerStatCounters } from "@/engine/types";
import { fmtDuration } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { StatsCompare } from "@/matches/statistics/stats-compare";
import { UeBreakdown } from "@/matches/statistics/ue-breakdown";
import type { MatchRow } from "@/store/types";
import { ShareSurface } from "@/ui/glass/glass-panel";
import { Avatar } from "@/ui/kit/avatar";
import { Txt } from "@/ui/kit/text";
import { Wordmark } from "@/ui/kit/wordmark";
import { ScoreCell } from "@/ui/score/score-cell";
import { useTextTinte } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { type SharedSide, sharedDay, sharedDuration, sharedKind, sharedSides } from "./shared-match";

export interface StatsCardProps {
  match: MatchRow;
  handle: string;
  isOnPhoto: boolean;
  /** Null until they are known. */
  figures: BySlot<PlayerStatCounters> | null;
  /** Which part of the match the figures are about. */
  scope: string;
}

/** 86 % as the last two digits of a colour. */
const TRANSLUCENT = "DB";

/** A match with its statistics, on a panel of its own so that they can be read on any background. */
export function StatsCard({ match, handle, isOnPhoto, figures, scope }: StatsCardProps) {
  const { t, lang } = useI18n();
  const { fallback } = useGlas();
  const sides = sharedSides(match);
  const duration = sharedDuration(match);
  const [a = "A", b = "B"] = sides.map(({ names }) => names.join(" / "));
  return (
    <View
      className="gap-5 rounded-[22px] p-5"
      style={{ backgroundColor: fallback.active + (isOnPhoto ? TRANSLUCENT : "") }}
    >
      <View className="flex-row justify-between gap-3">
        <Txt variant="label">{[t("live.tabMatch"), sharedDay(match, lang)].join(" · ")}</Txt>
        <Txt variant="label" className="shrink text-right">
          {sharedKind(match, t)}
        </Txt>
      </View>
      <ShareSurface radius={16} className="px-3 py-1.5">
        {sides.map((side) => (
          <PlayerScoreRow key={side.side} {...side} />
        ))}
      </ShareSurface>
      {figures ? (
        <>
          <View className="gap-3">
            <Txt variant="label">{[t("matchDetail.statistics"), scope].join(" · ")}</Txt>
            <StatsCompare a={figures.P1} b={figures.P2} nameA={a} nameB={b} advanced={match.advanced_stats} />
          </View>
          {match.advanced_stats ? (
            <View className="gap-3">
              <Txt variant="label">{t("matchDetail.ueByType")}</Txt>
              <UeBreakdown name={a} stats={figures.P1} />
              <UeBreakdown name={b} stats={figures.P2} />
            </View>
          ) : null}
        </>
      ) : duration > 0 ? (
        <View className="gap-1">
          <Txt variant="label">{t("result.duration")}</Txt>
          <Txt variant="stat">{fmtDuration(duration)}</Txt>
        </View>
      ) : null}
      <View className="flex-row items-center justify-between gap-3">
        <Wordmark size={13} />
        <Txt variant="caption" numberOfLines={1} className="shrink">
          {handle}
        </Txt>
      </View>
    </View>
  );
}

function PlayerScoreRow({ names, sets, isWinner, isLoser }: SharedSide) {
  const { ink } = useGlas();
  const textTinte = useTextTinte();
  const name = names.join(" / ");
  return (
    <View className="flex-row items-center gap-2">
      <Avatar name={name} size={28} initialenAnzahl={2} dim={isLoser} />
      <View className="min-w-0 flex-1 flex-row items-center gap-2">
        <Text
          numberOfLines={1}
          className="shrink font-manrope-bold text-[13px] uppercase tracking-[0.08em]"
          style={{ color: textTinte(isLoser ? 0.55 : 1) }}
        >
          {name}
        </Text>
        {isWinner ? <View className="size-1.5 rounded-full" style={{ backgroundColor: ink }} /> : null}
      </View>
      {sets.map(({ games, tiebreak, isLost }, i) => (
        <View key={i} className="min-w-[34px]">
          <ScoreCell value={games} sup={tiebreak} won={!isLost} size={28} />
        </View>
      ))}
    </View>
  );
}
