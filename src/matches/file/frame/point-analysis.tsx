/*
 * Shows the section about a match's recorded points: a heading with the grade of completeness, the
 * statistics passed in as children, small print on the source, and rows that lead further.
 * `PunktanalyseLeer` keeps the same heading and small print for a match that has no points to
 * show. Both render only what they are given and leave the actions to the caller.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Pill } from "@/ui/view-kit/pill";
import type { CompletenessFinding } from "../types";

/** Small print, one line each; missing ones are left out. */
export function ScopeNote({ zeilen }: { zeilen: readonly (string | false | null | undefined)[] }) {
  // Empty strings are dropped along with false, null and undefined, so a condition can stand
  // directly in the list. If nothing is left, no text element is rendered, and so no empty line
  // takes up space.
  const text = zeilen.filter(Boolean).join("\n");
  return text ? <GTxt variant="vaSub">{text}</GTxt> : null;
}

interface SourceProps {
  /** The federation knows the result, but no points. */
  verbandHinweis?: boolean;
}

function Heading({ stufe }: { stufe?: CompletenessFinding["stufe"] }) {
  // The grade is part of the translation key, so a new `stufe` needs a text of its own. Null and
  // undefined both mean no pill, and the minimum height keeps the heading from shrinking without
  // one.
  const t = useT();
  return (
    <View className="min-h-7 flex-row items-center justify-between gap-3">
      <GTxt variant="vaSection" className="shrink" accessibilityRole="header">
        {t("va.matchakte.analyse.titel")}
      </GTxt>
      {stufe ? <Pill label={t(`va.matchakte.analyse.${stufe}`)} /> : null}
    </View>
  );
}

export interface PointAnalysisProps extends SourceProps {
  /** How much of the match was recorded. */
  stufe?: CompletenessFinding["stufe"];
  /**
   * Already worded text, shown as the first line of the small print.
   */
  quelle: string;
  /** Who recorded the match, if somebody else did. */
  recorder?: string;
  /**
   * Each handler decides whether its row exists. The first row draws a divider only if
   * `onBearbeiten` is given too, so no line is left hanging below a lone row.
   */
  onPunktFuerPunkt?: () => void;
  onBearbeiten?: () => void;
  /** The statistics. */
  children?: ReactNode;
}

/** What the recorded points of a match tell. */
export function Punktanalyse({
  stufe,
  quelle,
  recorder,
  verbandHinweis,
  onPunktFuerPunkt,
  onBearbeiten,
  children,
}: PointAnalysisProps) {
  const t = useT();
  return (
    <View className="gap-4">
      <Heading stufe={stufe} />
      {children}
      <ScopeNote zeilen={[quelle, verbandHinweis && t("va.matchakte.analyse.verbandAllein")]} />
      <View>
        {onPunktFuerPunkt ? (
          <ActionRow
            icon="text-box-outline"
            label={t("va.matchakte.analyse.punktFuerPunkt")}
            caption={t("va.matchakte.analyse.punktFuerPunktText")}
            divider={onBearbeiten !== undefined}
            onPress={onPunktFuerPunkt}
          />
        ) : null}
        {onBearbeiten ? (
          <ActionRow
            icon="tune-variant"
            label={t("va.matchakte.analyse.bearbeiten")}
            caption={
              recorder
                ? t("va.matchakte.analyse.bearbeitenVon", { name: recorder })
                : t("va.matchakte.analyse.bearbeitenText")
            }
            divider={false}
            onPress={onBearbeiten}
          />
        ) : null}
      </View>
    </View>
  );
}

/** Stands there for a match without recorded points. */
export function PunktanalyseLeer({ text, verbandHinweis }: SourceProps & { text: string }) {
  const t = useT();
  // The heading gets no `stufe`, as there is no grade without points.
  return (
    <View className="gap-4">
      <Heading />
      <ScopeNote zeilen={[text, verbandHinweis && t("va.matchakte.analyse.verbandAllein")]} />
    </View>
  );
}
