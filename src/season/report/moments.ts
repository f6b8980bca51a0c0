import { lowest } from "@/common/lowest";
import { erwartung } from "./axes";
import { besterMonat, laengsteSiegserie } from "./report";
import { hasRatings, isCountedWin, istPaar, setsOf } from "./rows";
import type { RatedWin, SeasonMoments, SeasonMonth, SeasonRow } from "./types";

/** The win that the ratings backed least is worth telling below this chance. */
export const WERTVOLL_ERWARTUNG = 0.5;

/** The opponents, and the one of them whose ITN the match is measured against. */
export const gegnerWerte = ({ gegner }: SeasonRow) => ({
  gegner: gegner.join(" / "),
  gewertet: gegner[0] ?? "",
});

export const ratedWins = (rows: readonly SeasonRow[]): RatedWin[] =>
  rows
    .filter(isCountedWin)
    .filter(hasRatings)
    .map((partie) => ({
      partie,
      diff: partie.itnVor - partie.gegnerItn,
      erwartung: erwartung(partie.itnVor, partie.gegnerItn, partie.einzel),
    }));

/** Matches won after the first set was lost. */
export const comebacks = (rows: readonly SeasonRow[]): SeasonRow[] =>
  rows.filter(isCountedWin).filter((row) => {
    const [first, ...others] = setsOf(row).setScores;
    return first !== undefined && others.length > 0 && first.own < first.opp;
  });

const opponentItn = ({ partie }: RatedWin) => partie.gegnerItn!;

function bestComeback(rows: readonly SeasonRow[]): RatedWin | null {
  const wins = comebacks(rows);
  const against = wins.filter(({ gegnerItn }) => gegnerItn !== null);
  const partie = lowest(against, ({ gegnerItn }) => gegnerItn!) ?? wins.at(-1);
  if (!partie) return null;
  return ratedWins([partie])[0] ?? { partie, diff: 0, erwartung: 0.5 };
}

/** What there is to remember of a season. `chronik` is the season's own. */
export function momenteVon(rows: readonly SeasonRow[], chronik: readonly SeasonMonth[]): SeasonMoments {
  const wins = ratedWins(rows);
  const overOne = wins.filter(({ partie }) => !istPaar(partie));
  const besterSieg = lowest(overOne.length > 0 ? overOne : wins, opponentItn);
  const leastBacked = lowest(wins, (win) => win.erwartung);
  const isNews =
    leastBacked !== null &&
    leastBacked.partie !== besterSieg?.partie &&
    leastBacked.erwartung < WERTVOLL_ERWARTUNG;
  return {
    besterMonat: besterMonat(chronik),
    besterSieg,
    wertvollsterSieg: isNews ? leastBacked : null,
    serie: laengsteSiegserie(rows),
    comeback: bestComeback(rows),
  };
}
