/*
 * Draws match results as square letter tiles, singly or as a row under a title. A win is a solid
 * tile, a loss a pale one with a stronger outline and letter, so the two differ by more than hue.
 * The row first reduces its input to a list of results and builds the visible title, the tiles and
 * one spoken sentence from that same list, so what is read out matches what is drawn.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { schriftAuf } from "@/ui/contrast";
import { ergebnisSchluessel, formFolge, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { useSemantik } from "@/ui/theme/theme";
import { mitDeckkraft } from "@/ui/theme/translucent";
import { VA_RADIUS } from "./constants";

export interface ResultBadgeProps {
  won: boolean;
  size?: "row" | "form";
}

const SIZES = {
  row: { seite: 30, radius: VA_RADIUS.kachel, schrift: "text-[12px]" },
  form: { seite: 24, radius: VA_RADIUS.formKachel, schrift: "text-[11px]" },
};

/** One letter for a won or a lost match. */
export function ResultBadge({ won, size = "row" }: ResultBadgeProps) {
  const t = useT();
  const { success, error } = useSemantik();
  const { kurz, lang } = ergebnisSchluessel(won);
  const { seite, radius, schrift } = SIZES[size];
  // A won tile is filled with this colour at full strength. A lost tile takes it at 0.12 for the
  // fill and 0.55 for the border, and in full for the letter.
  const farbe = won ? success : error;
  return (
    <Spoken
      label={t(lang)}
      className="items-center justify-center border"
      style={{
        width: seite,
        height: seite,
        borderRadius: radius,
        backgroundColor: won ? farbe : mitDeckkraft(farbe, 0.12),
        borderColor: won ? farbe : mitDeckkraft(farbe, 0.55),
      }}
    >
      <GTxt
        variant="vaRow"
        className={`font-manrope-extrabold leading-[16px] ${schrift}`}
        style={{ color: won ? schriftAuf(farbe) : farbe }}
      >
        {t(kurz)}
      </GTxt>
    </Spoken>
  );
}

export interface FormResultsProps {
  /** Newest first; what is no result is left out. */
  results: readonly unknown[];
  max?: number;
  label?: string;
}

/** The latest results as a row of badges. */
export function FormResults({ results, max = 5, label }: FormResultsProps) {
  const t = useT();
  const folge = formFolge(results, max);
  // With no results the whole row goes, title included.
  if (!folge.length) return null;
  // Counts the results that remain, not `max`: three results with a `max` of 5 give 3.
  const titel = label ?? t("va.gemeinsam.letzteN", { count: folge.length });
  // The tiles are silenced, so the results are spoken only through these words in the row's own
  // label.
  const words = folge.map((won) => t(ergebnisSchluessel(won).lang));
  return (
    <Spoken
      label={`${titel}. ${t("va.gemeinsam.formFolge", { folge: vorlese(...words) })}`}
      className="min-h-9 flex-row items-center justify-between gap-3"
    >
      <GTxt variant="vaSub" className="shrink" numberOfLines={1}>
        {titel}
      </GTxt>
      <View className="flex-row gap-1" {...SILENT}>
        {folge.map((won, i) => (
          <ResultBadge key={i} won={won} size="form" />
        ))}
      </View>
    </Spoken>
  );
}
