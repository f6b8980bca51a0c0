/*
 * Works out which awards a season has earned, with the values that their texts need. The match,
 * opponent and month counts and the rating progress come from axes that the caller has computed,
 * while streaks, comebacks, tournament runs, deciders and tiebreaks are reckoned from the rows
 * here. Both arguments must therefore describe the same season. Each figure is held against a
 * threshold below, and the awards that pass are sorted by rarity.
 */
import { tageZwischen } from "@/common/days";
import { groupBy } from "@/common/group-by";
import { lowest } from "@/common/lowest";
import { istKampflos } from "@/federation/rating/itn";
import type { TextParams } from "@/i18n/translate";
import { comebacks, gegnerWerte, ratedWins } from "./moments";
import { laengsteSiegserie } from "./report";
import { countedRecord, setsOf } from "./rows";
import type { AwardKey, CompetitionRun, EarnedAward, SeasonAxes, SeasonRow } from "./types";
import { bewerbAnzeige, bewerbName, istMannschaft, prozent, zahl } from "./words";

/** How many of a hundred players earn an award in a season. */
export const SELTENHEIT: Readonly<Record<AwardKey, number>> = {
  tiebreaks: 1,
  entscheidungen: 12,
  ueberraschung: 22,
  comeback: 24,
  aufsteiger: 24,
  vielspieler: 25,
  durchmarsch: 25,
  dauerbrenner: 30,
  mannschaft: 43,
  serie: 48,
  weitesFeld: 58,
  riesentoeter: 60,
  bezwinger: 81,
};

/**
 * A gap is the player's ITN minus the opponent's. This bound is exclusive, so a win over an
 * equally rated opponent is no upset.
 */
export const BEZWINGER_DIFF = 0;
export const RIESE_DIFF = 0.5;
/**
 * In singles a win chance of 0.2 matches a gap of about 0.69 ITN, by the slope of 2.02 in the
 * axes.
 */
export const UEBERRASCHUNG_ERWARTUNG = 0.2;
export const SERIE_AUSZEICHNUNG = 4;
export const COMEBACK_AUSZEICHNUNG = 2;
export const WEITES_FELD = 15;
export const DAUERBRENNER_MONATE = 6;
export const VIELSPIELER_PARTIEN = 25;
/**
 * In ITN, summed over the season's matches. Progress is positive when the ITN went down.
 */
export const AUFSTEIGER_ITN = 0.2;
export const MANNSCHAFT_PARTIEN = 4;
export const DURCHMARSCH_SIEGE = 3;
/**
 * Counted from the first to the last match day, so 1 May to 15 May is just within it.
 */
export const TABLEAU_FENSTER_TAGE = 14;
export const ENTSCHEIDUNGEN_MIN = 5;
/**
 * Deciders won minus deciders lost.
 */
export const ENTSCHEIDUNGEN_UEBERHANG = 2;
export const TIEBREAK_MIN = 5;
export const TIEBREAK_QUOTE = 0.65;

/** How the season went in each of its competitions, in the order in which they were first played. */
export function bewerbslaeufe(rows: readonly SeasonRow[]): CompetitionRun[] {
  const runs = groupBy(rows, ({ bewerb }) => bewerbName(bewerb ?? ""));
  // Matches without a competition share the empty name and would otherwise look like one
  // tournament.
  runs.delete("");
  return [...runs].map(([bewerb, played]) => {
    // Dates written as year-month-day sort correctly as text. The sort works on the mapped copy
    // and leaves the rows alone.
    const days = played.map(({ datum }) => datum).sort();
    return {
      bewerb,
      partien: played.length,
      ...countedRecord(played),
      spanne: tageZwischen(days[0], days.at(-1)) ?? 0,
      mannschaft: istMannschaft(bewerb),
    };
  });
}

/** The most wins in one tournament without a loss. */
export function durchmarsch(rows: readonly SeasonRow[]): CompetitionRun | null {
  // Team competitions are left out. The span looks at the first and last day, so a name that comes
  // back weeks later joins both events into one run that is too long.
  const unbeaten = bewerbslaeufe(rows).filter(
    ({ mannschaft, spanne, niederlagen, siege }) =>
      !mannschaft && spanne <= TABLEAU_FENSTER_TAGE && niederlagen === 0 && siege >= DURCHMARSCH_SIEGE,
  );
  // The minus sign turns the search for the lowest into one for the most wins.
  return lowest(unbeaten, ({ siege }) => -siege);
}

/** Matches that the last set decided. */
export function entscheidungen(rows: readonly SeasonRow[]) {
  const deciders = rows.filter((row) => {
    const { setsWon, setsLost, setScores } = setsOf(row);
    // A 2:1 or 3:2 in sets qualifies, a 3:1 doesn't: there the last set widened a lead.
    return !istKampflos(row.ergebnis) && setScores.length >= 3 && Math.abs(setsWon - setsLost) === 1;
  });
  // A match whose winner is unknown stays in the total but is not counted as won.
  return { gesamt: deciders.length, geholt: deciders.filter(({ gewonnen }) => gewonnen === true).length };
}

