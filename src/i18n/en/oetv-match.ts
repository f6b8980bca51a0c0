/*
 * Words the detail page of a federation match, either the user's own or one from another player's
 * mirrored history, and says which details the mirrored kind does not have.
 */
import type { oetvMatch as de } from "@/i18n/de/oetv-match";

/**
 * dayChainHint explains why two values can stand side by side: one treats the match as the only
 * one of its day, while {v} combines all {n} that start from the same rating. mirrorOf needs a
 * name and mirrorOfAnon is the form without one. goneBody speaks of the user's own record,
 * mirrorGoneBody of the mirror that is rewritten overnight.
 */
export const oetvMatch: typeof de = {
  mirrorGoneBody:
    "This match is no longer in this player's mirrored history. The mirror is rewritten overnight.",
  mirrorLimits:
    "For someone else's match the federation lists only these details. Round, court, draw and the rating chain exist only on your own matches: they are not missing here, they do not exist.",
  mirrorOfAnon: "From the mirrored federation history",
  mirrorOf: "From the federation history of {name}",
  withPartner: "with {name}",
  rating: "Rating",
  dayChain: "likely end of day",
  dayChainHint:
    "That day holds {n}\u00a0matches starting from the same rating; the federation only combines them overnight. Together they are likely to give {v} — the value next to it assumes this was the only match of the day.",
  counted: "Counted",
  notCounted: "no",
  discarded: "Discarded result",
  discardedDelta: "Discarded result ({d})",
  discipline: "Discipline",
  sets: "Sets",
  games: "Games",
  fromDraw: "From the draw",
  competition: "Competition",
  round: "Round",
  scheduled: "Start",
  court: "Court",
  venue: "Venue",
  noTournament:
    "No tournament in the calendar matches this competition — league matches have neither a draw nor a PDF.",
  gone: "This match is gone",
  goneBody: "It disappeared from your federation record — or belongs to another account.",
};
