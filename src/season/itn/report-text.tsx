/*
 * Renders two text sections from one season model: the greatest moments, and a longer report that
 * leaves out sentences shown elsewhere. Both read the same narrative and draw nothing, not even
 * their heading, when no text remains. The report collects the texts told elsewhere, lets
 * berichtOhneWiederholung take them out, and keeps one piece of state: whether the reader sees the
 * selection or the whole.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { BERICHT_MAX, begleiter, berichtOhneWiederholung, regalMomente } from "../report/narrative";
import { SectionHead } from "../section-head";
import { inWordsOf, type SeasonModel, whyNotCompared, windowText } from "./season-model";

/** The greatest moments, without the one beside the grade. */
export function Moments({ season: { erzaehlung } }: { season: SeasonModel }) {
  const t = useT();
  const moments = regalMomente(erzaehlung, begleiter(erzaehlung));
  if (moments.length === 0) return null;
  return (
    <View className="gap-2">
      <SectionHead title={t("saison.momenteTitel")} />
      <Panel className="py-1">
        {moments.map(({ key, text }, i) => (
          <GTxt key={key} className={`py-3 leading-[22px] ${i > 0 ? "border-gline-hair border-t" : ""}`}>
            {text}
          </GTxt>
        ))}
      </Panel>
    </View>
  );
}

/** The season in sentences that stand nowhere else on the screen. */
export function ReportText({ season }: { season: SeasonModel }) {
  const t = useT();
  const { erzaehlung, vergleich, disziplin } = season;
  // Stands above the early return because hooks must run in the same order on each render.
  const [isWhole, setWhole] = useState(false);
  const { jetzt } = vergleich;
  // A text that is null enters as an empty string, so the list holds strings only. A section that
  // starts to show one more sentence of the narrative needs an entry here, or the report may
  // repeat it.
  const shown = [
    ...erzaehlung.momente.map(({ text }) => text),
    t("saison.bezug"),
    windowText(jetzt, t) ?? "",
    whyNotCompared(season, t) ?? "",
  ];
  // A season that is over gets no further matches.
  const excluded = jetzt.auftakt && !jetzt.laufend ? [inWordsOf(disziplin, "saison.auftakt")] : [];
  // With 9 sentences and a selection of 5 the button below appears; with equal lengths there is
  // nothing to unfold and it is left out. The text serves as the React key, so the sentences must
  // differ from one another.
  const { saetze, auswahl } = berichtOhneWiederholung(erzaehlung, shown, BERICHT_MAX, excluded);
  if (saetze.length === 0) return null;
  return (
    <View className="gap-2">
      <SectionHead title={t("saison.berichtTitel")} />
      <Panel className="gap-3">
        {(isWhole ? saetze : auswahl).map(({ text }) => (
          <GTxt key={text} className="leading-[23px]">
            {text}
          </GTxt>
        ))}
      </Panel>
      {saetze.length > auswahl.length ? (
        <SecondaryButton
          className=""
          label={t(isWhole ? "saison.berichtWeniger" : "saison.berichtMehr")}
          onPress={() => setWhole(!isWhole)}
        />
      ) : null}
    </View>
  );
}
