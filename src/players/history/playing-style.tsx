/*
 * Draws the playing style of one person from their singles: a filter, a card to share, averages,
 * insights, a radar, a shot map and a trend. PlayingStyle filters the rows once and derives all
 * figures from that selection, while the threshold STYLE_FROM is held against the unfiltered rows,
 * so a narrow filter doesn't make the switch disappear. The chosen filter and metric belong to the
 * parent: each press goes up through onChoice and comes back as a new choice. Rows must arrive
 * oldest first, because "newest" means the end of the list throughout.
 */
import { useRouter } from "expo-router";
import { type RefObject, useRef } from "react";
import { View } from "react-native";
import { foldName } from "@/backend/fold-name";
import { dotted } from "@/common/dotted";
import type { PlayerStatCounters } from "@/engine/types";
import { fmtProzent, zusammen } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { ShotMap } from "@/matches/statistics/shot-map";
import { useIch } from "@/matches/use-own-identity";
import { LineChart } from "@/ui/charts/line-chart";
import { RadarChart } from "@/ui/charts/radar-chart";
import { OHNE_WERT } from "@/ui/display";
import { ShareSurface } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { Icon } from "@/ui/kit/icon";
import { Kpi } from "@/ui/kit/kpi";
import { LegendDot } from "@/ui/kit/legend-dot";
import { Card } from "@/ui/kit/surfaces";
import { Wordmark } from "@/ui/kit/wordmark";
import { PictureFrame } from "@/ui/share-card/picture-frame";
import { sharePicture } from "@/ui/share-card/share-picture";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { buildInsights, type Insight } from "../insights/insights";
import type { OwnSinglesRow } from "./own-singles";
import {
  filteredRows,
  hasRecentForm,
  metricValue,
  STYLE_FILTERS,
  STYLE_FROM,
  type StyleFigures,
  type StyleFilter,
  styleAxes,
  styleFigures,
  TREND_METRICS,
  type TrendMetric,
  trendRows,
} from "./style-figures";

/**
 * Looked up by every value of STYLE_FILTERS, so a new filter needs a text here too. The const
 * assertion keeps the values as literal keys, which t can check.
 */
const FILTER_TEXTS = {
  all: "player.filterAll",
  last10: "player.filterLast10",
  itn: "player.filterItn",
} as const;

/** What the user has chosen to see of a playing style. */
export interface StyleChoice {
  /**
   * Narrows the matches behind everything that is drawn, not just the trend.
   */
  filter: StyleFilter;
  /**
   * Shared by the averages and the trend: a press on an average also switches the curve.
   */
  metric: TrendMetric;
}

/**
 * A controlled component: it keeps no choice of its own, so a parent that ignores onChoice leaves
 * the switches where they are.
 */
export interface PlayingStyleProps {
  /**
   * Shown on the shared card, and compared with the user's own name to decide how the insights are
   * worded.
   */
  name: string;
  /** Oldest first. */
  rows: readonly OwnSinglesRow[];
  choice: StyleChoice;
  /**
   * Receives the whole choice, including the field that did not change.
   */
  onChoice: (choice: StyleChoice) => void;
}

/** How somebody plays, from the points that were recorded. */
export function PlayingStyle({ name, rows, choice, onChoice }: PlayingStyleProps) {
  const { t, lang } = useI18n();
  // Both names are folded before they are compared, so the spelling differences that foldName
  // evens out don't turn the user into somebody else.
  const isOther = foldName(useIch().name) !== foldName(name);
  // The filter keeps the order, oldest first, on which trendRows and styleAxes rely when they cut
  // from the end.
  const chosen = filteredRows(rows, choice.filter);
  const figures = styleFigures(chosen);
  // Null when the filter leaves no match, for instance "itn" without a rated one. Then a short
  // text replaces the cards, and from STYLE_FROM rows on the switch stays above it to get back.
  const { stats } = figures;
  const insights = stats ? buildInsights(stats, t, { matches: chosen.length, lang, isOther }) : [];
  // The insights come sorted by falling score and filtering keeps that order, so the first n of a
  // tone are its weightiest. A tone with fewer than n gives what it has.
  const top = (tone: Insight["tone"], n: number) => insights.filter((one) => one.tone === tone).slice(0, n);
  // Spreading the old choice keeps the filter while the metric changes.
  const setMetric = (metric: TrendMetric) => onChoice({ ...choice, metric });
  return (
    <View className="gap-4">
      {rows.length >= STYLE_FROM ? (
        <SegmentsVA
          options={STYLE_FILTERS.map((value) => ({ value, label: t(FILTER_TEXTS[value]) }))}
          value={choice.filter}
          onChange={(filter) => onChoice({ ...choice, filter })}
        />
      ) : null}
      {stats ? (
        <>
          <SharedAnalysis
            name={name}
            figures={figures}
            insights={[...top("strength", 1), ...top("weakness", 1)]}
          />
          <Averages averages={figures.averages} metric={choice.metric} onMetric={setMetric} />
          <Insights insights={[...top("strength", 3), ...top("weakness", 3)]} />
          {rows.length >= STYLE_FROM ? <Radar rows={chosen} /> : null}
          <Shots stats={stats} />
          <Trend rows={trendRows(chosen)} metric={choice.metric} onMetric={setMetric} />
        </>
      ) : (
        <GTxt variant="vaSub">{t("player.filterEmpty")}</GTxt>
      )}
    </View>
  );
}

