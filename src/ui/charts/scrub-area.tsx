import { useLayoutEffect, useRef, useState } from "react";
import { type GestureResponderEvent, PanResponder, View } from "react-native";
import { nearestPoint, type ValuePoint } from "./line-chart-scale";

export type OnScrub = (index: number, art: "tipp" | "zieh") => void;

/** From here on a finger moves sideways for sure. A phone's page does not scroll any more once a move is taken. */
const SIDEWAYS = 8;

/** Lies over a chart and reports the point under a finger. A move up or down scrolls the page. */
export function ScrubArea({ points, onScrub }: { points: readonly ValuePoint[]; onScrub: OnScrub }) {
  const current = useRef({ points, onScrub });
  useLayoutEffect(() => {
    current.current = { points, onScrub };
  });
  const [{ drag, touch }] = useState(() => {
    const report = ({ nativeEvent }: GestureResponderEvent, art: "tipp" | "zieh") => {
      const point = nearestPoint(current.current.points, nativeEvent.locationX);
      if (point) current.current.onScrub(point.index, art);
    };
    return {
      drag: PanResponder.create({
        onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > Math.max(SIDEWAYS, Math.abs(dy)),
        onPanResponderTerminationRequest: () => false,
        onPanResponderGrant: (event) => report(event, "zieh"),
        onPanResponderMove: (event) => report(event, "zieh"),
      }).panHandlers,
      touch: {
        onStartShouldSetResponder: () => true,
        onResponderGrant: (event: GestureResponderEvent) => report(event, "tipp"),
      },
    };
  });
  // Two views, because one that has taken the touch cannot take the move as well.
  return (
    <View className="absolute inset-0 touch-pan-y" {...drag}>
      <View className="flex-1" {...touch} />
    </View>
  );
}
