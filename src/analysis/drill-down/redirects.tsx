/*
 * Sends old statistics routes on to the analysis, either to the path that fits the bereich
 * parameter or to its start page.
 */
import { Redirect, useLocalSearchParams } from "expo-router";
import { ANALYSE_HREF, analysePfadFuerBereich } from "../areas";

/** The statistics of old links have moved. */
export function StatsBereichWeiterleitung() {
  const { bereich } = useLocalSearchParams<"/stats/[bereich]">();
  return <Redirect href={analysePfadFuerBereich(bereich)} />;
}

export const StatsWeiterleitung = () => <Redirect href={ANALYSE_HREF} />;
