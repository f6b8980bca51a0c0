/*
 * Shows the number of titles as a figure that unfolds into a list with name, year and place. The
 * same `Stat` serves as the plain panel and as the head of the fold.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { jahresSchluessel } from "@/matches/tour-stats/by-month";
import type { GltaTitle, TourMatch } from "@/matches/tour-stats/types";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { Panel } from "@/ui/view-kit/panel";
import { Stat } from "./stat";

export interface TitlesFoldProps {
  titles: readonly GltaTitle[];
  /** Name the tournaments of titles that have no name. */
  matches: readonly TourMatch[];
  /**
   * Stands below the figure and is also part of what the fold's head says to screen readers.
   */
  hint: string;
}

/** How many titles the year brought, and which. */
export function TitlesFold({ titles, matches, hint }: TitlesFoldProps) {
  const t = useT();
  // Must stay above the early return, since hooks have to run in the same order on each render,
  // also when the number of titles changes to or from zero.
  const [isOpen, setOpen] = useState(false);
  const label = t("tourStats.titles", { n: titles.length });
  const count = <Stat value={titles.length} label={label} hint={hint} />;
  // Without titles there is nothing to unfold, so the figure 0 stands alone and cannot be pressed
  // open.
  if (titles.length === 0) return <Panel className="flex-row">{count}</Panel>;
  return (
    <Panel>
      <FoldRow
        head={count}
        open={isOpen}
        onToggle={setOpen}
        className="py-0"
        accessibilityLabel={vorlese(label, String(titles.length), hint)}
      >
        {titles.map((title, i) => (
          <View key={i} className="gap-0.5 border-gline-hair border-t py-2.5" accessible>
            <View className="flex-row justify-between gap-3">
              <GTxt variant="vaRow" className="shrink">
                {title.tournamentName ??
                  matches.find(({ eventKey }) => eventKey === title.tournamentGuid)?.eventName ??
                  t("tourStats.titelOhneName")}
              </GTxt>
              <GTxt variant="vaSub">{jahresSchluessel(title.dateFrom) ?? OHNE_WERT}</GTxt>
            </View>
            <GTxt variant="vaSub">
              {[title.city, title.country].filter(Boolean).join(", ") || t("tourStats.titelOhneOrt")}
            </GTxt>
          </View>
        ))}
      </FoldRow>
    </Panel>
  );
}
