/*
 * Shows a player's current ITN with its change, the curve that led there and the best value
 * reached. One series supplies all of it, and the drawing itself is left to the shared curve
 * component. Below a minimum number of points, or without a current value, nothing is rendered.
 */
import { View } from "react-native";
import { fmtItn, ITN_MIN, ITN_SKALA_MAX } from "@/federation/rating/itn";
import type { ItnSeries } from "@/federation/rating/itn-history";
import { fmtDate, fmtMonthYear } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import type { LineChartProps } from "@/ui/charts/line-chart";
import { CHANGE, ItnChangeText } from "@/ui/form-view/itn-change-text";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { itnRichtung } from "@/ui/result-display";
import { useGlas } from "@/ui/theme/theme";
import { KartenKopf } from "../card-head";
import { Curve } from "./curve";

/**
 * Counted on the raw series, before the curve is smoothed.
 */
const PUNKTE_MIN = 3;

/** How an ITN over time is drawn. */
export const ITN_LINE = {
  unit: "",
  decimals: 2,
  minSpanne: 0.25,
  yFloor: ITN_MIN,
  yCeil: ITN_SKALA_MAX,
  lowerBetter: true,
} satisfies Partial<LineChartProps>;

/**
 * Exported so that a caller can ask beforehand whether the card will render anything, by the same
 * rule the card applies to itself.
 */
export const itnCurveHatInhalt = ({ punkte, aktuell }: ItnSeries): boolean =>
  punkte.length >= PUNKTE_MIN && aktuell !== null;

export interface ItnCurveCardProps {
  verlauf: ItnSeries;
  titel?: string;
  /** The series is part of a longer one, so its first match changed the rating too. */
  ausschnitt?: boolean;
}

/** A player's ITN today, how it got there, and the best one on the way. */
export function ItnCurveCard({ verlauf, titel, ausschnitt = false }: ItnCurveCardProps) {
  const { t, lang } = useI18n();
  const { series } = useGlas();
  const { punkte, aktuell, best } = verlauf;
  // The second test repeats part of the first, because the type checker cannot conclude from the
  // function's result that aktuell is not null.
  if (!itnCurveHatInhalt(verlauf) || aktuell === null) return null;
  const heading = titel ?? t("extras.itnCurve");
  // The change and the match count below have to switch together, or the sentence would pair a
  // difference with the wrong number of matches.
  const delta = ausschnitt ? verlauf.seitStart : verlauf.delta;
  // In a full series the first point is merely the start, so 5 points mean 4 changes. In an
  // excerpt the first match changed the rating too, and all 5 count.
  const n = ausschnitt ? punkte.length : punkte.length - 1;
  // The direction picks the wording. On this scale a lower number is better, so the sign of the
  // change alone must not be read as progress.
  const direction = itnRichtung(delta);
  // Stays empty without a best value, which hides the line at the bottom. The tournament is added
  // there if it is known; otherwise a plainer sentence is used.
  const record = best && { v: fmtItn(best.itn), d: fmtDate(best.date, lang) };
  return (
    <View className="gap-2">
      <KartenKopf titel={heading} quelle={t("scope.onlyOetv")} />
      <GlassPanel className="gap-3 p-4">
        <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
          <GTxt variant="stat">{fmtItn(aktuell)}</GTxt>
          {direction && delta !== null && n > 0 ? (
            <ItnChangeText
              variant="caption"
              className="shrink"
              text={t(direction === "besser" ? "extras.itnBetter" : "extras.itnWorse", { v: CHANGE, n })}
              delta={delta}
            />
          ) : null}
        </View>
        <Curve
          {...ITN_LINE}
          titel={heading}
          punkte={punkte.map(({ date, itn }) => ({ datum: date, wert: itn }))}
          tag={(day) => fmtMonthYear(day, lang)}
          zahl={fmtItn}
          height={120}
          color={series.a}
        />
        {record ? (
          <GTxt variant="caption">
            {best.tournament
              ? t("extras.itnBest", { ...record, e: best.tournament })
              : t("extras.itnBestPlain", record)}
          </GTxt>
        ) : null}
      </GlassPanel>
    </View>
  );
}
