/*
 * Shows how the rating moved in the season: the current value, the change since the start, the
 * curve, and the best and worst value with their dates. saisonWertung derives the curve and both
 * extremes from the series that is passed in. The chart is wrapped in one spoken label that names
 * its first and last point, since a drawn line cannot be read out.
 */
import { View } from "react-native";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import type { ItnSeries } from "@/federation/rating/itn-history";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { ZahlKachel } from "@/ui/charts/number-tile";
import { ZonenChart } from "@/ui/charts/zone-chart";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { itnDeltaStil } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { saisonWertung } from "../report/rating-curve";
import { SectionHead } from "../section-head";
import { TileRow } from "./tile-row";

/** As wide as the longer label in capitals needs. */
const TILE = 150;

/** Where the rating went in the season. */
export function RatingCourse({ series }: { series: ItnSeries | null }) {
  const { t, lang } = useI18n();
  // Three outcomes follow: no series shows nothing, a series that yields no course shows only the
  // note, and otherwise the panel appears with the note below it.
  const course = saisonWertung(series);
  if (!series) return null;
  const note = <GTxt variant="caption">{t("saison.wertungBeide")}</GTxt>;
  if (!course) return note;
  const { chart, beste, schlechteste } = course;
  // The default steps in when a point is undefined, which the types allow for the first and last
  // element of a list. The label then names the best value instead of failing.
  const end = (point = beste) => `${fmtItn(point.itn)} (${fmtDate(point.datum, lang)})`;
  return (
    <View className="gap-2">
      <SectionHead title={t("saison.wertungTitel")} note={t("scope.onlyOetv")} />
      <Panel className="gap-4">
        <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
          <GTxt variant="stat">{fmtItn(chart.aktuell)}</GTxt>
          {series.seitStart ? <SeitStart delta={series.seitStart} n={series.punkte.length} /> : null}
        </View>
        <Spoken
          label={t("karriere.verlaufSpanne", { von: end(chart.punkte[0]), bis: end(chart.punkte.at(-1)) })}
        >
          <ZonenChart verlauf={chart} lang={lang} />
        </Spoken>
        <TileRow minWidth={TILE}>
          <ZahlKachel
            label={t("saison.itnBeste")}
            wert={fmtItn(beste.itn)}
            sub={fmtDate(beste.datum, lang)}
          />
          <ZahlKachel
            label={t("saison.itnSchlechteste")}
            wert={fmtItn(schlechteste.itn)}
            sub={fmtDate(schlechteste.datum, lang)}
          />
        </TileRow>
      </Panel>
      {note}
    </View>
  );
}

/**
 * Rendered only for a change that is neither null nor zero, so whatever is not negative here is a
 * rise.
 */
function SeitStart({ delta, n }: { delta: number; n: number }) {
  const t = useT();
  // A lower ITN is the better one: -0.3 takes the text for an improvement, 0.3 the one for a
  // decline. The number n beside it is the count of points in the series.
  const key = delta < 0 ? "extras.itnBetter" : "extras.itnWorse";
  return (
    <GTxt variant="caption" className="shrink" style={itnDeltaStil(delta, useSemantik())}>
      {t(key, { v: fmtItnDelta(delta), n })}
    </GTxt>
  );
}
