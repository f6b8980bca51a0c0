/*
 * Shows a finished model quality as a percentage, the counts behind it and a Brier score; nothing
 * is calculated here beyond rounding and formatting for the user's language.
 */
import { View } from "react-native";
import type { ModelQuality } from "@/federation/rating/win-chance";
import { fmtDezimal, fmtProzent } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { KartenKopf } from "../card-head";

/** How often the ratings called the user's matches right. */
export function ModelCheckCard({ guete }: { guete: ModelQuality | null }) {
  const { t, lang } = useI18n();
  if (!guete) return null;
  // `quote` is a fraction: 0.634 becomes 63 percent. The Brier score is the mean squared gap
  // between forecast and outcome, so lower is better, and it keeps three decimals because its
  // differences are small.
  const { korrekt, n, quote, brier } = guete;
  return (
    <View className="gap-2">
      <KartenKopf titel={t("modelCheck.title")} quelle={t("scope.onlyOetv")} />
      <GlassPanel className="gap-2 p-4">
        <View className="flex-row items-center gap-3" accessible>
          <GTxt variant="stat">{fmtProzent(Math.round(quote * 100), lang)}</GTxt>
          <GTxt variant="caption" className="flex-1">
            {t("modelCheck.line", { k: korrekt, n })}
          </GTxt>
        </View>
        <GTxt variant="caption">{t("modelCheck.brier", { v: fmtDezimal(brier, 3, lang) })}</GTxt>
      </GlassPanel>
    </View>
  );
}
