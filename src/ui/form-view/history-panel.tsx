/*
 * Shows a player's ITN and playing level over recent months in one panel with a strip to scrub
 * along. VerlaufKurven derives the days from the match list and keeps the selected index as its
 * only state; Streifen reports touches back through select. Without a selection the heading
 * describes the whole window, while the values and matches describe the latest day.
 */
import { useState } from "react";
import { View } from "react-native";
import { fmtItn, fmtItnDelta, fmtSpieltWie } from "@/federation/rating/itn";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { fmtDayShort } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { OHNE_WERT, TABULAR, vorlese } from "../display";
import { GlassPanel } from "../glass/glass-panel";
import { GTxt } from "../glass/glass-text";
import { Spoken } from "../primitives/spoken";
import { itnDeltaStil } from "../result-display";
import { useSemantik } from "../theme/theme";
import { DayMatches } from "./day-matches";
import { type HistoryDay, tagesPartien, VERLAUF_MONATE, verlaufTage } from "./history";
import { Streifen } from "./history-strip";

export interface HistoryCurvesProps {
  /**
   * Feeds both the curve and the match list of the shown day, so the two rest on the same rows.
   */
  history: readonly OetvPlayerMatchRow[];
  /** The day for which the form is worked out. */
  formStichtag: string;
  /**
   * Sets the length of the window and also the number named in the heading.
   */
  monate?: number;
}

/** A player's official ITN and what the player played like, side by side over the last months. */
export function VerlaufKurven({ history, formStichtag, monate = VERLAUF_MONATE }: HistoryCurvesProps) {
  const t = useT();
  const [selectedIndex, setSelected] = useState<number | null>(null);
  const { tage, veraenderung } = verlaufTage(history, formStichtag, monate);
  // An index beyond the end, possible after the list has shrunk, gives undefined and then counts
  // as no selection. That is why the strip gets the index only when selected exists.
  const selected = selectedIndex === null ? undefined : tage[selectedIndex];
  const tag = selected ?? tage.at(-1);
  // A single day makes no line, so nothing is shown below two days. The check on tag only narrows
  // the type, since at(-1) may return undefined.
  if (tage.length < 2 || !tag) return null;

  // With day 3 selected, a tap on day 3 clears the selection, whereas dragging across it keeps 3.
  // Without the check on art, a drag that reports the same day twice would make the selection
  // flicker.
  const select = (index: number, art: "tipp" | "zieh") =>
    setSelected(art === "tipp" && index === selectedIndex ? null : index);
  const spoken = vorlese(
    `${t("oetv.itn")} ${fmtItn(tag.itn)}`,
    tag.wie !== null && `${t("form.playsLikeLabel")} ${fmtSpieltWie(tag.wie)}`,
  );
  return (
    <GlassPanel className="gap-3 p-4">
      <Head tag={selected} monate={monate} veraenderung={veraenderung} />
      <Spoken label={spoken} className="flex-row items-center gap-2 border-gline-hair border-t pt-3">
        <Legend />
        <Streifen tage={tage} gewaehlt={selected ? selectedIndex : null} onScrub={select} />
        <Values tag={tag} />
      </Spoken>
      <Matches {...tagesPartien(history, tag.datum)} />
    </GlassPanel>
  );
}

interface HeadProps {
  tag?: HistoryDay;
  monate: number;
  veraenderung: number | null;
}

function Head({ tag, monate, veraenderung }: HeadProps) {
  const { t, lang } = useI18n();
  const semantik = useSemantik();
  // Decided by tag, not by a missing delta: a selected day whose delta is null shows no figure,
  // instead of the change over the whole window.
  const delta = tag ? tag.delta : veraenderung;
  return (
    <View className="flex-row items-baseline justify-between gap-3">
      <GTxt variant="label" className="shrink">
        {tag ? fmtDayShort(tag.datum, lang) : t("stats.verlaufFenster", { n: monate })}
      </GTxt>
      {delta === null ? null : (
        <GTxt variant="scoreSm" style={[TABULAR, itnDeltaStil(delta, semantik)]}>
          {fmtItnDelta(delta)}
        </GTxt>
      )}
    </View>
  );
}

/**
 * The two rows name the values in the order used by Values, with the same line heights of 17 and
 * 15, so labels and numbers line up. Change both together.
 */
function Legend() {
  const { t } = useI18n();
  return (
    <View className="min-w-16">
      <GTxt className="text-[12px] leading-[17px]">{t("oetv.itn")}</GTxt>
      <GTxt variant="caption" className="text-[10px] text-gink leading-[15px]">
        {t("form.playsLikeLabel")}
      </GTxt>
    </View>
  );
}

function Values({ tag }: { tag: HistoryDay }) {
  return (
    <View className="min-w-[52px] items-end">
      <GTxt variant="scoreSm" className="text-[13px] leading-[17px]">
        {fmtItn(tag.itn)}
      </GTxt>
      <GTxt variant="scoreSm" className="text-[12px] leading-[15px]">
        {tag.wie === null ? OHNE_WERT : fmtSpieltWie(tag.wie)}
      </GTxt>
    </View>
  );
}

function Matches(tag: ReturnType<typeof tagesPartien>) {
  const { t } = useI18n();
  const { partien } = tag;
  if (partien.length === 0) return null;
  // One match needs neither a title with a count nor the ITN after it. With several, the ITN is
  // shown only if at least one stand is known.
  const hasSeveral = partien.length > 1;
  return (
    <View>
      <DayMatches
        {...tag}
        titel={hasSeveral ? t("stats.verlaufPartien", { n: partien.length }) : null}
        mitStand={hasSeveral && partien.some(({ stand }) => stand !== null)}
      />
      {partien.some(({ gestrichen }) => gestrichen) ? (
        <GTxt variant="caption" className="mt-1 text-[10.5px]">
          {t("stats.verlaufStreich")}
        </GTxt>
      ) : null}
    </View>
  );
}
