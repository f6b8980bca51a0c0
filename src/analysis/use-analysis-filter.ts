import { useDeferredValue } from "react";
import { keepLast } from "@/common/keep-last";
import { disziplinenIn, geltendeWahl } from "@/federation/discipline";
import { useToday } from "@/i18n/use-today";
import { isFederationMissing } from "@/matches/history/missing-source";
import type { MyMatch } from "@/matches/history/my-match";
import { filterMatches } from "@/matches/history/scope";
import { useDisziplin } from "@/matches/use-disziplin";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { scopeFuerWelt, toMatchScope } from "@/session/world/stat-scope";
import { useWeltZustand } from "@/session/world/use-world-state";
import type { AnalysisData, AnalysisFilter } from "./types";
import {
  analyseAuswahl,
  analyseBilanz,
  analyseJahre,
  geltendesAnalyseJahr,
  imAnalyseJahr,
  zaehlbasis,
} from "./years";

/** The year that all pages of the analysis share. */
const ANALYSE_JAHR_FELD = "analyse.jahr";
const ANALYSE_FUN_ZAEHLT = false;

const NONE: MyMatch[] = [];
const dayOf = ({ playedOn }: MyMatch) => playedOn;

/** The same for every page, so that the next one opens with what the last one sorted. */
const matchesOf = keepLast((world: AppWorld, alle: readonly MyMatch[] | null) => {
  const geltend = scopeFuerWelt(world, ANALYSE_FUN_ZAEHLT);
  const weltPartien = filterMatches(alle ?? NONE, toMatchScope(geltend)).filter(
    ({ isOwnTournament }) => !isOwnTournament,
  );
  const jahre = analyseJahre(weltPartien.map(dayOf));
  return { geltend, weltPartien, jahre, dzVerfuegbar: alle && disziplinenIn(weltPartien) };
});

/** The matches of the app's world, by the year and the discipline that the user chose on any page. */
export function useAnalyseFilter({
  alle,
  quellenFehler,
}: Pick<AnalysisData, "alle" | "quellenFehler">): AnalysisFilter {
  const heute = useToday();
  const { world: welt, available } = useAppWorld();
  const [storedYear, setJahr] = useWeltZustand<string | null>(ANALYSE_JAHR_FELD, null);
  const { disziplin: wahl, setDisziplin } = useDisziplin();

  // Another year of a long career takes a moment to draw.
  const shownYear = useDeferredValue(storedYear);

  const world = matchesOf(welt, alle);
  const { weltPartien, jahre, dzVerfuegbar } = world;
  const jahr = geltendesAnalyseJahr(shownYear, jahre, heute);
  const dz = geltendeWahl(wahl, dzVerfuegbar);
  const imJahr = imAnalyseJahr(weltPartien, jahr, dayOf);
  const auswahl = analyseAuswahl(imJahr, { jahr, disziplin: dz });
  const bilanz = analyseBilanz(auswahl);
  return {
    ...world,
    welt,
    heute,
    jahr,
    gewaehltesJahr: geltendesAnalyseJahr(storedYear, jahre, heute),
    setJahr,
    dz,
    setDisziplin,
    imJahr,
    auswahl,
    bilanz,
    basis: zaehlbasis({ welt, disziplin: dz, anzahl: bilanz.partien, jahr }),
    weltNichtErreicht: isFederationMissing(welt, available, quellenFehler),
  };
}