interface SharedAnalysisProps {
  name: string;
  figures: StyleFigures;
  insights: readonly Insight[];
}

/** The card that can be sent to others, and the button that does it. */
function SharedAnalysis(props: SharedAnalysisProps) {
  const t = useT();
  // Handed through AnalysisCard to PictureFrame, so the button next to the card lies outside the
  // shared view.
  const card = useRef<View>(null);
  const { busy, run } = useOneAction();
  // Takes the ref itself, not its current value, so the view is looked up after the press and not
  // during rendering.
  const shareAnalysis = () => run("share", () => sharePicture(card, t));
  return (
    <>
      <AnalysisCard ref={card} {...props} />
      <Button
        icon="share-variant"
        label={t("player.shareAnalysis")}
        loading={busy !== null}
        onPress={() => void shareAnalysis()}
      />
    </>
  );
}

/**
 * The content of the picture. Wins and losses add up to the number of chosen matches. Lost
 * tiebreaks are derived: 3 won of 6 played reads "3–3", and without a tiebreak that part is false
 * instead of a text. Each insight's text serves as its key, so two insights must not read the
 * same.
 */
function AnalysisCard({
  ref,
  name,
  figures,
  insights,
}: SharedAnalysisProps & { ref: RefObject<View | null> }) {
  const t = useT();
  const { ink } = useGlas();
  const { error } = useSemantik();
  const { wins, losses, winRate, tiebreaks } = figures;
  const { won, played } = tiebreaks;
  return (
    <PictureFrame ref={ref}>
      <ShareSurface tier="active" radius={0} className="items-center gap-2 p-5">
        <Wordmark size={14} />
        <GTxt variant="title" numberOfLines={1}>
          {name}
        </GTxt>
        <GTxt variant="stat" className="text-[44px] leading-[48px]">
          {[wins, losses].join("–")}
        </GTxt>
        <GTxt variant="caption" className="text-center">
          {dotted(
            t("player.heroSub", { matches: wins + losses, pct: winRate }),
            played > 0 && zusammen(t("player.tiebreaks"), `${won}–${played - won}`),
          )}
        </GTxt>
        {insights.map(({ tone, text }) => (
          <View key={text} className="flex-row items-center gap-2">
            <View
              className="size-1.5 rounded-full"
              style={{ backgroundColor: tone === "strength" ? ink : error }}
            />
            <GTxt variant="bodyMedium" className="shrink text-[13px] leading-[18px]">
              {text}
            </GTxt>
          </View>
        ))}
      </ShareSurface>
    </PictureFrame>
  );
}

/**
 * What the averages and the trend have in common; both show the same metric and both can change
 * it.
 */
interface MetricProps {
  metric: TrendMetric;
  onMetric: (metric: TrendMetric) => void;
}

/**
 * Just those metrics for which StyleFigures holds an average. While the trend shows "serve1" or
 * "bp", none of these tiles is active.
 */
const AVERAGES = [
  { metric: "share", label: "player.avgShare" },
  { metric: "ue", label: "player.avgUe" },
  { metric: "winners", label: "player.avgWinners" },
] as const;

/**
 * The chosen metric is renamed to shown because the loop below needs the name metric for its own
 * tile.
 */
