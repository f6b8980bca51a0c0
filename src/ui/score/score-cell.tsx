import { View } from "react-native";
import { TABULAR } from "@/ui/display";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { PlainText } from "@/ui/primitives/plain-text";
import { useTextInk } from "@/ui/theme/readable-colours";
import { colors } from "@/ui/theme/tokens";

export interface ScoreCellProps {
  value: string;
  /** Tie-break points, raised behind the value. */
  sup?: string | null;
  won: boolean;
  /** 28 gives the larger face of share images. */
  size?: number;
}

// Both rows of a tile line up by the cell's fixed height, which a larger text would leave.
const SCALING_MAX = 1.25;

/** One count of a set. */
export function ScoreCell({ value, sup, won, size = 26 }: ScoreCellProps) {
  const glass = useGlassSkin();
  const textInk = useTextInk();
  const font = glass ? "font-manrope" : "font-lexend";
  const farbe = glass ? textInk(won ? 1 : 0.7) : won ? colors.white : colors.muted;
  return (
    <View className="h-11 flex-row items-center justify-center">
      <PlainText
        maxFontSizeMultiplier={SCALING_MAX}
        className={`leading-[34px] ${size === 28 ? "text-[28px]" : "text-[26px]"} ${font}`}
        style={[TABULAR, { color: farbe }]}
      >
        {value}
      </PlainText>
      {sup ? (
        <PlainText
          maxFontSizeMultiplier={SCALING_MAX}
          className={`self-start text-[10px] ${font}`}
          style={[TABULAR, { color: glass ? textInk(0.45) : colors.faint }]}
        >
          {sup}
        </PlainText>
      ) : null}
    </View>
  );
}
