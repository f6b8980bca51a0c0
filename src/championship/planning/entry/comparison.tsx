/*
 * Renders the result of comparing the plan with the published lists: one row per deviation, or a
 * single line with the number of matching players when there is none.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { useSemantik } from "@/ui/theme/theme";
import { SpielerName } from "@/ui/view-kit/player-name";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { PlanComparison } from "./entry-preview";

/** Where the federation's lists differ from the plan. */
export function Comparison({ abweichungen, passend }: PlanComparison) {
  const t = useT();
  const { error, success } = useSemantik();
  // A count of 0 becomes null, so the heading gets no number. The key joins player and actual
  // team, as the same player may stand in more than one list. Only "woanders" is shown in the
  // error colour.
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.meldung.abgleich.titel")} count={abweichungen.length || null} />
      {abweichungen.map(({ playerId, name, art, geplant, ist }) => (
        <View key={`${playerId} ${ist}`} className="items-start">
          <SpielerName name={name} playerId={playerId} numberOfLines={2} />
          <GTxt variant="vaSub" style={art === "woanders" && { color: error }}>
            {t(`mm.meldung.abgleich.${art}`, { geplant: geplant ?? "", ist: ist ?? "" })}
          </GTxt>
        </View>
      ))}
      {abweichungen.length === 0 ? (
        <GTxt variant="vaSub" style={{ color: success }}>
          {t("mm.meldung.abgleich.passt", { n: passend })}
        </GTxt>
      ) : null}
    </View>
  );
}
