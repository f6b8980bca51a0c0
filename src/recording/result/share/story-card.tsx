/*
 * Draws a match as a heading, two rows of names and large set figures, and a line on what made the
 * win special. The width of each set is measured first, over both sides; what the sets leave of
 * the screen goes to the names, and the same widths then go to both rows. All text shares one ink
 * and differs in opacity alone, and on a photo a gradient is drawn first so that it lies behind
 * the text.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import Svg, { Defs, LinearGradient, Rect, Stop } from "react-native-svg";
import { dotted } from "@/common/dotted";
import { fmtItnDelta } from "@/federation/rating/itn";
import { fmtDuration } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import type { MatchRow } from "@/store/types";
import { TABULAR } from "@/ui/display";
import { Wordmark } from "@/ui/kit/wordmark";
import { PlainText, type PlainTextProps } from "@/ui/primitives/plain-text";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import { matchDuration } from "../match-duration";
import {
  fitNames,
  fittedWidth,
  type SharedSet,
  type SharedSide,
  sharedDay,
  sharedKind,
  sharedSides,
} from "./shared-match";
import { siegergeschichte } from "./winner-story";

export interface StoryCardProps {
  match: MatchRow;
  /** Who shares the picture. */
  handle: string;
  ink: string;
  isOnPhoto: boolean;
}

/** A match in a few large figures, drawn over whatever lies behind it. */
export function StoryCard({ match, handle, ink, isOnPhoto }: StoryCardProps) {
  // The hooks here, useMeta among them, have to run on every render, whatever the match contains.
  const { t, lang } = useI18n();
  const { width } = useWindowDimensions();
  const sides = sharedSides(match);
  // One place for each set, measured over both sides. Both have the same number of sets, so the
  // first can set the count.
  const places = sides[0]!.sets.map((_, i) => placeOf(sides.flatMap(({ sets }) => sets[i] ?? [])));
  // With 7:6(5) 3:6 [8:10] the sets take 20 + 7 + 10, 20 + 10 and 40 + 10, together 117. On a
  // screen of 360 or more that leaves 360 - 90 - 117 = 153, enough for names of 15 letters at the
  // full size of 15.
  const room = places.reduce(
    (left, { games, tiebreak }) => left - games - tiebreak - GAP,
    fittedWidth(width) - MARGINS,
  );
  const fitted = fitNames(sides, room, NAME_SIZES);
  const heading = dotted(sharedDay(match, lang), sharedKind(match, t));
  const meta = useMeta(match);
  return (
    <View className="flex-1 justify-between p-[22px]">
      {isOnPhoto ? <Schleier /> : null}
      <View className="flex-row items-center justify-between gap-3">
        <Line
          className="min-w-0 flex-1 font-manrope-bold text-[11px] uppercase tracking-[1.4px]"
          style={{ color: ink, opacity: 0.75 }}
        >
          {heading}
        </Line>
        <Wordmark size={12} color={ink} />
      </View>
      <View className="gap-2">
        {fitted.sides.map((side) => (
          <StoryZeile key={side.side} side={side} size={fitted.size} places={places} ink={ink} />
        ))}
        {meta ? (
          <Line
            className="mt-1.5 font-manrope-medium text-[12.5px] leading-[17px]"
            style={{ color: ink, opacity: 0.8 }}
          >
            {meta}
          </Line>
        ) : null}
        <Line className="mt-1 font-manrope-medium text-[11px]" style={{ color: ink, opacity: 0.6 }}>
          {handle}
        </Line>
      </View>
    </View>
  );
}

/**
 * Holds its text to a single line, since a wrapped one would upset the computed layout. The props
 * come last, so a caller can still override that.
 */
const Line = (props: PlainTextProps) => <PlainText numberOfLines={1} {...props} />;

/** What makes the win a story: how likely it was, what it moved, how long it took. */
function useMeta(match: MatchRow): string {
  // Without a story, as in a match for fun, the chance and the step fall away and at most the
  // duration remains. A step of exactly 0 is not worded either. StoryCard leaves the line out when
  // the text is empty.
  const { t } = useI18n();
  const story = siegergeschichte(match);
  const chance = siegchanceProzent(story?.chance);
  const duration = matchDuration(match);
  return dotted(
    chance !== null && t("share.chanceVorher", { p: chance }),
    story?.bewegung && t("share.wertungBewegt", { delta: fmtItnDelta(story.bewegung) }),
    duration > 0 && fmtDuration(duration),
  );
}

