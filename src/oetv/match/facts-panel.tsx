/*
 * Shows labelled facts in a titled panel and turns a match result into such facts. Callers pass
 * every row they might have, with null for what is unknown; `FactsPanel` drops the empty rows and
 * hands the rest to `Zeile`. `resultFacts` builds rows in the same shape, so they can be spread in
 * among others.
 */
import type { ReactNode } from "react";
import { type TextStyle, View } from "react-native";
import type { Translate } from "@/i18n/translate";
import { TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { PlainText } from "@/ui/primitives/plain-text";
import { Spoken } from "@/ui/primitives/spoken";
import { STREICH_SATZSTAND } from "@/ui/result-display";
import { Panel } from "@/ui/view-kit/panel";
import { type ListedMatch, setsAndGames } from "./match-facts";

/** What something is and how it stands. Without a value it is not shown. */
export interface FactRowProps {
  label: string;
  /**
   * Null, undefined and an empty text all mean that the row is left out.
   */
  wert: string | null | undefined;
  stil?: TextStyle;
  /** Follows the value. */
  zusatz?: { text: string; stil?: TextStyle };
  /** Explains the value below it. */
  hinweis?: string;
}

/**
 * Expects a row that has a value: it does not check `wert` itself, and a null would be read aloud
 * as the word "null". Value, addition and hint are joined into one spoken label.
 */
function Zeile({ label, wert, stil, zusatz, hinweis }: FactRowProps) {
  return (
    <Spoken label={vorlese(`${label}: ${wert}`, zusatz?.text, hinweis)} className="gap-1 py-1">
      <View className="flex-row items-baseline justify-between gap-4">
        <GTxt variant="vaSub" className="shrink">
          {label}
        </GTxt>
        <GTxt variant="vaRow" className="min-w-[40%] flex-1 text-right" style={[TABULAR, stil]}>
          {wert}
          {zusatz ? <PlainText style={zusatz.stil}> {zusatz.text}</PlainText> : null}
        </GTxt>
      </View>
      {hinweis ? <GTxt variant="vaMeta">{hinweis}</GTxt> : null}
    </Spoken>
  );
}

export interface FactsPanelProps {
  titel: string;
  /** Stands beside the title. */
  marke?: ReactNode;
  /**
   * Labels serve as React keys, so they must differ within a panel.
   */
  zeilen: readonly FactRowProps[];
}

/** Facts under a title; nothing when none is known. */
export function FactsPanel({ titel, marke, zeilen }: FactsPanelProps) {
  const known = zeilen.filter(({ wert }) => wert);
  // A badge alone is enough to keep the panel, even when no row has a value.
  if (known.length === 0 && !marke) return null;
  return (
    <Panel className="gap-1">
      <View className="min-h-8 flex-row items-center justify-between gap-3">
        <GTxt variant="vaSection" className="shrink" accessibilityRole="header">
          {titel}
        </GTxt>
        {marke}
      </View>
      {known.map((fact) => (
        <Zeile key={fact.label} {...fact} />
      ))}
    </Panel>
  );
}

/** The result in numbers. A discarded one is struck through. */
export function resultFacts({ result, discarded }: ListedMatch, t: Translate): FactRowProps[] {
  // For "w.o." both texts are null, so both rows disappear from the panel.
  const { saetze, spiele } = setsAndGames(result);
  return [
    { label: t("oetvMatch.sets"), wert: saetze, stil: discarded ? STREICH_SATZSTAND : undefined },
    { label: t("oetvMatch.games"), wert: spiele },
  ];
}
