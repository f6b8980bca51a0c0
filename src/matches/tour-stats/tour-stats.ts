/*
 * Puts all career figures together behind one object whose values are computed on demand. The
 * matches are sorted once, and a set of shared intermediate results feeds the figures that belong
 * together, so reading one of them does the work for its siblings. Figures about tournaments build
 * on the grouped events of the same object. Two helpers work directly on the sorted matches: one
 * for the years, one for how singles went set by set.
 */
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { lazily } from "@/common/lazily";
import { sum } from "@/common/numbers";
import { nachDisziplin } from "@/federation/discipline";
import { balanceOf, isLoss, isWin, streaks } from "./balance";
import { groupEvents } from "./events";
import { opponentFigures } from "./opponents";
import { type FormSpan, formFigures, itnFigures } from "./rating-figures";
import { zaehlt } from "./tour-match";
import type { TourMatch, TourSeason, TourStats } from "./types";

/**
 * Career figures over any choice of matches. `titleKeys` are the GLTA tournaments won, `ownItn` is today's, `span` is
 * for the form. Each figure is worked out when it is first read: all of them over a long career would hold up a phone
 * noticeably.
 */
export function computeTourStats(
  given: readonly TourMatch[],
  titleKeys: ReadonlySet<string>,
  ownItn: number | null,
  span?: FormSpan,
): TourStats {
  // Copied because the input is readonly. Streaks, opponents and form rely on oldest first, and
  // the stable sort keeps matches that compare equal in the order given.
  const matches = [...given].sort((a, b) => compareText(a.date, b.date));
  // Works for matches and events alike, since both carry a `source`.
  const from = <Row extends Pick<TourMatch, "source">>(rows: readonly Row[], source: Row["source"]) =>
    rows.filter((row) => row.source === source);
  // Intermediate results that several figures share. `setFigures` is the function at the end of
  // this file, not the one of the same name beside `parseSets`.
  const of = lazily({
    counted: () => matches.filter((match) => isWin(match) || isLoss(match)),
    runs: () => streaks(matches),
    rivals: () => opponentFigures(matches),
    sets: () => setFigures(matches),
    itn: () => itnFigures(matches, ownItn),
    form: () => formFigures(matches, span),
  });
  // The entries may refer to `stats` itself, because they run on reading, after the assignment.
  const stats: TourStats = lazily<TourStats>({
    events: () => groupEvents(matches, titleKeys),
    matches: () => matches,
    total: () => balanceOf(matches),
    singles: () => balanceOf(nachDisziplin(matches, "einzel")),
    doubles: () => balanceOf(nachDisziplin(matches, "doppel")),
    bySource: () => ({ oetv: balanceOf(from(matches, "oetv")), glta: balanceOf(from(matches, "glta")) }),
    eventsBySource: () => ({
      oetv: from(stats.events, "oetv").length,
      glta: from(stats.events, "glta").length,
    }),
    titles: () => stats.events.filter(({ title }) => title).length,
    flawless: () => stats.events.filter(({ flawless }) => flawless).length,
    // Null without events avoids a division by zero. Four counted matches in three events give
    // 1.3.
    matchesPerEvent: () =>
      stats.events.length > 0 ? Math.round((of.counted.length / stats.events.length) * 10) / 10 : null,
    sets: () => ({
      won: sum(of.counted.map((m) => m.setsWon)),
      lost: sum(of.counted.map((m) => m.setsLost)),
    }),
    games: () => ({
      won: sum(of.counted.map((m) => m.gamesWon)),
      lost: sum(of.counted.map((m) => m.gamesLost)),
    }),
    bestStreak: () => of.runs.best,
    currentStreak: () => of.runs.current,
    seasons: () => seasonsOf(matches),
    // `flatMap` drops the empty array, so null and empty countries disappear.
    countries: () => [...new Set(matches.flatMap(({ country }) => country || []))].sort(),
    opponents: () => of.rivals.opponents,
    repeatOpponents: () => of.rivals.repeatOpponents,
    nemesis: () => of.rivals.nemesis,
    firstSet: () => of.sets.firstSet,
    deciders: () => of.sets.deciders,
    itnNet: () => of.itn.itnNet,
    avgOpponentItn: () => of.itn.avgOpponentItn,
    winsVsStronger: () => of.itn.winsVsStronger,
    bestWinSingles: () => of.itn.bestWinSingles,
    bestWinDoubles: () => of.itn.bestWinDoubles,
    form: () => of.form.form,
    formAlsWertung: () => of.form.formAlsWertung,
    formAktuell: () => of.form.formAktuell,
  });
  return stats;
}

function seasonsOf(matches: readonly TourMatch[]): TourSeason[] {
  // "2025-05-03" gives 2025; an empty date gives NaN, and that group is filtered out below.
  const years = groupBy(matches, ({ date }) => Number.parseInt(date.slice(0, 4), 10));
  return [...years]
    .filter(([year]) => !Number.isNaN(year))
    .map(([year, played]) => {
      const { wins, losses } = balanceOf(played);
      // Events are counted by distinct key, including those whose matches were all walkovers or
      // discarded.
      return { year, events: new Set(played.map(({ eventKey }) => eventKey)).size, wins, losses };
    })
    .sort((a, b) => b.year - a.year);
}

/** How singles went on after the first set, and how they ended when the last one decided. */
function setFigures(matches: readonly TourMatch[]): Pick<TourStats, "firstSet" | "deciders"> {
  // Without a first set there is nothing to compare, and the destructuring below depends on there
  // being one.
  const played = nachDisziplin(matches, "einzel").filter((match) => zaehlt(match) && match.setScores[0]);
  // A level first set has sign 0 and falls into neither group.
  const afterFirst = (lead: 1 | -1) =>
    balanceOf(played.filter(({ setScores: [first] }) => Math.sign(first!.own - first!.opp) === lead));
  // A decider needs set counts one apart that add up to all the scores: 6:4 3:6 10:8 is 2:1 with
  // three scores. A match given up at 6:4 3:3 is 1:0 with two scores and drops out, as does a lone
  // set.
  const decided = played.filter(
    ({ setScores, setsWon, setsLost }) =>
      setScores.length >= 2 && Math.abs(setsWon - setsLost) === 1 && setsWon + setsLost === setScores.length,
  );
  return { firstSet: { wonFirst: afterFirst(1), lostFirst: afterFirst(-1) }, deciders: balanceOf(decided) };
}
