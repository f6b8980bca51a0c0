/*
 * Shows a match as a panel with its score board and, once they are known, the figures of both
 * sides. The card and its score board each derive the sides from the match; the board also works
 * out how much width the sets leave for the names and gives both rows the same measures. Those
 * measures are computed, not laid out, so the constants here have to agree with the paddings and
 * gaps in the markup.
 */
import { Text, useWindowDimensions, View } from "react-native";
import { dotted } from "@/common/dotted";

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
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { matchDuration } from "../match-duration";
import { fitNames, fittedWidth, type SharedSide, sharedDay, sharedKind, sharedSides } from "./shared-match";

export interface StatsCardProps {
  match: MatchRow;
  handle: string;
  /**
   * Makes the panel slightly translucent, so that the photo still shows through.
   */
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
  // The panel's colour has to be written with six hex digits, since TRANSLUCENT is appended to it
  // as the alpha; off a photo nothing is appended.
  const { fallback } = useGlas();
  const sides = sharedSides(match);
  // Shown only while there are no figures, and left out when it is 0.
  const duration = matchDuration(match);
  // A pair becomes one label such as "Eva / Ida" for the comparison, whereas the score board gives
  // each name its own line.
  const [a = "A", b = "B"] = sides.map(({ names }) => names.join(" / "));
  return (
    <View
      className="gap-5 rounded-[22px] p-5"
      style={{ backgroundColor: fallback.active + (isOnPhoto ? TRANSLUCENT : "") }}
    >
      <View className="flex-row justify-between gap-3">
        <Txt variant="label">{dotted(t("live.tabMatch"), sharedDay(match, lang))}</Txt>
        <Txt variant="label" className="shrink text-right">
          {sharedKind(match, t)}
        </Txt>
      </View>
      <ScoreBoard match={match} />
      {figures ? (
        <>
          <View className="gap-3">
            <Txt variant="label">{dotted(t("matchDetail.statistics"), scope)}</Txt>
            <StatsCompare
              dense
              a={figures.P1}
              b={figures.P2}
              nameA={a}
              nameB={b}
              advanced={match.advanced_stats}
            />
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

/** Those of the screen, the card and the score board, the winner's dot and the gaps. */
const MARGINS = 142;
const SET_WIDTH = 34;
const AVATAR_SIZE = 28;
/**
 * Smallest and largest size of a name; the const assertion keeps it a pair, as fitNames demands.
 */
const NAME_SIZES = [9.5, 13] as const;

/**
 * Subtracts everything of fixed width from the screen and fits the names to the rest. Two sets of
 * a singles on a screen of 360 or more take 2 * 34 and the avatar 28 + 8, which leaves 360 - 142 -
 * 104 = 114 for the names. At the full size of 13 that is enough for 13 letters.
 */
function ScoreBoard({ match }: { match: MatchRow }) {
  const { width } = useWindowDimensions();
  const sides = sharedSides(match);
  // The figures of a long match need the place, and a pair has no initials.
  const hasAvatars = sides.every(({ names, sets }) => names.length < 2 && sets.length < 3);
  // Four or five sets get narrower columns: five take 130 instead of 170 and leave 88 for the
  // names. The first side can speak for both, because sharedSides gives them the same number of
  // sets.
  const setWidth = sides[0]!.sets.length > 3 ? 26 : SET_WIDTH;
  // The 8 is the margin to the right of the avatar in PlayerScoreRow.
  const figures = sides[0]!.sets.length * setWidth + (hasAvatars ? AVATAR_SIZE + 8 : 0);
  const room = fittedWidth(width) - MARGINS - figures;
  const fitted = fitNames(sides, room, NAME_SIZES);
  return (
    <ShareSurface radius={16} className="px-3 py-1.5">
      {fitted.sides.map((side) => (
        <PlayerScoreRow key={side.side} {...side} {...{ hasAvatars, setWidth }} size={fitted.size} />
      ))}
    </ShareSurface>
  );
}

/**
 * The last three are decided once for the whole board, so that the columns of both rows line up.
 */
interface PlayerScoreRowProps extends SharedSide {
  hasAvatars: boolean;
  setWidth: number;
  /** Of the names. */
  size: number;
}

/**
 * Without a winner neither side is the loser, so both names keep their full strength and no dot is
 * drawn. Where there is an avatar, names holds at most one name, since hasAvatars rules out pairs.
 */
function PlayerScoreRow({ names, sets, isWinner, isLoser, hasAvatars, setWidth, size }: PlayerScoreRowProps) {
  const { ink } = useGlas();
  const textInk = useTextInk();
  return (
    <View className="flex-row items-center">
      {hasAvatars ? (
        <View className="mr-2">
          <Avatar name={names.join()} size={AVATAR_SIZE} initialenAnzahl={2} dim={isLoser} />
        </View>
      ) : null}
      <View className="min-w-0 flex-1 flex-row items-center gap-2 pr-2">
        <View className="min-w-0 shrink">
          {names.map((name, i) => (
            <Text
              key={i}
              allowFontScaling={false}
              numberOfLines={1}
              className="font-manrope-bold uppercase leading-[17px] tracking-[0.08em]"
              style={{ color: textInk(isLoser ? 0.55 : 1), fontSize: size }}
            >
              {name}
            </Text>
          ))}
        </View>
        {isWinner ? <View className="size-1.5 rounded-full" style={{ backgroundColor: ink }} /> : null}
      </View>
      {sets.map(({ games, tiebreak, isLost }, i) => (
        <View key={i} className="items-start" style={{ minWidth: setWidth }}>
          <ScoreCell value={games} sup={tiebreak} won={!isLost} size={28} />
        </View>
      ))}
    </View>
  );
}
