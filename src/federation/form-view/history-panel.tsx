/*
 * Shows the last months of a player's ITN as a strip with a header, the values of one day and that
 * day's matches. `verlaufTage` supplies the days and the change over the window, and the picked
 * index is the only state. Without a pick the header speaks for the whole window, while values and
 * matches show the latest day. The strip reports touches back, which moves the pick and with it
 * all the parts.
 */
import { useState } from "react";
import { View } from "react-native";
import { fmtDayShort } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { OHNE_WERT } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { useSemantik } from "@/ui/theme/theme";
import { fmtItn, fmtItnDelta, fmtSpieltWie } from "../rating/itn";
import { itnDeltaStil } from "../result-display";
import type { OetvPlayerMatchRow } from "../types";
import { TagesPartien } from "./day-matches";
import { type HistoryDay, tagesPartien, VERLAUF_MONATE, verlaufTage } from "./history";
import { Streifen } from "./history-strip";

export interface VerlaufKurvenProps {
  history: readonly OetvPlayerMatchRow[];
  /** The day for which the form is worked out. */
  formStichtag: string;
  /**
   * Length of the window; it selects the days and also appears in the header.
   */
  monate?: number;
}

/** A player's official ITN and what the player played like, side by side over the last months. */
export function VerlaufKurven({ history, formStichtag, monate = VERLAUF_MONATE }: VerlaufKurvenProps) {
  const { tage, veraenderung } = verlaufTage(history, formStichtag, monate);
  const [gewaehlt, setGewaehlt] = useState<number | null>(null);
  // The index can outlast the list it was taken from. If new props give fewer days, this becomes
  // undefined and the panel behaves as if nothing were picked.
  const selected = gewaehlt === null ? undefined : tage[gewaehlt];
  const tag = selected ?? tage.at(-1);
  // A single day makes no line, so at least two are needed. `!tag` is there for the type checker.
  if (tage.length < 2 || !tag) return null;

  // Tapping the picked day again clears it: with 3 picked, a tap on 3 gives null and a tap on 5
  // gives 5. Dragging across 3 keeps 3, otherwise the mark would go out under the finger.
  const waehlen = (index: number, art: "tipp" | "zieh") =>
    setGewaehlt(art === "tipp" && index === gewaehlt ? null : index);
  return (
    <GlassPanel className="gap-3 p-4">
      <Kopf tag={selected} monate={monate} veraenderung={veraenderung} />
      <View className="flex-row items-center gap-2 border-gline-hair border-t pt-3">
        <Legende />
        <Streifen tage={tage} gewaehlt={selected ? gewaehlt : null} onScrub={waehlen} />
        <Werte tag={tag} />
      </View>
      <Partien {...tagesPartien(history, tag.datum)} />
    </GlassPanel>
  );
}

interface KopfProps {
  /**
   * Missing as long as no day is picked.
   */
  tag?: HistoryDay;
  monate: number;
  veraenderung: number | null;
}

function Kopf({ tag, monate, veraenderung }: KopfProps) {
  const { t, lang } = useI18n();
  const semantik = useSemantik();
  // Goes by whether a day is picked, not by whether it has a change. Falling back to the window's
  // change would put that number next to the date of a single day.
  const delta = tag ? tag.delta : veraenderung;
  return (
    <View className="flex-row items-baseline justify-between gap-3">
      <GTxt variant="label" className="shrink">
        {tag ? fmtDayShort(tag.datum, lang) : t("stats.verlaufFenster", { n: monate })}
      </GTxt>
      {delta === null ? null : (
        <GTxt variant="scoreSm" style={[{ fontVariant: ["tabular-nums"] }, itnDeltaStil(delta, semantik)]}>
          {fmtItnDelta(delta)}
        </GTxt>
      )}
    </View>
  );
}

/**
 * Order and line heights, 17 and then 15, match those in `Werte`, so each label sits level with
 * its number. Change both together.
 */
function Legende() {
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

function Werte({ tag }: { tag: HistoryDay }) {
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

/**
 * Gets the result of `tagesPartien` spread as props and hands it on whole to `TagesPartien`.
 */
function Partien(tag: ReturnType<typeof tagesPartien>) {
  const { t } = useI18n();
  const { partien } = tag;
  if (partien.length === 0) return null;
  // Title and standings are for days with several matches; even then the standings need at least
  // one match that has one.
  const mehrere = partien.length > 1;
  return (
    <View>
      <TagesPartien
        {...tag}
        titel={mehrere ? t("stats.verlaufPartien", { n: partien.length }) : null}
        mitStand={mehrere && partien.some(({ stand }) => stand !== null)}
      />
      {partien.some(({ gestrichen }) => gestrichen) ? (
        <GTxt variant="caption" className="mt-1 text-[10.5px]">
          {t("stats.verlaufStreich")}
        </GTxt>
      ) : null}
    </View>
  );
}
