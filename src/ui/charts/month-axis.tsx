import { useState } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { type AxisMark, achsenAuswahl, achsenEinzug } from "./axis";

const MARK_WIDTH = 64;
const FONT = "text-[10px] leading-[14px]";

export interface MonthAxisProps {
  /** Month names, spread evenly under the plot. */
  labels?: readonly string[];
  /** Month names at places of their own, instead of `labels`. */
  marken?: readonly AxisMark[];
  max?: number;
  /** Those of the chart above, so that both plots line up. */
  decimals?: number;
}

/** The months under a line chart. Screen readers get them with the values instead. */
export function MonatsAchse({ labels = [], marken, max = 4, decimals = 0 }: MonthAxisProps) {
  if (marken) return marken.length ? <Marks marken={marken} decimals={decimals} /> : null;
  const auswahl = achsenAuswahl(labels, max);
  if (!auswahl.length) return null;
  const { links, rechts } = achsenEinzug(decimals);
  return (
    <View
      className="flex-row justify-between gap-x-2"
      style={{ paddingLeft: links, paddingRight: rechts }}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      {auswahl.map((label, i) => (
        // Month and year stand one below the other when the text is large.
        <GTxt key={i} variant="vaMeta" className={`${FONT} shrink`} numberOfLines={2}>
          {label}
        </GTxt>
      ))}
    </View>
  );
}

function Marks({ marken, decimals }: { marken: readonly AxisMark[]; decimals: number }) {
  const [width, setWidth] = useState(0);
  const { links, rechts } = achsenEinzug(decimals);
  const plot = Math.max(1, width - links - rechts);
  const platz = (anteil: number) =>
    Math.min(Math.max(0, links + anteil * plot - MARK_WIDTH / 2), Math.max(0, width - MARK_WIDTH));
  return (
    <View
      className="h-[14px]"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      {width > 0 &&
        marken.map(({ label, anteil }, i) => (
          <GTxt
            key={i}
            variant="vaMeta"
            className={`${FONT} absolute text-center`}
            style={{ left: platz(anteil), width: MARK_WIDTH }}
            numberOfLines={1}
          >
            {label}
          </GTxt>
        ))}
    </View>
  );
}
