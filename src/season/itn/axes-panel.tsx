/*
 * Draws the season's scores as a radar chart, with the previous year as a second outline where it
 * can be compared. One flag decides on both that outline and its legend entry, so they appear
 * together.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { RadarChart } from "@/ui/charts/radar-chart";
import { GTxt } from "@/ui/glass/glass-text";
import { LegendDot } from "@/ui/kit/legend-dot";
import { useGlas } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { radarSpeichen } from "../report/comparison";
import type { SeasonComparison } from "../report/types";
import { SectionHead } from "../section-head";
import { useGradeColour } from "./grade-panel";

/**
 * With fewer than three spokes the outline would enclose no area.
 */
const RADAR_FROM = 3;

export function AxesPanel({ vergleich: { jetzt, vorjahr } }: { vergleich: SeasonComparison }) {
  const t = useT();
  const { series } = useGlas();
  // Called before the early return below, although the note may be missing, because hooks must run
  // in the same order on each render.
  const colour = useGradeColour(jetzt.note);
  const { speichen, mitVorjahr } = radarSpeichen(jetzt.achsen, vorjahr);
  // Without a grade there is no panel, even if enough axes have scores.
  if (!jetzt.note || speichen.length < RADAR_FROM) return null;
  return (
    <View className="gap-2">
      <SectionHead title={t("saison.radarTitel")} />
      <Panel className="gap-3">
        <View className="w-full max-w-[420px] self-center">
          <RadarChart
            axes={speichen.map(({ key, score, a, b }) => ({
              label: t(`saison.achse_${key}`),
              wert: String(Math.round(score)),
              a,
              b,
            }))}
            colorA={colour}
            colorB={series.b}
            showB={mitVorjahr}
          />
        </View>
        <View className="flex-row justify-center gap-5">
          <LegendDot color={colour} label={String(jetzt.jahr)} />
          {mitVorjahr ? <LegendDot color={series.b} label={String(jetzt.jahr - 1)} /> : null}
        </View>
        <GTxt variant="caption">{t("saison.radarHinweis")}</GTxt>
      </Panel>
    </View>
  );
}
