/*
 * Sets two columns side by side, one for each possible winner, with the rating change and the new
 * rating in every row. The figures arrive already calculated; this code matches them to player
 * names and formats them. The same two sides go to both columns, which differ only in the winner
 * and the entries they get.
 */
import { View } from "react-native";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import type { ItnOutlook, ItnOutlookEntry } from "@/federation/rating/itn-history";
import { useT } from "@/i18n/provider";
import { TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { useSemantik } from "@/ui/theme/theme";
import { itnDeltaStil } from "../result-display";
import type { MatchHeaderSide } from "./types";

interface Sides {
  oben: MatchHeaderSide;
  unten: MatchHeaderSide;
}

/** What either winner would do to the players' ITN. */
export function ItnOutlookTable({ ausblick, ...seiten }: Sides & { ausblick: ItnOutlook }) {
  const t = useT();
  return (
    <View className="gap-2">
      <GTxt variant="vaMeta">{t("va.gemeinsam.partie.itnAusblick")}</GTxt>
      <View className="flex-row">
        <Column seiten={seiten} gewinner="oben" eintraege={ausblick.obenGewinnt} />
        <View className="mx-3 w-px bg-gline-hair" />
        <Column seiten={seiten} gewinner="unten" eintraege={ausblick.untenGewinnt} />
      </View>
    </View>
  );
}

interface ColumnProps {
  seiten: Sides;
  /**
   * Picks the names in the column's heading. It does not filter the rows, since each entry states
   * its own side.
   */
  gewinner: keyof Sides;
  eintraege: readonly ItnOutlookEntry[];
}

/**
 * An entry points to its player by side and position, so the player lists must have the order the
 * outlook was calculated from. For example, side "unten" with index 1 is the second player of the
 * lower side. A position without a player leaves the name blank but keeps the figures.
 */
function Column({ seiten, gewinner, eintraege }: ColumnProps) {
  const t = useT();
  // Passed with the change to `itnDeltaStil`, which styles that figure; the new rating beside it
  // keeps its plain variant.
  const semantik = useSemantik();
  // Both names of a pair share one heading, as "A / B".
  const name = seiten[gewinner].spieler.map((spieler) => spieler.name).join(" / ");
  return (
    <View className="min-w-0 flex-1 gap-1.5">
      <GTxt variant="vaRow" className="text-[12px] leading-[16px]">
        {t("va.gemeinsam.partie.gewinnt", { name })}
      </GTxt>
      {/* Beside each other also where one side's name needs a second line. */}
      <View className="mt-auto gap-1.5">
        {eintraege.map(({ seite, index, delta, neu }) => (
          // On a narrow phone the figures move under the name instead of cutting it off.
          <View key={seite + index} className="flex-row flex-wrap items-center">
            <GTxt variant="vaMeta" className="grow basis-[72px]" numberOfLines={1}>
              {seiten[seite].spieler[index]?.name ?? ""}
            </GTxt>
            <View className="ml-auto shrink flex-row flex-wrap items-center justify-end gap-x-2">
              <GTxt
                variant="vaMeta"
                className="min-w-12 text-right"
                style={[TABULAR, itnDeltaStil(delta, semantik)]}
              >
                {fmtItnDelta(delta)}
              </GTxt>
              <GTxt variant="vaValue" className="min-w-[52px] text-right text-[13px] leading-[17px]">
                {fmtItn(neu)}
              </GTxt>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}
