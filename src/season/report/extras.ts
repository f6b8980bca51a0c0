/*
 * Condenses a season's rows into figures such as love sets, close matches and the average rating
 * of beaten opponents, along with the rows behind them. Rows are narrowed to counted singles and
 * then to those whose result yields sets, and most figures filter one of these two lists. Match
 * tiebreaks start again from all rows, so doubles count there. Averages and shares on too few
 * matches become null.
 */
import { mean, sum } from "@/common/numbers";
import { gehoertZuDisziplin } from "@/federation/discipline";
import { countsInRecord } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { saetzeVon } from "@/matches/history/counting";
import { ergebnisSaetze } from "@/matches/history/set-text";
import { setFigures } from "@/matches/tour-stats/tour-match";
import type { SeasonExtras, SetRecord } from "./types";

/** The most games between both players of a close match. */
export const ENG_GAMES_DIFF = 3;
export const MIN_SIEGE_FUER_ITN = 5;
export const MIN_MEHRSATZ = 5;
export const MIN_ENGE = 5;
/**
 * Rated opponents a year needs before its average takes part in the comparison.
 */
const MIN_RATED = 10;

const zaehltSaison = (row: OetvMatchRow) => countsInRecord(row) && gehoertZuDisziplin(row, "einzel");

/** A match that was played to its end, with its sets. */
const withSets = (row: OetvMatchRow) =>
  saetzeVon(row.result) ? [{ row, ...setFigures(ergebnisSaetze(row.result).saetze) }] : [];

type MatchSets = ReturnType<typeof withSets>[number];

const rowsOf = (matches: readonly MatchSets[]) => matches.map(({ row }) => row);

const round2 = (value: number) => Math.round(value * 100) / 100;

/** Without enough matches a share says nothing. */
const share = (some: readonly MatchSets[], all: readonly MatchSets[]): SetRecord | null =>
  all.length < MIN_MEHRSATZ ? null : { anzahl: some.length, von: all.length };

/** Figures of one season that its grade does not tell. They are about singles, but for the match tiebreaks. */
export function saisonExtras(rows: readonly OetvMatchRow[]): SeasonExtras {
  const counted = rows.filter(zaehltSaison);
  // Taken from `counted`, not from `matches`, so a rated win stays in even when its result yields
  // no sets.
  const besiegte = counted.filter(({ has_won, opponent_itn }) => has_won && opponent_itn !== null);

  const matches = counted.flatMap(withSets);
  const wins = matches.filter(({ row }) => row.has_won);
  const losses = matches.filter(({ row }) => !row.has_won);
  // No set lost: a 6:4 6:3 win has 2 sets won out of 2.
  const glatt = wins.filter(({ setsWon, setScores }) => setsWon === setScores.length);
  const chancenlos = losses.filter(({ setsLost, setScores }) => setsLost === setScores.length);
  // With 12 games won and 9 lost the difference is 3 and still close; 12 to 8 is not.
  const eng = matches.filter(({ gamesWon, gamesLost }) => Math.abs(gamesWon - gamesLost) <= ENG_GAMES_DIFF);
  const closeWins = eng.filter(({ row }) => row.has_won).length;
  // Counts sets, not matches: a 6:0 6:0 win adds 2 to `bagelsFuer` but is one row in
  // `belege.bagels`.
  const count = (own: number, opp: number) =>
    sum(matches.map(({ setScores }) => setScores.filter((set) => set.own === own && set.opp === opp).length));

  // From the third set on, a score that reaches 10 is taken as a match tiebreak: 10:8 gives a lead
  // of 2, while a third set of 6:4 is left out.
  const matchTiebreaks = rows.filter(countsInRecord).flatMap((row) =>
    withSets(row).flatMap(({ setScores }) =>
      setScores
        .slice(2)
        .filter(({ own, opp }) => Math.max(own, opp) >= 10)
        .map(({ own, opp }) => ({ row, lead: own - opp })),
    ),
  );

  return {
    itnBesiegter:
      besiegte.length < MIN_SIEGE_FUER_ITN
        ? null
        : round2(mean(besiegte.map(({ opponent_itn }) => opponent_itn!))),
    besiegteMitItn: besiegte.length,
    bagelsFuer: count(6, 0),
    bagelsGegen: count(0, 6),
    ohneSatzverlust: share(glatt, wins),
    ohneSatzgewinn: share(chancenlos, losses),
    eng: eng.length < MIN_ENGE ? null : { wins: closeWins, losses: eng.length - closeWins },
    ctb: {
      gewonnen: matchTiebreaks.filter(({ lead }) => lead > 0).length,
      verloren: matchTiebreaks.filter(({ lead }) => lead < 0).length,
    },
    belege: {
      besiegte,
      eng: rowsOf(eng),
      glatt: rowsOf(glatt),
      chancenlos: rowsOf(chancenlos),
      bagels: rowsOf(matches.filter(({ setScores }) => setScores.some(isBagel))),
      ctb: [...new Set(matchTiebreaks.map(({ row }) => row))],
    },
  };
}

/**
 * Holds for 6:0 and 0:6 alike, so the evidence covers both bagel counts.
 */
const isBagel = ({ own, opp }: { own: number; opp: number }) =>
  Math.max(own, opp) === 6 && Math.min(own, opp) === 0;

/** The average rating of the season's opponents, if no other season had stronger ones. `years` go by their number. */
export function staerksteGegnerSaison(
  years: ReadonlyMap<string, readonly OetvMatchRow[]>,
  jahr: number,
): { schnitt: number } | null {
  const averages = new Map<string, number>();
  for (const [year, rows] of years) {
    const itns = rows.filter(zaehltSaison).flatMap(({ opponent_itn }) => opponent_itn ?? []);
    if (itns.length >= MIN_RATED) averages.set(year, mean(itns));
  }
  const own = averages.get(String(jahr));
  // A lower ITN is the stronger one. With averages of 4.2 and 4.5 the 4.2 year gets a result and
  // the other null; a tie for the lowest still counts, and a lone year has nothing to be compared
  // with.
  if (own === undefined || averages.size < 2 || own > Math.min(...averages.values())) return null;
  return { schnitt: round2(own) };
}
