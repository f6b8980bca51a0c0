/*
 * Settles which season is on show and hands it over with the choices around it. The year is
 * settled first, because the disciplines on offer depend on it, and the shared choice of
 * discipline is then fitted to them.
 */
import { useLocalSearchParams } from "expo-router";
import { einParam } from "@/common/route-param";
import { type Disziplin, geltendeWahl, nurDisziplin, type Verfuegbarkeit } from "@/federation/discipline";
import type { OetvMatchRow } from "@/federation/types";
import { useToday } from "@/i18n/use-today";
import { useDisziplin } from "@/matches/use-disziplin";
import { ausOetvZeilen, disziplinenImJahr, jahresliste, startJahr } from "../report/rows";

export interface SeasonChoice {
  heute: string;
  jahre: number[];
  jahr: number;
  verfuegbar: Verfuegbarkeit;
  disziplin: Disziplin;
  setDisziplin: (disziplin: Disziplin) => void;
}

/** The year in the address, or the one to begin with, in the discipline that all statistics share. */
export function useChosenSeason(partien: readonly OetvMatchRow[]): SeasonChoice {
  const heute = useToday();
  // Text such as "abc" becomes NaN, which is not in the list of years.
  const wanted = Number(einParam(useLocalSearchParams().jahr));
  const { disziplin: choice, setDisziplin } = useDisziplin();
  const zeilen = ausOetvZeilen(partien);
  const jahre = jahresliste(zeilen, heute);
  // A year from the address counts only if it is in the list; otherwise startJahr decides, so an
  // old link cannot open a year that is not offered.
  const jahr = jahre.includes(wanted) ? wanted : startJahr(zeilen, heute);
  const verfuegbar = disziplinenImJahr(zeilen, jahr, null);
  return {
    heute,
    jahre,
    jahr,
    verfuegbar,
    disziplin: nurDisziplin(geltendeWahl(choice, verfuegbar)),
    setDisziplin,
  };
}