function Averages({ averages, metric: shown, onMetric }: MetricProps & Pick<StyleFigures, "averages">) {
  const { t, lang } = useI18n();
  return (
    <Card className="flex-row gap-2">
      {AVERAGES.map(({ metric, label }) => {
        // Null means that no match had data for this rate, which differs from a real 0 per cent;
        // only null gets the placeholder.
        const value = averages[metric];
        return (
          <Kpi
            key={metric}
            className="flex-1"
            value={value === null ? OHNE_WERT : fmtProzent(value, lang)}
            label={t(label)}
            active={metric === shown}
            onPress={() => onMetric(metric)}
          />
        );
      })}
    </Card>
  );
}

function Insights({ insights }: { insights: readonly Insight[] }) {
  const t = useT();
  const { ink, track } = useGlas();
  const { errorContainer, errorOnContainer } = useSemantik();
  // Without this a card with nothing but its title would remain.
  if (insights.length === 0) return null;
  return (
    <Card className="gap-3">
      <GTxt variant="title">{t("insights.title")}</GTxt>
      {insights.map(({ tone, text }) => (
        <View key={text} className="flex-row items-center gap-3">
          <View
            className="size-8 items-center justify-center rounded-full"
            style={{ backgroundColor: tone === "strength" ? track : errorContainer }}
          >
            {tone === "strength" ? (
              <Icon name="arrow-up-bold" size={16} color={ink} />
            ) : (
              <Icon name="alert-outline" size={16} color={errorOnContainer} />
            )}
          </View>
          <GTxt variant="bodyMedium" className="flex-1 text-[14px] leading-[20px]">
            {text}
          </GTxt>
        </View>
      ))}
    </Card>
  );
}

/**
 * Gets the filtered rows, which can be fewer than STYLE_FROM. Up to five rows, styleAxes gives
 * both shapes the same scores, so a caption replaces the legend. From six on, series a is the
 * newest five and series b all of them; the colours here must stay in step with the fields a and b
 * of the axes.
 */
function Radar({ rows }: { rows: readonly OwnSinglesRow[] }) {
  const t = useT();
  const { series } = useGlas();
  return (
    <Card className="gap-3">
      <GTxt variant="title">{t("radar.title")}</GTxt>
      <RadarChart axes={styleAxes(rows, t)} colorA={series.a} colorB={series.b} />
      {hasRecentForm(rows) ? (
        <View className="flex-row justify-center gap-4">
          <LegendDot color={series.a} label={t("radar.recent")} />
          <LegendDot color={series.b} label={t("radar.overall")} />
        </View>
      ) : (
        <GTxt variant="caption" className="text-center">
          {t("radar.single")}
        </GTxt>
      )}
      <GTxt variant="caption">{t("radar.hint")}</GTxt>
    </Card>
  );
}

function Shots({ stats }: { stats: PlayerStatCounters }) {
  const t = useT();
  return (
    <Card className="gap-3">
      <GTxt variant="title">{t("player.shotMap")}</GTxt>
      <ShotMap stats={stats} />
    </Card>
  );
}

/** One rate from match to match; a press on a point opens its match. */
function Trend({ rows, metric, onMetric }: MetricProps & { rows: readonly OwnSinglesRow[] }) {
  const t = useT();
  const router = useRouter();
  const { series } = useGlas();
  const { error } = useSemantik();
  // TrendMetric is derived from TREND_METRICS, so the search finds an entry for every metric. For
  // "ue" the flag is true and the curve takes the error colour.
  const isLowerBetter = TREND_METRICS.find(({ key }) => key === metric)?.lowerBetter;
  // The index counts the points of the chart, which are made one for one from rows. Matches
  // without a value stay in as null; dropping them would shift the index and open the wrong match.
  const open = (index: number) => {
    // An index outside the rows gives undefined, and nothing is opened.
    const id = rows[index]?.match.id;
    if (id) router.push({ pathname: "/match/[id]", params: { id } });
  };
  // The captions under the chart, old on the left and new on the right, hold only because the rows
  // run from oldest to newest.
  return (
    <Card className="gap-3">
      <GTxt variant="title">{t("player.trendTitle")}</GTxt>
      <SegmentsVA
        nachLabel
        options={TREND_METRICS.map(({ key, label }) => ({ value: key, label: t(label) }))}
        value={metric}
        onChange={onMetric}
      />
      <LineChart
        points={rows.map((row) => ({ value: metricValue(row, metric) }))}
        color={isLowerBetter ? error : series.a}
        lowerBetter={isLowerBetter}
        onPressPoint={open}
      />
      <View className="flex-row justify-between">
        <GTxt variant="caption">{t("player.trendOld")}</GTxt>
        <GTxt variant="caption">{t("player.trendNew")}</GTxt>
      </View>
    </Card>
  );
}
