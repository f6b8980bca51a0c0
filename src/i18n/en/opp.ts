/*
 * Words a page about one opponent: the rivalry, the ITN trend, common opponents and tournament
 * history. The common-opponent texts come in two forms, one that addresses the user and one, with
 * keys ending in Named, that compares two people by name.
 */
import type { opp as de } from "@/i18n/de/opp";

/**
 * In the rivalry texts {w} is the user's wins and {l} the losses. rivaleHinten turns them round,
 * so w = 2 and l = 5 read “they lead 5:2”. commonTotals gives {mw}:{ml} to the user and {tw}:{tl}
 * to the other person; commonTotalsNamed keeps the same pairs but puts {a} and {b} in front of
 * them. In the legends the left side is likewise the user or {a}, so the columns must keep that
 * order.
 */
export const opp: typeof de = {
  hisOpponentsShowAll: "Show all {n}\u00a0opponents",
  commonTapMatch: "Tapping a single meeting opens that match.",
  tapHistoryHint: "Tap a match: set scores, doubles partners and both ratings at the time.",
  pendingItn: "{n, #\u00a0match, #\u00a0matches} not rated yet · likely {v} ({d})",
  itnStrong: "1.0\u00a0strong",
  itnBeginner: "10.3\u00a0beginner",
  rivaleGleich: "Rivalry: {w}:{l} — the next duel decides.",
  rivaleVorn: "Rivalry: you lead {w}:{l} — they can level it.",
  rivaleHinten: "Rivalry: they lead {l}:{w} — you can level it.",
  win: "Win",
  loss: "Loss",
  walkoverShort: "w.o.",
  trendBetter: "Improved from ITN\u00a0{from} to {to} since you first met ({n}\u00a0matches).",
  trendWorse: "Moved from ITN\u00a0{from} to {to} since you first met ({n}\u00a0matches).",
  common: "Common opponents",
  commonCount: "you have both played {n}",
  commonTotals: "you {mw}:{ml} · {name} {tw}:{tl}",
  commonTap: "Tap a row to see the individual meetings.",
  commonShowAll: "Show all {n}\u00a0common opponents",
  pastYears: "Past years",
  commonBetterYou: "Against the same people, you come off better.",
  commonEven: "Against the same people, it is even.",
  commonLegend:
    "On the left your record against that player, on the right theirs. It shows where they stand even if you have barely played each other.",
  commonCountNamed: "both have played {n}",
  commonTotalsNamed: "{a} {mw}:{ml} · {b} {tw}:{tl}",
  commonBetterNamed: "Against the same people, {name} comes off better.",
  commonLegendNamed:
    "On the left the record of {a} against that player, on the right the one of {b}. It shows who copes better with the same field.",
  hisOpponents: "Who they have played",
  noHistory:
    "The ÖTV does not publish other players’ results. What you see here comes from the entry lists and from your own matches against them.",
  tournamentsN: "{n, #\u00a0tournament, #\u00a0tournaments}",
  leagueEventsN: "{n, #\u00a0event, #\u00a0events}",
};
