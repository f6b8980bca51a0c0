/*
 * Draws a panel with a title, one large value with up to two short lines beside it, and an
 * optional trend underneath. The trend part decides between content from the caller, a line chart
 * and a text for too few points. The value and the trend's heading are each read out as one unit,
 * with labels built from the same strings that are drawn.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { AxisMark } from "@/ui/charts/axis";
import { LineChart, type LineChartProps } from "@/ui/charts/line-chart";
import type { ChartPoint } from "@/ui/charts/line-chart-scale";
import { MonatsAchse } from "@/ui/charts/month-axis";
import { verlaufZeigbar, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { HeroPanel } from "./panel";
import { Pill, type PillProps } from "./pill";

export interface Trend {
  titel: string;
  pill?: Pick<PillProps, "label" | "tone">;
  /** Takes the chart's place. */
  kind?: ReactNode;
  /**
   * Checked together with `mindestPunkte` before the chart is drawn. Neither matters when `kind`
   * is given.
   */
  punkte?: readonly ChartPoint[];
  mindestPunkte?: number;
  linie?: Partial<Omit<LineChartProps, "points">>;
  /** Month names, spread evenly under the chart. */
  monate?: readonly string[];
  /** Month names at places of their own. */
  achse?: readonly AxisMark[];
  /**
   * Shown instead of the chart when there are too few points; a general text stands in when it is
   * missing.
   */
  zuWenigText?: string;
}

export interface TrendCardProps {
  titel?: string;
  zeitraum?: string;
  wert: string;
  /** The first two are shown. */
  beschriftung?: readonly (string | false | null | undefined)[];
  /**
   * Replaces the whole spoken label of the value, including the lines beside it.
   */
  wertVorlese?: string;
  verlauf?: Trend;
  children?: ReactNode;
}

/** A record as one big value, with its trend below. */
export function BilanzVerlaufKarte(props: TrendCardProps) {
  const t = useT();
  const { zeitraum, wert, beschriftung = [], verlauf, children } = props;
  // Blank entries go before the cut, so they use up none of the two places: "", "A", false, "B",
  // "C" leaves "A" and "B".
  const zeilen = beschriftung.filter((zeile) => typeof zeile === "string" && zeile !== "").slice(0, 2);
  return (
    <HeroPanel className="gap-3">
      <View className="flex-row items-start justify-between gap-3">
        <GTxt variant="vaRow" className="shrink" accessibilityRole="header" numberOfLines={2}>
          {props.titel ?? t("va.gemeinsam.bilanzVerlauf.titel")}
        </GTxt>
        {zeitraum ? <Pill label={zeitraum} /> : null}
      </View>
      <Spoken
        label={props.wertVorlese ?? vorlese(wert, ...zeilen)}
        className="flex-row flex-wrap items-center gap-x-3"
      >
        <GTxt
          variant="vaHero"
          className="pr-0.5 text-[43px] leading-[50px] tracking-[-2px]"
          numberOfLines={1}
        >
          {wert}
        </GTxt>
        <View className="shrink">
          {zeilen.map((zeile, i) => (
            <GTxt key={i} variant="vaMeta" numberOfLines={1}>
              {zeile}
            </GTxt>
          ))}
        </View>
      </Spoken>
      {verlauf ? <TrendPart {...verlauf} /> : null}
      {children}
    </HeroPanel>
  );
}

/**
 * `chart` collects what is left, namely `linie`, `monate` and `achse`, and goes on to the chart
 * untouched. `kind` is tested with `??`, so only null or undefined lets the chart through; false
 * would take its place and leave it blank.
 */
function TrendPart({ titel, pill, kind, punkte = [], mindestPunkte, zuWenigText, ...chart }: Trend) {
  const t = useT();
  return (
    <View className="gap-2">
      <Spoken label={vorlese(titel, pill?.label)} className="flex-row items-center justify-between gap-3">
        <GTxt variant="vaMeta" className="shrink text-[10px] leading-[14px]" numberOfLines={2}>
          {titel}
        </GTxt>
        {pill ? <Pill {...pill} /> : null}
      </Spoken>
      {kind ??
        (verlaufZeigbar(punkte, mindestPunkte) ? (
          <Chart punkte={punkte} {...chart} />
        ) : (
          <GTxt variant="vaSub">{zuWenigText ?? t("va.gemeinsam.bilanzVerlauf.zuWenig")}</GTxt>
        ))}
    </View>
  );
}

function Chart({
  punkte,
  linie,
  monate,
  achse,
}: Pick<Trend, "linie" | "monate" | "achse"> & { punkte: readonly ChartPoint[] }) {
  // The height of 104 stands before the spread, so `linie` may change it, while `points` stands
  // after it and cannot be replaced. An empty `achse` is passed as undefined, the same as none at
  // all. The axis gets the same `decimals` as the line.
  return (
    <View>
      <LineChart height={104} {...linie} points={punkte} />
      <MonatsAchse labels={monate} marken={achse?.length ? achse : undefined} decimals={linie?.decimals} />
    </View>
  );
}
