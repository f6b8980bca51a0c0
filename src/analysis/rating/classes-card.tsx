/*
 * Shows the user's wins and losses grouped by the opponents' rating, and the rating at which the
 * two are even. The window of matches is computed first, and the bars, the limit and the list of
 * counted matches all derive from it, so they describe the same period. The limit is also set
 * beside the official rating and the current form, as a third measure of strength. Without any
 * class the card disappears.
 */
import { View } from "react-native";
import { type FormValue, formAlsWertung } from "@/federation/rating/form";
import { fmtItn } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { partienZu } from "@/matches/history/counting";
import type { MyMatch } from "@/matches/history/my-match";
import { MonatsBalken } from "@/ui/charts/bars";
import { vorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { LegendDot } from "@/ui/kit/legend-dot";
import { Spoken } from "@/ui/primitives/spoken";
import { useSemantik } from "@/ui/theme/theme";
import { TextLink } from "@/ui/view-kit/text-link";
import { KartenKopf } from "../card-head";
import { MatchesFold } from "../counted-matches";
import { ALLE_JAHRE } from "../years";
import {
  type ItnClass,
  type ItnClassWindow,
  kippVergleich,
  klassenFenster,
  messungen,
  type RatingMeasurements,
  rowsInWindow,
} from "./itn-classes";

export interface ClassesCardProps {
  /**
   * The rows everything is counted from; partien serves the unfolding list alone.
   */
  verband: readonly OetvMatchRow[];
  /** The same matches as the user's history has them. */
  partien: readonly MyMatch[];
  /**
   * Either a year or ALLE_JAHRE, which is turned into null before the window is computed.
   */
  jahr: string;
  itn: number | null;
  form: FormValue | null;
  onMethod: () => void;
}

/** Against which ratings the user wins, and from which on no longer. */
export function KlassenKarte({ verband, partien, jahr, itn, form, onMethod }: ClassesCardProps) {
  const t = useT();
  // The window may be wider than the chosen year: klassenFenster falls back to the last two years
  // when the year has too few classes with a win rate.
  const window = klassenFenster(verband, jahr === ALLE_JAHRE ? null : jahr);
  const { klassen, kippstelle } = window.bild;
  // Nothing was counted, so the heading is left out as well.
  if (klassen.length === 0) return null;
  const asRating = formAlsWertung(itn, form);
  // Form can be expressed in ways other than a rating; in those cases it is passed as null and
  // drops out of the comparison.
  const measured = messungen(itn, asRating?.art === "wertung" ? asRating.wert : null, kippstelle);
  // The matches are handed over as a function, so the list is put together when MatchesFold calls
  // it and not on every render. rowsInWindow gets the same window as the bars, which keeps list
  // and bars in agreement.
  return (
    <View className="gap-2">
      <KartenKopf titel={t("itnKlassen.titel")} />
      <GlassPanel className="gap-3 p-4">
        <GTxt variant="vaMeta">{windowText(window, t)}</GTxt>
        <Measurements measured={measured} />
        <ClassBars klassen={klassen} />
        <MatchesFold matches={() => partienZu(partien, rowsInWindow(verband, window))} />
        <Limit limit={kippstelle} itn={itn} />
        <TextLink label={t("va.analyse.link.rechenweg")} onPress={onMethod} />
      </GlassPanel>
    </View>
  );
}

function windowText({ fenster, jahr }: ItnClassWindow, t: Translate): string {
  // A null year means that none was asked for, so the text does not mention one.
  if (jahr === null) return t("itnKlassen.fenster");
  // "fensterGeweitet" tells the user that the chosen year was too thin and that two years are
  // shown instead.
  return t(fenster === "jahr" ? "itnKlassen.fensterJahr" : "itnKlassen.fensterGeweitet", { jahr });
}

function Measurements({ measured: { werte, spanne, deckt } }: { measured: RatingMeasurements }) {
  const t = useT();
  // The span is null with fewer than two values, when there is nothing to compare.
  if (spanne === null) return null;
  return (
    <View className="gap-2">
      <View className="flex-row flex-wrap gap-x-6 gap-y-2">
        {werte.map(({ art, wert }) => (
          <View key={art} accessible>
            <GTxt variant="scoreSm" className="font-manrope-bold">
              {fmtItn(wert)}
            </GTxt>
            <GTxt variant="caption">{t(`itnKlassen.messung.${art}`)}</GTxt>
          </View>
        ))}
      </View>
      <GTxt variant="caption">
        {deckt ? t("itnKlassen.messungDeckt") : t("itnKlassen.messungSpanne", { spanne: fmtItn(spanne) })}
      </GTxt>
    </View>
  );
}

/** More ratings than this would run into each other below the bars. */
const LABELS_MAX = 8;

/**
 * Draws with the month bars of the history, each class taking the place of a month and labelled
 * with its lower edge: an opponent rated 4.7 stands in the class 4.5.
 */
function ClassBars({ klassen }: { klassen: readonly ItnClass[] }) {
  const t = useT();
  const { success, error } = useSemantik();
  // Up to 8 classes are all labelled. With 9 the step is 2, which labels the classes at 0, 2, 4, 6
  // and 8.
  const step = Math.ceil(klassen.length / LABELS_MAX);
  // Covers every class, including those whose label is left out below the bars.
  const spoken = klassen.map(({ von, siege, niederlagen }) =>
    t("va.analyse.verlauf.monatVorlese", { monat: fmtItn(von), siege, niederlagen }),
  );
  return (
    <View className="gap-2">
      <Spoken label={vorlese(t("itnKlassen.achse"), ...spoken)}>
        <MonatsBalken
          monate={klassen.map(({ von, siege, niederlagen }, i) => ({
            label: i % step === 0 ? fmtItn(von) : "",
            siege,
            niederlagen,
          }))}
          farben={{ siege: success, niederlagen: error }}
        />
      </Spoken>
      <View className="flex-row flex-wrap items-center justify-center gap-x-4 gap-y-1">
        <GTxt variant="caption">{t("itnKlassen.achse")}</GTxt>
        <LegendDot color={success} label={t("va.analyse.verlauf.siege")} />
        <LegendDot color={error} label={t("va.analyse.verlauf.niederlagen")} form="umriss" />
      </View>
    </View>
  );
}

/**
 * The limit needs two neighbouring rated classes with the win rate crossing one half between them,
 * so it can be missing although bars are shown.
 */
function Limit({ limit, itn }: { limit: number | null; itn: number | null }) {
  const t = useT();
  if (limit === null) return <GTxt variant="caption">{t("itnKlassen.keineKipp")}</GTxt>;
  // Null without a rating of the user's own; the limit then stands without a verdict. Otherwise a
  // limit of 4.5 against a rating of 5 gives "unter", as half a point already counts as a
  // difference.
  const verdict = kippVergleich(limit, itn);
  return (
    <View className="gap-0.5">
      <GTxt variant="scoreSm" className="font-manrope-bold">
        {t("itnKlassen.kipp", { itn: fmtItn(limit) })}
      </GTxt>
      <GTxt variant="caption">{t("itnKlassen.kippSub")}</GTxt>
      {verdict && itn !== null ? (
        <GTxt variant="caption">{t(`itnKlassen.vergleich.${verdict}`, { itn: fmtItn(itn) })}</GTxt>
      ) : null}
    </View>
  );
}
