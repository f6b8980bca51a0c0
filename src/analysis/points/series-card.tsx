/*
 * Draws one metric's series as a card with its latest, average and best value, a trend pill and a
 * line chart. The figures arrive ready computed; this code formats them and decides what is shown.
 * With too few values a hint replaces the chart. Scrubbing the chart stores the index of a point,
 * and that index picks the match described and linked below it.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { fmtDayShort, fmtDezimal } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { LineChart } from "@/ui/charts/line-chart";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Panel } from "@/ui/view-kit/panel";
import { Pill, type PillTone } from "@/ui/view-kit/pill";
import { TextLink } from "@/ui/view-kit/text-link";
import {
  META_WENIGER_IST_BESSER,
  type MetaPoint,
  type MetaSeries,
  type MetaTrend,
  type MetaUnit,
} from "./points";

const TONES: Record<MetaTrend, PillTone> = { besser: "positive", gleich: "neutral", schlechter: "negative" };

/**
 * Missing values get a placeholder, never a zero. A count has a decimal place if it needs one, so
 * an average of 10.3 keeps it while 10 is written without; percentages are whole already.
 */
function valueText(value: number | null, unit: MetaUnit, t: Translate, lang: Language): string {
  if (value === null) return OHNE_WERT;
  const decimals = unit === "anzahl" && !Number.isInteger(value) ? 1 : 0;
  return t(`va.analyse.meta.einheit.${unit}`, { v: fmtDezimal(value, decimals, lang) });
}

/** One figure over all recorded matches. */
export function ReihenKarte({ reihe }: { reihe: MetaSeries }) {
  const { t, lang } = useI18n();
  const { kennzahl, einheit, letzter, schnitt, bester, belegt, trend } = reihe;
  // Binds unit and language, so the latest, average and best value are written alike.
  const write = (value: number | null) => valueText(value, einheit, t, lang);
  return (
    <Panel className="gap-2">
      <View className="flex-row items-center justify-between gap-3">
        <GTxt variant="vaRow" className="shrink" accessibilityRole="header">
          {t(`va.analyse.meta.kennzahl.${kennzahl}`)}
        </GTxt>
        {trend ? <Pill label={t(`va.analyse.meta.trend.${trend}`)} tone={TONES[trend]} /> : null}
      </View>
      <View className="flex-row flex-wrap items-baseline gap-x-3">
        <GTxt variant="stat">{write(letzter)}</GTxt>
        <GTxt variant="vaMeta">{t("va.analyse.meta.zuletzt", { v: "" }).trim()}</GTxt>
        <GTxt variant="vaMeta">{t("va.analyse.meta.schnitt", { v: write(schnitt) })}</GTxt>
        <GTxt variant="vaMeta">{t("va.analyse.meta.bester", { v: write(bester) })}</GTxt>
        <GTxt variant="vaMeta">{t("va.analyse.meta.matches", { n: belegt })}</GTxt>
      </View>
      {reihe.zeigeLinie ? (
        <SeriesChart reihe={reihe} />
      ) : (
        <GTxt variant="vaSub">{t("va.analyse.leer.metaLinie")}</GTxt>
      )}
    </Panel>
  );
}

/**
 * Leaves a quarter of the highest value free above the line.
 */
const HEADROOM = 1.25;
/**
 * Keeps small differences from filling the whole height of the chart.
 */
const MIN_SPANNE: Record<MetaUnit, number> = { anzahl: 6, prozent: 25 };

/**
 * The top of the axis. Percentages end at 100; a highest count of 10 gives 12.5 and so 13, while 4
 * gives 5 and is lifted to the minimum of 6.
 */
function ceiling({ einheit, punkte }: MetaSeries): number {
  if (einheit === "prozent") return 100;
  // Gaps count as 0 here, which cannot raise the maximum since counts are not negative.
  const highest = Math.max(...punkte.map(({ wert }) => wert ?? 0));
  return Math.max(MIN_SPANNE.anzahl, Math.ceil(highest * HEADROOM));
}

function SeriesChart({ reihe }: { reihe: MetaSeries }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  // An index into punkte, gaps included. The chart therefore has to receive all points in the same
  // order, without filtering out those that have no value.
  const [selected, setSelected] = useState<number | null>(null);
  const { kennzahl, einheit, punkte, letzter } = reihe;
  // Serves both the chart's spoken label and the link below it, so a match is described in the
  // same words in both places.
  const sentence = ({ datum, gegner, wert }: MetaPoint) =>
    t("va.analyse.meta.punktVorlese", {
      datum: fmtDayShort(datum, lang),
      gegner: gegner ?? OHNE_WERT,
      wert: valueText(wert, einheit, t, lang),
    });
  // If the series gets shorter while a point is selected, the index may lie past its end; the
  // result is then undefined and no link appears.
  const shown = selected === null ? undefined : punkte[selected];
  // The spoken label leaves out gaps, whereas the drawn points keep them. The two dates below are
  // hidden from screen readers, as the label already names the days.
  return (
    <View>
      <LineChart
        accessibilityLabel={punkte
          .filter(({ wert }) => wert !== null)
          .map(sentence)
          .join(", ")}
        points={punkte.map(({ wert }) => ({ value: wert }))}
        height={120}
        unit={einheit === "prozent" ? "%" : ""}
        notation="sprache"
        lowerBetter={META_WENIGER_IST_BESSER[kennzahl]}
        yFloor={0}
        yCeil={ceiling(reihe)}
        minSpanne={MIN_SPANNE[einheit]}
        endLabel={valueText(letzter, einheit, t, lang)}
        onScrub={setSelected}
        gewaehlt={selected}
      />
      <View className="flex-row justify-between" aria-hidden>
        {[punkte[0], punkte.at(-1)].map((point, i) => (
          <GTxt key={i} variant="vaMeta">
            {fmtDayShort(point?.datum, lang)}
          </GTxt>
        ))}
      </View>
      {shown ? (
        <TextLink
          label={sentence(shown)}
          onPress={() => router.push({ pathname: "/match/[id]", params: { id: shown.id } })}
        />
      ) : null}
    </View>
  );
}
