/*
 * Shows, for each side, what its players would gain by winning. The numbers come ready formatted
 * from lkOutlook, which is asked again on each render, so the preview follows the ratings and the
 * match format as they change. Until enough ratings are there, a hint takes its place.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { SetupConfig } from "@/recording/setup/format/setup-config";
import type { Discipline } from "@/store/types";
import { TABULAR } from "@/ui/display";
import { Tile } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { useSemantik } from "@/ui/theme/theme";
import { lkOutlook } from "./lk-outlook";

export interface LkLivePreviewProps {
  /** Side A's players, then side B's. */
  names: readonly string[];
  /**
   * Ratings by player name; a missing entry and a null both count as not entered.
   */
  drafts: ReadonlyMap<string, number | null>;
  discipline: Discipline;
  config: SetupConfig;
}

/** What a win of either side would be worth. */
export function LkLivePreview({ names, drafts, discipline, config }: LkLivePreviewProps) {
  const t = useT();
  const { success } = useSemantik();
  const outcomes = lkOutlook(names, drafts, discipline, config);
  // Null means that a rating is missing; the hint asks for all players in doubles and for both in
  // singles.
  if (!outcomes) {
    return <Txt variant="caption">{t(discipline === "doubles" ? "itn.enterAll" : "itn.enterBoth")}</Txt>;
  }
  // The outcomes come in a fixed order, side A's win first, so the index is a stable key.
  return (
    <View className="gap-2">
      {outcomes.map(({ names: winners, lines }, i) => (
        <Tile key={i} className="gap-1.5">
          <Txt variant="label">{t("itn.ifWins", { name: winners })}</Txt>
          {lines.map((line) => (
            <View key={line.name} className="flex-row flex-wrap items-baseline gap-x-2">
              <Txt variant="bodySmall" className="grow">
                {line.name}
              </Txt>
              <Txt variant="bodySmall" style={[TABULAR, { color: success }]}>
                {line.change}
              </Txt>
              <Txt variant="bodySmall" style={TABULAR}>
                {line.after}
              </Txt>
            </View>
          ))}
          <Txt variant="caption">{t("rating.lkLoserSame")}</Txt>
        </Tile>
      ))}
    </View>
  );
}
