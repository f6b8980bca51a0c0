import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { SILENT } from "@/ui/primitives/spoken";
import { useGlas } from "@/ui/theme/theme";
import { percentOf, type Span, scaleShare } from "./scale-share";

export interface ScaleBarProps {
  value: number | null;
  min: number;
  max: number;
  /** Whether the low end is the better one. */
  lowerBetter?: boolean;
  /** What stands under the ends, in place of their values. */
  minLabel?: string;
  maxLabel?: string;
  caption?: string;
  /** The part that can be reached; the rest is shaded. */
  gesperrt?: Span;
  /** A part to point out. */
  band?: Span;
}

/** A value on the scale that it belongs to. */
export function ScaleBar({
  value,
  min,
  max,
  lowerBetter = false,
  minLabel = String(min),
  maxLabel = String(max),
  caption,
  gesperrt,
  band,
}: ScaleBarProps) {
  const { tinte, grund } = useGlas();
  const share = (at: number) => scaleShare(at, min, max);
  const shade = { backgroundColor: grund(0.7) };
  return (
    <View className="gap-1.5">
      <View className="h-2 flex-row overflow-hidden rounded-full bg-gtrack" {...SILENT}>
        {value === null ? null : <Filling share={share(value)} />}
        {band ? (
          <View
            className="absolute inset-y-0"
            style={{
              left: percentOf(share(band.von)),
              width: percentOf(Math.max(0, share(band.bis) - share(band.von))),
              backgroundColor: tinte(0.3),
            }}
          />
        ) : null}
        {gesperrt ? (
          <>
            <View
              className="absolute inset-y-0 left-0"
              style={[shade, { width: percentOf(share(gesperrt.von)) }]}
            />
            <View
              className="absolute inset-y-0 right-0"
              style={[shade, { width: percentOf(1 - share(gesperrt.bis)) }]}
            />
          </>
        ) : null}
      </View>
      <View className="flex-row justify-between gap-3">
        <GTxt variant="vaMeta" className="shrink">
          {lowerBetter ? `${minLabel} ↑` : minLabel}
        </GTxt>
        <GTxt variant="vaMeta" className="shrink text-right">
          {lowerBetter ? maxLabel : `${maxLabel} ↑`}
        </GTxt>
      </View>
      {caption ? <GTxt variant="vaSub">{caption}</GTxt> : null}
    </View>
  );
}

/** Up to the value, its mark, and the rest. */
function Filling({ share }: { share: number }) {
  const { ink, tinte } = useGlas();
  // Neither side may vanish, or the mark would leave the bar at its ends.
  const part = (size: number) => ({ flexGrow: Math.max(0.0001, size), flexBasis: 0 });
  return (
    <>
      <View style={[part(share), { backgroundColor: tinte(0.45) }]} />
      <View className="w-[3px]" style={{ backgroundColor: ink }} />
      <View style={part(1 - share)} />
    </>
  );
}
