/*
 * Shows the ranking row behind the user's division as a tile between a heading and a caption; it
 * only reads the row, so the division value itself is not used here.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GltaRankingKachel } from "@/ui/charts/glta-ranking-tile";
import { Txt } from "@/ui/kit/text";
import type { GltaEntryDivision } from "./glta-entry-division";

/** The user's division as the GLTA publishes it. */
export function GltaEntryDivisionAnzeige({ eintrag }: { eintrag: GltaEntryDivision }) {
  const t = useT();
  return (
    <View className="gap-2">
      <Txt variant="label">{t("setup.gltaDivision")}</Txt>
      <GltaRankingKachel row={eintrag.row} />
      <Txt variant="caption">{t("setup.gltaDivisionOfficial")}</Txt>
    </View>
  );
}
