import { useState } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { type AxisMark, achsenAuswahl, achsenEinzug } from "./axis";

const MARKE_BREITE = 64;
const SCHRIFT = "text-[10px] leading-[14px]";

export interface MonatsAchseProps {
  /** Month names, spread evenly under the plot. */
  labels?: readonly string[];
  /** Month names at places of their own, instead of `labels`. */
  marken?: readonly AxisMark[];
  max?: number;
  /** Those of the chart above, so that both plots line up. */
  decimals?: number;
}

/** The months under a line chart. Screen readers get them with the values instead. */
export function MonatsAchse({ labels = [], marken, max = 4, decimals = 0 }: MonatsAchseProps) {
  if (marken) return marken.length ? <Marken marken={marken} decimals={decimals} /> : null;
  const auswahl = achsenAuswahl(labels, max);
  if (!auswahl.length) return null;
  const { links, rechts } = achsenEinzug(decimals);
  return (
    <View
      className="flex-row justify-between"
      style={{ paddingLeft: links, paddingRight: rechts }}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      {auswahl.map((label, i) => (
        <GTxt key={i} variant="vaMeta" className={SCHRIFT} numberOfLines={1}>
          {label}
        </GTxt>
      ))}
    </View>
  );
}

function Marken({ marken, decimals }: { marken: readonly AxisMark[]; decimals: number }) {
  const [breite, setBreite] = useState(0);
  const { links, rechts } = achsenEinzug(decimals);
  const plot = Math.max(1, breite - links - rechts);
  const platz = (anteil: number) =>
    Math.min(Math.max(0, links + anteil * plot - MARKE_BREITE / 2), Math.max(0, breite - MARKE_BREITE));
  return (
    <View
      className="h-[14px]"
      onLayout={({ nativeEvent }) => setBreite(nativeEvent.layout.width)}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      {breite > 0 &&
        marken.map(({ label, anteil }, i) => (
          <GTxt
            key={i}
            variant="vaMeta"
            className={`${SCHRIFT} absolute text-center`}
            style={{ left: platz(anteil), width: MARKE_BREITE }}
            numberOfLines={1}
          >
            {label}
          </GTxt>
        ))}
    </View>
  );
}
