/*
 * Draws two still pictures: a tennis court that takes the free height of its column, and a ball's
 * flight above the wordmark. Both get their line colours from the theme and are hidden from screen
 * readers, the wordmark itself is not.
 */
import { View } from "react-native";
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from "react-native-svg";
import { Wordmark } from "@/ui/kit/wordmark";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";

// A tennis court as seen by someone who stands behind its baseline.
const COURT =
  "M5 201L143 0M385 201L247 0M52 201L156 0M338 201L234 0M5 201L385 201M143 0L247 0M106 96L284 96M148 15L242 15M195 96L195 15M195 201L195 184";
/**
 * Apart from COURT because it has an even colour and a thicker line. At y 43 the outer sidelines
 * are at about 113.5 and 276.5, so the net reaches 13.5 units past each.
 */
const NET = "M100 43L290 43";

/** The court at the foot of the screen, as far as there is room for it. */
export function CourtFloor() {
  // The drawing keeps its size and sits at the bottom, so a lack of room cuts the far end: with
  // 120 of 201 units, y 81 to 201 stays.
  const { ink, tinte } = useGlas();
  return (
    <View className="-mx-4 min-h-10 grow basis-0 items-center justify-end overflow-hidden" aria-hidden>
      <Svg width={390} height={201} viewBox="0 0 390 201">
        <Defs>
          <LinearGradient id="court-fade" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="201">
            <Stop offset="0" stopColor={ink} stopOpacity={0.03} />
            <Stop offset="1" stopColor={ink} stopOpacity={0.28} />
          </LinearGradient>
        </Defs>
        <Path d={COURT} stroke="url(#court-fade)" strokeWidth={1.5} fill="none" />
        <Path d={NET} stroke={tinte(0.12)} strokeWidth={2} />
      </Svg>
    </View>
  );
}

/** The wordmark with a ball lobbed over it. */
export function Lob() {
  const { tinte } = useGlas();
  return (
    <View className="items-center">
      <Svg width={180} height={54} viewBox="0 0 180 54" aria-hidden>
        <Path
          d="M4 52Q78 -34 152 30"
          stroke={tinte(0.4)}
          strokeWidth={1.5}
          strokeDasharray="1 6"
          strokeLinecap="round"
          fill="none"
        />
        <Circle cx={158} cy={36} r={8} fill={colors.gold} />
        <Path
          d="M152.5 30.5Q158 36 152 41.5M163.5 30.5Q158 36 164 41.5"
          stroke="#fff"
          strokeWidth={1.2}
          fill="none"
        />
      </Svg>
      <Wordmark size={30} />
    </View>
  );
}
