/*
 * Computes the head figures of an OETV player's dossier from the match history and the
 * federation's own totals. Matches in the history give the record of the current year and the
 * latest results, while the totals give the record over all years. Both leave out walkovers: the
 * history by filtering, the totals by subtracting the walkovers found in the history.
 * `oetvDossierKennzahlen` joins the two and picks the state to show when the history is empty.
 */
import { type Disziplin, gehoertZuDisziplin } from "@/federation/discipline";
import { ordneFremdePartien, type RatedMatchRow } from "@/federation/rating/foreign-itn";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvPlayerMatchRow, OetvPlayerStatsRow } from "@/federation/types";
import { jahresSchluessel } from "../tour-stats/by-month";
import {
  type Balance,
  type DossierBalances,
  type DossierFigures,
  LETZTE_ANZAHL,
  recordOf,
  withRates,
} from "./figures";

type Row = RatedMatchRow & Pick<OetvPlayerMatchRow, "won" | "single">;
type StatsRow = Pick<OetvPlayerStatsRow, "single_count" | "single_win" | "double_count" | "double_win">;

/** Unlike `countsInRecord`, with discarded results: a dossier tells what was played, not what is rated. */
export const zaehltInBilanz = (
  row: Pick<OetvPlayerMatchRow, "won" | "single" | "result">,
  disziplin: Disziplin,
): boolean => row.won !== null && gehoertZuDisziplin(row, disziplin) && !istKampflos(row.result);

const resultsOf = (rows: readonly Row[], disziplin: Disziplin): boolean[] =>
  rows.filter((row) => zaehltInBilanz(row, disziplin)).map(({ won }) => won === true);

export const bilanzImJahr = (rows: readonly Row[], jahr: string, disziplin: Disziplin = "einzel"): Balance =>
  recordOf(
    resultsOf(
      rows.filter(({ played_on }) => jahresSchluessel(played_on) === jahr),
      disziplin,
    ),
  );

/**
 * Walkovers and undecided matches are dropped after ordering but before the cut, so they take up
 * none of the `n` places.
 */
export const letzteErgebnisse = (
  rows: readonly Row[],
  n = LETZTE_ANZAHL,
  disziplin: Disziplin = "einzel",
): boolean[] => {
  const played = rows.filter((row) => gehoertZuDisziplin(row, disziplin));
  return resultsOf(ordneFremdePartien(played), disziplin).slice(0, Math.max(n, 0));
};

/**
 * Keeps the parts consistent when the subtraction leaves odd numbers: a count of 3 with 4 wins
 * gives 4 wins, no losses and 4 matches, never a negative loss.
 */
function recordFrom(count: number, win: number): Balance {
  const siege = Math.max(win, 0);
  const niederlagen = Math.max(count - siege, 0);
  return { siege, niederlagen, partien: siege + niederlagen };
}

/** What the federation counted over all years, without the walkovers among it. */
export function verbandsGesamt(
  stats: StatsRow | null | undefined,
  history: readonly Row[],
): DossierBalances | null {
  // Singles decide whether there is an overall record at all; with none counted the result is
  // null, whatever the doubles say.
  if (!stats || !((stats.single_count ?? 0) > 0)) return null;
  const played = (disziplin: Disziplin, count: number | null, win: number | null) => {
    const walkovers = history.filter(
      (row) => row.won !== null && gehoertZuDisziplin(row, disziplin) && istKampflos(row.result),
    );
    // Won walkovers come off both the count and the wins, lost ones off the count only. Ten
    // matches with seven wins and one lost walkover become 7:2.
    const won = walkovers.filter((row) => row.won).length;
    return recordFrom((count ?? 0) - walkovers.length, (win ?? 0) - won);
  };
  return withRates(
    played("einzel", stats.single_count, stats.single_win),
    played("doppel", stats.double_count, stats.double_win),
  );
}

export function oetvDossierKennzahlen({
  history,
  stats,
  heute,
  nachziehenLaeuft = false,
}: {
  history: readonly Row[];
  stats: StatsRow | null | undefined;
  heute: string;
  /** The backend is still fetching the player's matches. */
  nachziehenLaeuft?: boolean;
}): DossierFigures {
  const gesamt = verbandsGesamt(stats, history);
  if (history.length > 0) {
    const jahr = heute.slice(0, 4);
    const balances = withRates(bilanzImJahr(history, jahr), bilanzImJahr(history, jahr, "doppel"));
    // Chosen even if the history holds nothing from this year; `dossierZeitraum` then prefers
    // `gesamt`, if there is one.
    return { art: "jahr", jahr, ...balances, letzte: letzteErgebnisse(history), gesamt };
  }
  if (nachziehenLaeuft) return { art: "laedt" };
  return gesamt ? { art: "gesamt", ...gesamt, letzte: [] } : { art: "keine" };
}
