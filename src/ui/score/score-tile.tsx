/*
 * Shows a result as a tile, with two rows of names on the left and one column of counts per set on
 * the right. The score text is parsed into columns, from which the winner follows unless the
 * caller names one; the losing name is then dimmed. A text that yields no columns is shown as it
 * is written, without names. The tile and each name can be pressed independently of each other,
 * depending on which handlers are passed.
 */
import { View } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Avatar } from "@/ui/kit/avatar";
import { Tile } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { colors } from "@/ui/theme/tokens";
import { ScoreCell } from "./score-cell";
import { parseScoreSummary, siegerSeite } from "./score-summary";

export interface ScoreTileProps {
  nameA: string;
  nameB: string;
  uriA?: string | null;
  uriB?: string | null;
  scoreSummary: string;
  /** Counts before what the score says. */
  wonA?: boolean | null;
  onPress?: () => void;
  /**
   * Has an effect only if the score yields columns, since no names are drawn otherwise.
   */
  onPressNameA?: () => void;
  onPressNameB?: () => void;
  className?: string;
}

/** A result: both sides with their counts set by set. */
export function ScoreTile({ scoreSummary, wonA, onPress, className, ...seiten }: ScoreTileProps) {
  const { cols } = parseScoreSummary(scoreSummary);
  if (!scoreSummary) return null;
  // Matters when the columns are level: "6:4 2:3 ret." gives one to each side, so without `wonA`
  // there is no winner and neither name is dimmed.
  const sieger = siegerSeite(wonA, cols);

  // A column without a winner, such as "3:2*", shows both counts as won, because each cell only
  // asks whether the other side took it.
  const inhalt = cols.length ? (
    <View className="flex-row items-center gap-3">
      <View className="min-w-0 flex-1">
        <Player name={seiten.nameA} uri={seiten.uriA} matt={sieger === "B"} onPress={seiten.onPressNameA} />
        <Player name={seiten.nameB} uri={seiten.uriB} matt={sieger === "A"} onPress={seiten.onPressNameB} />
      </View>
      {cols.map(({ a, b, supA, supB, winner }, i) => (
        <View key={i} className="min-w-5 items-start">
          <ScoreCell value={a} sup={supA} won={winner !== "B"} />
          <ScoreCell value={b} sup={supB} won={winner !== "A"} />
        </View>
      ))}
    </View>
  ) : (
    <Txt variant="score" className="text-center">
      {scoreSummary}
    </Txt>
  );
  // `className` goes to the outermost element in both cases, so the caller's layout holds with or
  // without a press.
  if (!onPress) return <Tile className={className}>{inhalt}</Tile>;
  return (
    <Touchable className={`active:opacity-80 ${className ?? ""}`} onPress={onPress}>
      <Tile>{inhalt}</Tile>
    </Touchable>
  );
}

interface PlayerProps {
  name: string;
  uri?: string | null;
  /** The losing side. */
  matt: boolean;
  onPress?: () => void;
}

function Player({ name, uri, matt, onPress }: PlayerProps) {
  const glass = useGlassSkin();
  const textInk = useTextInk();
  const farbe = glass ? textInk(matt ? 0.7 : 1) : matt ? colors.muted : colors.white;
  // As high as a `ScoreCell`, which keeps each name level with its counts.
  const zeile = "h-11 flex-row items-center gap-2.5";
  const inhalt = (
    <>
      <Avatar name={name} uri={uri} size={26} dim={matt} />
      <FitText
        className={`min-w-0 shrink text-[13px] uppercase tracking-[0.06em] ${glass ? "font-manrope-semibold" : "font-lexend-semibold"}`}
        style={{ color: farbe }}
      >
        {name}
      </FitText>
    </>
  );
  if (!onPress) return <View className={zeile}>{inhalt}</View>;
  return (
    <Touchable
      accessibilityLabel={name}
      className={`self-start active:opacity-70 ${zeile}`}
      slop={6}
      onPress={onPress}
    >
      {inhalt}
    </Touchable>
  );
}
