/*
 * Shows a player's GLTA standing in one category, with a progress bar towards the next division
 * beneath it. The tile hands its row on to the bar, which needs just the level and the points and
 * can therefore be used without the tile. Where no progress can be shown, a caption or nothing
 * takes the bar's place.
 */
import { View } from "react-native";
import {
  gltaAufstieg,
  gltaDisziplinAusKategorie,
  gltaDivisionAusLevel,
  gltaDivisionInfo,
} from "@/federation/glta/points";
import { useI18n } from "@/i18n/provider";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { SegmentedBar } from "@/ui/kit/segmented-bar";
import { Txt } from "@/ui/kit/text";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { fmtPts, type GltaRanking, gltaDivisionText, gltaHerkunftText } from "./glta-ranking";

/** How far it is to the next division. */
export function GltaAufstiegBalken({ row }: { row: Pick<GltaRanking, "level" | "points"> }) {
  const { t, lang } = useI18n();
  const { series } = useGlas();
  const farbe = useGlassSkin() ? series.a : colors.gold;
  const division = gltaDivisionAusLevel(row.level);
  // Checked before the points, so an unknown division is reported even when the points are missing
  // too.
  if (!division) return <Txt variant="caption">{t("fed.divisionUnknown")}</Txt>;
  // Only null hides the bar; a player with 0 points still gets one.
  if (row.points === null) return null;

  const { naechste, fortschritt, fehlt } = gltaAufstieg(row.points, division);
  // Without a next division there is nothing to measure progress against.
  if (!naechste) return <Txt variant="caption">{t("fed.divisionTop")}</Txt>;
  const ziel = { n: fmtPts(fehlt ?? 0, lang), div: gltaDivisionInfo(naechste).label };
  // The two parts add up to 1: progress of 0.4 leaves a transparent 0.6, so the coloured part
  // keeps its true share of the width.
  return (
    <View className="gap-1.5">
      <SegmentedBar
        parts={[
          { value: fortschritt, color: farbe },
          { value: 1 - fortschritt, color: "transparent" },
        ]}
      />
      <Txt variant="caption">{t("gw.divisionUpIn", ziel)}</Txt>
    </View>
  );
}

/** One row of the GLTA ranking. */
export function GltaRankingKachel({ row }: { row: GltaRanking }) {
  const { t, lang } = useI18n();
  const disziplin = gltaDisziplinAusKategorie(row.category_label);
  // A category that maps to no discipline appears under its own label, untranslated.
  return (
    <View className="gap-2">
      <Txt variant="label">{disziplin ? t(`gw.${disziplin}`) : row.category_label}</Txt>
      <View className="flex-row items-baseline gap-3">
        <Txt variant="display">{gltaDivisionText(row, lang)}</Txt>
        <Txt variant="caption" className="flex-1 text-right">
          {gltaHerkunftText(row, t, lang)}
        </Txt>
      </View>
      <GltaAufstiegBalken row={row} />
    </View>
  );
}
