/*
 * Draws a round badge medal as SVG and, beneath it, the badge's name and a line of progress. The
 * disc can stand alone and needs just a key, the earned flag and a count; the full medal wraps
 * that disc and becomes touchable when it is handed a press handler. Pictogram and count bubble
 * scale with the requested size, while the two rings keep fixed distances from the edge.
 */
import { View } from "react-native";
import Svg, { Circle, G, Text } from "react-native-svg";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useAccent } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { glasDunkel, glassFonts } from "@/ui/theme/tokens";
import type { BadgeFamily, BadgeKey } from "./badges";
import { Pikto } from "./pictogram";

/**
 * The size at which the scale is 1. A disc of 36 gives 0.5, so the pictogram's 24 units shrink to
 * 12.
 */
const MEDAL_SIZE = 72;

export interface ShelfEntry {
  key: BadgeKey;
  titel: string;
  wert?: string | null;
  verdient: boolean;
  /** The shelf's own when missing. */
  familie?: BadgeFamily;
  /** How often it was earned. */
  zahl?: number;
}

export interface MedalDiscProps {
  /**
   * The key is a plain string here, so a disc can be drawn for a key that is no BadgeKey; Pikto
   * then falls back to a dot.
   */
  stand: Pick<ShelfEntry, "verdient" | "zahl"> & { key: string };
  size?: number;
}

/** The medal itself; while it is not earned, only its outline. */
export function MedaillenScheibe({ stand: { key, verdient, zahl = 1 }, size = MEDAL_SIZE }: MedalDiscProps) {
  const { tinte, ink } = useGlas();
  const accent = useAccent();
  const middle = size / 2;
  const scale = size / MEDAL_SIZE;
  // Shared by both rings. At 72 their radii are 34 and 29; the insets of 2 and 7 do not scale, so
  // a size of 14 or less leaves the inner ring no radius.
  const ring = { cx: middle, cy: middle, fill: "none", strokeDasharray: verdient ? undefined : "3 3" };
  return (
    <Svg width={size} height={size}>
      <Circle {...ring} r={middle - 2} strokeWidth={1.5} stroke={verdient ? accent : tinte(0.22)} />
      <Circle {...ring} r={middle - 7} strokeWidth={1} stroke={tinte(verdient ? 0.35 : 0.14)} />
      <G transform={`translate(${middle - 12 * scale} ${middle - 12 * scale}) scale(${scale})`}>
        <Pikto art={key} farbe={verdient ? ink : tinte(0.3)} />
      </G>
      {verdient && zahl > 1 ? <CountBubble zahl={zahl} size={size} /> : null}
    </Svg>
  );
}

/**
 * Sits in the lower right corner. At 72 the centre is 61 and the radius 9, so the bubble ends at
 * 70, inside the drawing. The text's y is its baseline, hence 3.5 units below the centre to make
 * the digits look centred.
 */
function CountBubble({ zahl, size }: { zahl: number; size: number }) {
  const scale = size / MEDAL_SIZE;
  const middle = size - 11 * scale;
  return (
    <>
      <Circle cx={middle} cy={middle} r={9 * scale} fill={glasDunkel.aurora.teal} />
      <Text
        x={middle}
        y={size - 7.5 * scale}
        textAnchor="middle"
        fontSize={10 * scale}
        fontFamily={glassFonts.bold}
        fill={glasDunkel.ctaInk}
      >
        {`×${zahl}`}
      </Text>
    </>
  );
}

export interface MedalProps {
  stand: ShelfEntry;
  size?: number;
  onPress?: () => void;
}

/** A medal with its name and how far the player is. Medals of one row line up. */
export function Medaille({ stand, size = MEDAL_SIZE, onPress }: MedalProps) {
  const { tinte } = useGlas();
  const { titel, wert, verdient } = stand;
  // Both texts reserve their height: 30 is two lines of 15, and a missing or empty wert becomes a
  // blank. Without that, a short title or no progress would shift a medal against its neighbours.
  const content = (
    <>
      <MedaillenScheibe stand={stand} size={size} />
      <GTxt
        variant="caption"
        className="mt-1.5 min-h-[30px] text-center text-[11px] leading-[15px]"
        style={verdient ? undefined : { color: tinte(0.4) }}
        numberOfLines={2}
      >
        {titel}
      </GTxt>
      <GTxt
        variant="caption"
        className="min-h-4 leading-[16px]"
        style={[
          { fontVariant: ["tabular-nums"], color: tinte(verdient ? 0.8 : 0.35) },
          verdient && { fontFamily: glassFonts.bold },
        ]}
        numberOfLines={1}
      >
        {wert || " "}
      </GTxt>
    </>
  );
  // Shared by the plain and the touchable variant, so adding a handler does not change the width:
  // 88 for a disc of 72.
  const box = { className: "items-center", style: { width: size + 16 } };
  if (!onPress) return <View {...box}>{content}</View>;
  return (
    <Touchable {...box} accessibilityLabel={titel} onPress={onPress}>
      {content}
    </Touchable>
  );
}
