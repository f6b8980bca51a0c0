/*
 * Draws a share from 0 to 1 as a circle, either large in a panel with its texts or small on its
 * own. Both go through one component that clamps the share and lays an arc over a track. It
 * returns bare circles, so it must stand inside an Svg whose side is the `groesse` it gets. The
 * large ring builds its content once and then wraps it in a plain or a pressable panel.
 */
import { View } from "react-native";
import Svg, { Circle, Text } from "react-native-svg";
import { clamp } from "@/common/numbers";
import { GlassPanel, GlassPressable } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useAccent, useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { glassFonts } from "@/ui/theme/tokens";

/**
 * Half of the stroke lies outside the radius, so `radius + strich / 2` has to stay within `groesse
 * / 2`: the large ring reaches 62 + 4.5 = 66.5 of 75.
 */
interface RingProps {
  anteil: number;
  groesse: number;
  radius: number;
  strich: number;
}

/** A track and, from the top clockwise, the share of it that is done. */
function Ring({ anteil, groesse, radius, strich }: RingProps) {
  const { track } = useGlas();
  const accent = useAccent();
  const mitte = groesse / 2;
  // The arc is a single dash of this length times the share: radius 62 gives about 389.6, so a
  // share of 0.25 is a dash of 97.4. The gap is a whole circumference long, which keeps a second
  // dash from starting.
  const circumference = 2 * Math.PI * radius;
  const voll = clamp(anteil, 0, 1);
  const circle = { cx: mitte, cy: mitte, r: radius, strokeWidth: strich, fill: "none" };
  // With round caps a dash of length 0 could still show as a dot, so a share of 0 draws the track
  // alone. An SVG circle starts at three o'clock, hence the turn by -90 degrees.
  return (
    <>
      <Circle {...circle} stroke={track} />
      {voll > 0 ? (
        <Circle
          {...circle}
          stroke={accent}
          strokeLinecap="round"
          strokeDasharray={`${circumference * voll} ${circumference}`}
          transform={`rotate(-90 ${mitte} ${mitte})`}
        />
      ) : null}
    </>
  );
}

export interface RingFigure {
  wert: string;
  label: string;
}

export interface HeroRingProps {
  /** 0 to 1 */
  anteil: number;
  wert: string;
  sub: string;
  label: string;
  fussLinks?: RingFigure;
  fussRechts?: RingFigure;
  onPress?: () => void;
}

/** A large progress ring with its value inside, in a panel. */
export function HeroRing({ anteil, wert, sub, label, fussLinks, fussRechts, onPress }: HeroRingProps) {
  const glas = useGlas();
  const textInk = useTextInk();
  // Either figure may be missing, and one alone stands in the middle. Their labels serve as keys,
  // so the two must differ.
  const fuss = [fussLinks, fussRechts].filter((paar) => paar !== undefined);
  const vorlese = [label, wert, sub, ...fuss.map((paar) => `${paar.wert} ${paar.label}`)].filter(Boolean);
  const surface = {
    tier: "active",
    radius: 28,
    className: "p-5",
    accessibilityLabel: vorlese.join(", "),
  } as const;
  const inhalt = (
    <>
      <View className="flex-row items-center justify-between gap-2">
        <GTxt variant="label" className="flex-1">
          {label}
        </GTxt>
        {onPress ? <Icon name="chevron-right" size={16} color={glas.tinte(0.4)} /> : null}
      </View>
      <View className="items-center py-3">
        <Svg width={150} height={150}>
          <Ring anteil={anteil} groesse={150} radius={62} strich={9} />
          <Text x={75} y={74} textAnchor="middle" fontSize={34} fontFamily={glassFonts.bold} fill={glas.ink}>
            {wert}
          </Text>
          <Text
            x={75}
            y={96}
            textAnchor="middle"
            fontSize={12}
            fontFamily={glassFonts.regular}
            fill={textInk(0.55)}
          >
            {sub}
          </Text>
        </Svg>
      </View>
      {fuss.length ? (
        <View className="flex-row flex-wrap justify-center gap-x-6 gap-y-1">
          {fuss.map((paar) => (
            <View key={paar.label} className="flex-row items-baseline gap-1.5">
              <GTxt variant="scoreSm" className="font-manrope-bold">
                {paar.wert}
              </GTxt>
              <GTxt variant="caption">{paar.label}</GTxt>
            </View>
          ))}
        </View>
      ) : null}
    </>
  );
  if (!onPress) {
    return (
      <GlassPanel {...surface} accessible>
        {inhalt}
      </GlassPanel>
    );
  }
  return (
    <GlassPressable {...surface} onPress={onPress}>
      {inhalt}
    </GlassPressable>
  );
}

/**
 * At 38 the radius is 15 and the stroke ends at 17, 2 short of the edge. A size of 8 or less
 * leaves no radius.
 */
export function MiniRing({ anteil, size = 38 }: { anteil: number; size?: number }) {
  return (
    <Svg width={size} height={size}>
      <Ring anteil={anteil} groesse={size} radius={size / 2 - 4} strich={4} />
    </Svg>
  );
}
