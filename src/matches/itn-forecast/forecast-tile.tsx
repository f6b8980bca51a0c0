/*
 * Draws one outcome of a forecast: a heading with the winning names, then a row per player with
 * the change and the resulting ITN. The figures arrive computed in the outcome and are only
 * formatted and coloured here. The skin picks the container, glass panel or bordered tile, around
 * the same content, and `won` highlights it.
 */
import { View } from "react-native";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Txt } from "@/ui/kit/text";
import { itnDeltaStil } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import type { ForecastLine, ForecastOutcome } from "./forecast";

/** What one outcome does to everybody's ITN. */
export function ForecastTile({ outcome, won = false }: { outcome: ForecastOutcome; won?: boolean }) {
  const t = useT();
  const glass = useGlassSkin();
  const content = (
    <>
      <Txt variant="label" className={won ? (glass ? "text-gink" : "text-gold") : ""}>
        {t("itn.ifWins", { name: outcome.names })}
      </Txt>
      {outcome.lines.map((line, i) => (
        <Line key={i} {...line} />
      ))}
    </>
  );
  if (glass) {
    return (
      <GlassPanel tier={won ? "active" : "mid"} radius={16} className="gap-1.5 p-3">
        {content}
      </GlassPanel>
    );
  }
  // The border is transparent rather than absent when not won, so highlighting does not shift the
  // layout.
  return (
    <View className={`gap-1.5 rounded-tile border bg-tile p-3 ${won ? "border-gold" : "border-transparent"}`}>
      {content}
    </View>
  );
}

/**
 * `itn` is the value after the change, already held to the scale, so the two need not add up: from
 * 1.02 a change of −0.070 shows 1,000.
 */
function Line({ name, change, itn }: ForecastLine) {
  const semantik = useSemantik();
  const after = `→ ${fmtItn(itn)}`;
  return (
    // A long name keeps its line, and the figures move below it.
    <View className="flex-row flex-wrap items-baseline gap-x-2">
      <Txt variant="bodySmall" className="grow">
        {name}
      </Txt>
      <View className="ml-auto flex-row gap-2">
        <Txt variant="bodySmall" style={[{ fontVariant: ["tabular-nums"] }, itnDeltaStil(change, semantik)]}>
          {fmtItnDelta(change)}
        </Txt>
        <Txt variant="bodySmall" style={{ fontVariant: ["tabular-nums"] }}>
          {after}
        </Txt>
      </View>
    </View>
  );
}
