/*
 * Draws the card with wins and losses of the chosen period and a trend beneath them. In the GLTA
 * world the trend is a bar chart by month, made from the filtered matches; otherwise it is the
 * ITN's curve, made from the federation's rows. Both are built into the same `Trend` shape, so the
 * card that draws them does not need to know the world.
 */
import { fmtItn } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import type { MyMatch } from "@/matches/history/my-match";
import { achsenMonate } from "@/ui/charts/axis";
import { MonatsBilanzBalken } from "@/ui/charts/bars";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { BilanzVerlaufKarte, type Trend } from "@/ui/view-kit/trend-card";
import { drawnPoints } from "../rating/curve";
import { ITN_LINE } from "../rating/itn-curve-card";
import type { AnalysisFilter } from "../types";
import { ALLE_JAHRE, jahrAusTag, jahrPill } from "../years";
import { itnPillText, jahresVerlauf, monatsBilanzen, spanneText } from "./year-course";

export interface RecordCardProps {
  f: AnalysisFilter;
  /** The user's ÖTV matches of all years. */
  verband: readonly OetvMatchRow[];
}

/** Wins and losses, and how they came about. */
export function RecordCard({ f, verband }: RecordCardProps) {
  const { t, lang } = useI18n();
  const { welt, jahr, auswahl } = f;
  const { siege, niederlagen, quote: share } = f.bilanz;
  // Apart from each other, so that another discipline leaves the ITN's curve as it is.
  const months = welt === "glta" ? monthTrend(auswahl, jahr, t) : undefined;
  const itn = welt === "glta" ? undefined : itnTrend(verband, jahr, t);
  // A record without a share shows a placeholder, both on the card and in the text read aloud.
  const quote = share === null ? OHNE_WERT : fmtProzent(share, lang);
  return (
    <BilanzVerlaufKarte
      zeitraum={periodText(f, t)}
      wert={`${siege} : ${niederlagen}`}
      beschriftung={[t("va.analyse.karte.siegeNiederlagen"), t("va.analyse.karte.siegquote", { quote })]}
      wertVorlese={t("va.analyse.karte.vorlese", { siege, niederlagen, quote })}
      verlauf={months ?? itn}
    />
  );
}

/**
 * Covers all years, the year so far and a full year; the last is just the number and needs no
 * translation.
 */
function periodText({ jahr, heute }: AnalysisFilter, t: Translate): string {
  const pill = jahrPill(jahr, heute);
  if (pill.art === "alle") return t("va.analyse.pill.alle");
  return pill.art === "bisher" ? t("va.analyse.pill.bisher", { jahr }) : jahr;
}

function monthTrend(auswahl: readonly MyMatch[], jahr: string, t: Translate): Trend {
  // Months without a match between two others come back as 0 : 0, so March and May give three
  // bars. The list is empty only if no match counted, and then a sentence takes the chart's place.
  const months = monatsBilanzen(auswahl, t("va.gemeinsam.monateKurz"));
  return {
    titel:
      jahr === ALLE_JAHRE
        ? t("va.analyse.verlauf.monatsbilanzAlle")
        : t("va.analyse.verlauf.monatsbilanz", { zeitraum: jahr }),
    kind: months.length ? <MonatsBilanzBalken monate={months} /> : <NoMonths />,
  };
}

function NoMonths() {
  const t = useT();
  return <GTxt variant="vaSub">{t("va.analyse.verlauf.keineMonate")}</GTxt>;
}

/** The months; over several years the years, since a month alone would say nothing. */
function axisLabels(points: readonly { date: string }[], months: string): string[] {
  // A Set keeps the order of insertion, so the years stand in the order of the points. Points from
  // November 2024 to February 2025 give two labels, 2024 and 2025.
  const years = [...new Set(points.map(({ date }) => jahrAusTag(date)))];
  if (years.length > 1) return years;
  return achsenMonate(
    points.map(({ date }) => date),
    months,
  );
}

function itnTrend(verband: readonly OetvMatchRow[], jahr: string, t: Translate): Trend | undefined {
  // Without federation rows there is no trend at all. With rows but too few points, the card still
  // gets the text that says so.
  if (verband.length === 0) return undefined;
  // Takes the rows of all years, since the ratings of a year build on what was played before it.
  // For 2026 the matches up to 2026-12-31 go in, and the course is asked for from 2026-01-01.
  const { punkte, start, ende, ton, spanne } = jahresVerlauf(verband, jahr);
  const months = t("va.gemeinsam.monateLang");
  const span = spanneText(spanne, months);
  // Null if either end is unknown, which drops the pill. Its tone follows the ITN's direction,
  // where lower is better: from 5.2 to 4.9 is positive.
  const change = itnPillText(start, ende);
  return {
    titel: span ? t("va.analyse.verlauf.itn", { spanne: span }) : t("va.analyse.verlauf.itnOhneSpanne"),
    pill: change ? { label: change, tone: ton } : undefined,
    punkte: drawnPoints(punkte.map(({ date, itn }) => ({ datum: date, wert: itn }))),
    monate: axisLabels(punkte, months),
    linie: { ...ITN_LINE, endLabel: ende === null ? undefined : fmtItn(ende) },
    zuWenigText:
      jahr === ALLE_JAHRE
        ? t("va.analyse.verlauf.zuWenigAlle")
        : t("va.analyse.verlauf.zuWenig", { zeitraum: jahr }),
  };
}