/** Darkens a photo towards the figures. */
function Schleier() {
  // Pairs of offset and opacity, from top to bottom: faint behind the heading, 0.72 at the lower
  // edge where names and figures stand. The offsets also serve as keys, so they must differ.
  const stops = [
    [0, 0.05],
    [0.45, 0.15],
    [1, 0.72],
  ];
  // The view box has the 4:5 of the frame, and without a fixed aspect ratio the gradient stretches
  // over whatever size the card really has.
  return (
    <Svg
      style={StyleSheet.absoluteFill}
      width="100%"
      height="100%"
      viewBox="0 0 100 125"
      preserveAspectRatio="none"
    >
      <Defs>
        <LinearGradient id="schleier" x1="0" y1="0" x2="0" y2="1">
          {stops.map(([offset, opacity]) => (
            <Stop key={offset} offset={offset} stopColor="#000" stopOpacity={opacity} />
          ))}
        </LinearGradient>
      </Defs>
      <Rect width={100} height={125} fill="url(#schleier)" />
    </Svg>
  );
}

// --- The two rows ---

/** Those of the screen and of the card, and the winner's dot. */
const MARGINS = 90;
const NAME_SIZES = [11, 15] as const;
/**
 * Width kept for one character of the games at the 32 px that Figures draws them in; the two have
 * to change together.
 */
const FIGURE = 20;
/**
 * The same for the tiebreak points, which are drawn at 11 px.
 */
const RAISED_FIGURE = 7;
/**
 * Serves both as the gap in the row and in the room for the names, where it counts once for each
 * set.
 */
const GAP = 10;

/** The places of a set, the same in both rows so that its figures stand one below the other. */
interface SetPlace {
  games: number;
  /**
   * 0 where neither side has tiebreak points, so that such a set takes no extra room.
   */
  tiebreak: number;
}

/**
 * Null counts as 0 characters. The list must not be empty, as Math.max of nothing is -Infinity;
 * placeOf gets a set from both sides.
 */
const longest = (texts: readonly (string | null)[]): number =>
  Math.max(...texts.map((text) => text?.length ?? 0));

/**
 * The longer text decides for both rows: in [8:10] the 8 also gets the 40 that the 10 needs.
 */
const placeOf = (sets: readonly SharedSet[]): SetPlace => ({
  games: longest(sets.map(({ games }) => games)) * FIGURE,
  tiebreak: longest(sets.map(({ tiebreak }) => tiebreak)) * RAISED_FIGURE,
});

interface StoryRowProps {
  side: SharedSide;
  /** Of the names. */
  size: number;
  /**
   * In the order of the side's sets and as many as these, since the row looks them up by index.
   */
  places: readonly SetPlace[];
  ink: string;
}

function StoryZeile({ side: { names, sets, isWinner, isLoser }, size, places, ink }: StoryRowProps) {
  return (
    <View className="flex-row items-center" style={{ gap: GAP }}>
      <View className="min-w-0 flex-1 flex-row items-center gap-2">
        <View className="min-w-0 shrink">
          {names.map((name, i) => (
            <Line
              key={i}
              className="font-manrope-bold uppercase leading-[20px] tracking-[0.4px]"
              style={{ color: ink, opacity: isLoser ? 0.6 : 1, fontSize: size }}
            >
              {name}
            </Line>
          ))}
        </View>
        {isWinner ? <View className="size-1.5 rounded-full" style={{ backgroundColor: ink }} /> : null}
      </View>
      {sets.map((set, i) => (
        <Figures key={i} {...set} place={places[i]!} ink={ink} />
      ))}
    </View>
  );
}

/**
 * The tiebreak's line is drawn even when it is null: after 7:6(5) the winner's row keeps the same
 * 7 free beside its 7, and the next set stays aligned.
 */
function Figures({ games, tiebreak, isLost, place, ink }: SharedSet & { place: SetPlace; ink: string }) {
  return (
    <View className="flex-row">
      <Line
        className="text-center font-manrope-extrabold text-[32px] leading-[36px]"
        style={[TABULAR, { width: place.games, color: ink, opacity: isLost ? 0.55 : 1 }]}
      >
        {games}
      </Line>
      <Line
        className="mt-1 font-manrope-bold text-[11px] leading-[14px]"
        style={[TABULAR, { width: place.tiebreak, color: ink, opacity: 0.7 }]}
      >
        {tiebreak}
      </Line>
    </View>
  );
}