/** Sets that went to 7:6. */
export function tiebreaks(rows: readonly SeasonRow[]) {
  const sets = rows.flatMap((row) => setsOf(row).setScores);
  // Scores are seen from the player's side. A deciding 10:8 matches neither pattern.
  const gewonnen = sets.filter(({ own, opp }) => own === 7 && opp === 6).length;
  return { gesamt: gewonnen + sets.filter(({ own, opp }) => own === 6 && opp === 7).length, gewonnen };
}

export function mannschaftsbilanz(rows: readonly SeasonRow[]) {
  const played = rows.filter(({ bewerb }) => istMannschaft(bewerb));
  // The match count takes every row of a team competition, whatever the record makes of it.
  return { partien: played.length, ...countedRecord(played) };
}

/**
 * Gives a list so that an award not earned spreads into nothing. The values are built before the
 * condition is looked at, so callers need fallbacks for missing figures.
 */
const award = (isEarned: boolean, key: AwardKey, werte: TextParams): EarnedAward[] =>
  isEarned ? [{ key, werte }] : [];

/** Of the awards for wins over better rated opponents only the best one. */
function upsets(rows: readonly SeasonRow[]): EarnedAward[] {
  const wins = ratedWins(rows).filter(({ diff }) => diff > BEZWINGER_DIFF);
  // The least likely win and the one with the widest gap can differ: ratings say less in doubles,
  // where a gap of 1.0 still leaves a chance of about 36 %, while 0.7 in singles leaves under 20
  // %.
  const leastBacked = lowest(wins, ({ erwartung }) => erwartung);
  const widest = lowest(wins, ({ diff }) => -diff);
  if (!leastBacked || !widest) return [];
  // The tests run from the rarest award to the most common, and the first that holds ends the
  // search. Another order would hide the rarer one.
  if (leastBacked.erwartung <= UEBERRASCHUNG_ERWARTUNG) {
    const gegner = gegnerWerte(leastBacked.partie).gewertet;
    return [{ key: "ueberraschung", werte: { pct: prozent(leastBacked.erwartung), gegner } }];
  }
  if (widest.diff >= RIESE_DIFF) {
    const gegner = gegnerWerte(widest.partie).gewertet;
    return [{ key: "riesentoeter", werte: { diff: zahl(widest.diff), gegner } }];
  }
  // A single win has its own wording, which needs no number.
  if (wins.length === 1) return [{ key: "bezwinger", werte: {}, variante: "1" }];
  return [{ key: "bezwinger", werte: { n: wins.length } }];
}

/** The awards that a season has earned, the rarest first. */
export function auszeichnungenRoh(rows: readonly SeasonRow[], achsen: SeasonAxes): EarnedAward[] {
  // This count is of all rows, walkovers and discarded results included. The opponents and months
  // below come from counted matches.
  const { n: entered, zaehler } = achsen.einsatz;
  const { gegner, monate } = zaehler;
  const streak = laengsteSiegserie(rows)?.laenge ?? 0;
  const turned = comebacks(rows).length;
  // The axis is null with fewer than two rated matches, which then counts as no progress.
  const progress = achsen.fortschritt?.roh ?? 0;
  const team = mannschaftsbilanz(rows);
  const unbeaten = durchmarsch(rows);
  const deciders = entscheidungen(rows);
  // With 4 of 5 won this is 4 − 1 = 3.
  const lead = deciders.geholt - (deciders.gesamt - deciders.geholt);
  const close = tiebreaks(rows);
  // The order here decides between equally rare awards, such as vielspieler and durchmarsch at 25
  // each.
  const earned = [
    ...upsets(rows),
    ...award(streak >= SERIE_AUSZEICHNUNG, "serie", { n: streak }),
    ...award(turned >= COMEBACK_AUSZEICHNUNG, "comeback", { n: turned }),
    ...award(gegner >= WEITES_FELD, "weitesFeld", { n: gegner }),
    ...award(monate >= DAUERBRENNER_MONATE, "dauerbrenner", { n: monate }),
    ...award(entered >= VIELSPIELER_PARTIEN, "vielspieler", { n: entered }),
    ...award(progress >= AUFSTEIGER_ITN, "aufsteiger", { itn: zahl(progress) }),
    ...award(team.partien >= MANNSCHAFT_PARTIEN && team.siege > team.niederlagen, "mannschaft", {
      siege: team.siege,
      niederlagen: team.niederlagen,
      n: team.partien,
    }),
    ...award(unbeaten !== null, "durchmarsch", {
      n: unbeaten?.siege ?? 0,
      bewerb: bewerbAnzeige(unbeaten?.bewerb ?? ""),
    }),
    ...award(deciders.gesamt >= ENTSCHEIDUNGEN_MIN && lead >= ENTSCHEIDUNGEN_UEBERHANG, "entscheidungen", {
      geholt: deciders.geholt,
      n: deciders.gesamt,
    }),
    ...award(close.gesamt >= TIEBREAK_MIN && close.gewonnen >= TIEBREAK_QUOTE * close.gesamt, "tiebreaks", {
      gewonnen: close.gewonnen,
      n: close.gesamt,
    }),
  ];
  // The sort is stable and changes the list built above, not the caller's rows.
  return earned.sort((a, b) => SELTENHEIT[a.key] - SELTENHEIT[b.key]);
}
