import { Text, useWindowDimensions, View } from "react-native";
import type { BallSituation, PlayerSlot, ScoreState } from "@/engine/types";
import { useT } from "@/i18n/provider";
import { TABULAR, vorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { FitText } from "@/ui/primitives/fit-text";
import { Spoken } from "@/ui/primitives/spoken";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { badgeOf, nameLines, type SetCell, SMALLEST_NAME, setCells } from "./score-lines";

export interface ScoreBoardProps {
  state: ScoreState;
  /** The players from top to bottom. */
  order: readonly PlayerSlot[];
  nameOf: (player: PlayerSlot) => string;
}

/** The score, to be read from the baseline. Everything keeps its place from point to point. */
export function ScoreBoard({ state, order, nameOf }: ScoreBoardProps) {
  const badge = badgeOf(state);
  return (
    <GlassPanel tier="active" radius={22} className="px-4 pt-2 pb-1.5">
      <View className="h-5 justify-center">{badge ? <Badge {...badge} nameOf={nameOf} /> : null}</View>
      {order.map((player, row) => (
        <View key={player} className={row > 0 ? "border-gline-hair border-t" : ""}>
          <PlayerLine state={state} player={player} name={nameOf(player)} />
        </View>
      ))}
    </GlassPanel>
  );
}

function Badge({ kind, player, count, nameOf }: BallSituation & Pick<ScoreBoardProps, "nameOf">) {
  const t = useT();
  const name = nameOf(player);
  const text = {
    match: () => t("live.matchBall", { name }),
    set: () => t("live.setPoint", { name }),
    break: () => (count > 1 ? t("live.breakPoints", { count }) : t("live.breakPoint")),
    game: () => "",
  }[kind]();
  return (
    <GTxt
      variant="vaMeta"
      className="font-manrope-extrabold text-gaccent uppercase tracking-[0.08em]"
      numberOfLines={1}
    >
      {text}
    </GTxt>
  );
}

// The digits are large already; larger ones would push the names out.
const DIGITS = { allowFontScaling: false } as const;

/** As large as the screen leaves room for beside the keys. */
function useRowHeight(): number {
  const { height } = useWindowDimensions();
  return Math.min(80, Math.max(52, height * 0.12 - 28));
}

const LARGEST_NAME = 1.15;
const NAME_LINE = 19;
const SERVE_LINE = 15;

/** How much larger the system's text size makes the names: two lines of them leave room for the second serve's. */
function useNameScale(): number {
  const { fontScale } = useWindowDimensions();
  const room = (useRowHeight() - SERVE_LINE) / (2 * NAME_LINE);
  return Math.min(fontScale, LARGEST_NAME, Math.max(1, room));
}

/** The width of a letter that can just be read. */
const LETTER = 7;
/** Those of the screen and of the board, the serve's dot and the gaps. */
const MARGINS = 90;

/** How many letters find room beside the score. */
function useLetters(sets: number, pointsWidth: number, scale: number): number {
  const { width } = useWindowDimensions();
  const setsWidth = sets * (SET_CLASSES[SET_SIZES[sets] ?? "small"].width + 2);
  return (width - MARGINS - pointsWidth - setsWidth) / (LETTER * scale);
}

function PlayerLine({ state, player, name }: { state: ScoreState; player: PlayerSlot; name: string }) {
  const t = useT();
  const { ink, tinte } = useGlas();
  const height = useRowHeight();
  const fontSize = height * 0.9;
  const pointsWidth = fontSize * 1.35;
  const serves = state.server === player;
  const isSecond = serves && state.serveNumber === 2;
  const cells = setCells(state, player);
  const scale = useNameScale();
  const letters = useLetters(cells.length, pointsWidth, scale);
  const nameHeight = NAME_LINE * scale * (name.length > letters * SMALLEST_NAME ? 2 : 1);
  const points = state.gameDisplay[player];
  const spoken = vorlese(
    name,
    serves && t("live.serving"),
    isSecond && t("live.secondServe"),
    ...cells.map(({ count }) => count),
    points,
  );
  return (
    <Spoken label={spoken} className="flex-row items-center gap-2" style={{ height }}>
      <View className="min-w-0 flex-1">
        <View className="flex-row items-center gap-2">
          <View className={`size-2.5 rounded-full ${serves ? "bg-gaccent" : "bg-transparent"}`} />
          <View className="min-w-0 flex-1">
            <Name name={name} letters={letters} scale={scale} color={serves ? ink : tinte(0.8)} />
          </View>
        </View>
        <SecondServe isNow={isSecond} hangs={height - nameHeight >= 2 * SERVE_LINE} />
      </View>
      <View className="flex-row gap-0.5">
        {cells.map((cell, index) => (
          <SetCount key={index} {...cell} size={SET_SIZES[cells.length] ?? "small"} />
        ))}
      </View>
      <Text
        {...DIGITS}
        className="text-right font-manrope-bold"
        style={[
          TABULAR,
          { color: serves ? ink : tinte(0.75), fontSize, lineHeight: height, width: pointsWidth },
        ]}
      >
        {points}
      </Text>
    </Spoken>
  );
}

interface NameProps {
  name: string;
  letters: number;
  scale: number;
  color: string;
}

function Name({ name, letters, scale, color }: NameProps) {
  const text = {
    variant: "vaSection",
    className: "leading-[19px]",
    style: { color },
    maxFontSizeMultiplier: Math.max(1, scale),
  } as const;
  const lines = nameLines(name, letters);
  if (lines.length === 1) {
    return (
      <GTxt {...text} numberOfLines={2}>
        {name}
      </GTxt>
    );
  }
  return lines.map((line, index) => (
    <FitText {...text} key={index} min={SMALLEST_NAME}>
      {line}
    </FitText>
  ));
}

/**
 * Hangs below the name, which stands beside the middle of the digits and stays there after a fault. Where the row is too
 * low for that, its line is kept free.
 */
function SecondServe({ isNow, hangs }: { isNow: boolean; hangs: boolean }) {
  const t = useT();
  return (
    <View
      className={`pl-[18px] ${hangs ? "absolute inset-x-0 top-full" : ""}`}
      style={{ height: SERVE_LINE }}
    >
      {isNow ? (
        <GTxt
          variant="vaMeta"
          className="font-manrope-bold text-gaccent"
          numberOfLines={1}
          maxFontSizeMultiplier={1}
        >
          {t("live.secondServe")}
        </GTxt>
      ) : null}
    </View>
  );
}

/** By how many sets have to stand beside each other. */
const SET_SIZES: Partial<Record<number, keyof typeof SET_CLASSES>> = { 1: "large", 2: "large", 3: "medium" };
const SET_CLASSES = {
  large: { width: 36, digits: "text-[42px] leading-[50px]" },
  medium: { width: 32, digits: "text-[32px] leading-[40px]" },
  small: { width: 24, digits: "text-[24px] leading-[32px]" },
};

function SetCount({ count, tiebreak, isLost, size }: SetCell & { size: keyof typeof SET_CLASSES }) {
  const color = useTextInk()(isLost ? 0.55 : 1);
  const { width, digits } = SET_CLASSES[size];
  return (
    <View className="flex-row justify-center" style={{ minWidth: width }}>
      <Text {...DIGITS} className={`font-manrope-semibold ${digits}`} style={[TABULAR, { color }]}>
        {count}
      </Text>
      {tiebreak === null ? null : (
        <Text
          {...DIGITS}
          className="font-manrope-bold text-[12px] leading-[16px]"
          style={[TABULAR, { color }]}
        >
          {tiebreak}
        </Text>
      )}
    </View>
  );
}
