/*
 * Words the detail page of one match: score sections, statistics, point timeline, photo, and the
 * dialogs that delete or reopen it.
 */
import type { matchDetail as de } from "@/i18n/de/match-detail";

/**
 * The two correction bodies describe different steps. correctBody says the last point is taken
 * back, correctBodyReopen says only the ending is and the score stays; swapping them would
 * misinform the user just before confirming. deleteBody promises that a synced cloud copy goes
 * too, so it has to follow any change in how deletion works. forcedErrors and forcedInduced are
 * separate figures with similar labels, so keep their wording distinct.
 */
export const matchDetail: typeof de = {
  overview: "Overview",
  statistics: "Statistics",
  total: "Total",
  set: "Set\u00a0{n}",
  matchTb: "Match-TB",
  matchTbTo: "Match TB to {n}",
  firstServe: "1st serve",
  breakPointsConverted: "Break points converted",
  ueByType: "Unforced Errors by type",
  gameN: "Game\u00a0{n}",
  tiebreak: "Tiebreak",
  tournament: "Occasion/note",
  tournamentPlaceholder: "e.g. club championship 2026",
  tournamentLinked: "Tournament",
  photo: "Photo",
  pointsShare: "Points share",
  serveWon1: "1st serve won",
  serveWon2: "2nd serve won",
  returnPoints: "Return points",
  forcedErrors: "Forced Errors",
  forcedInduced: "Errors forced",
  winnersByType: "Winners by shot",
  timelineEmptyTitle: "No point history",
  timelineEmptyBody: "This match was saved without live tracking, so there is no point-by-point timeline.",
  deleteTitle: "Delete match?",
  deleteBody:
    "The match with all points, statistics and its photo will be deleted permanently — including from the cloud if it was synced. This cannot be undone.",
  goneTitle: "This match no longer exists",
  goneBody: "It was deleted — for example together with the player it belonged to.",
  correctTitle: "Correct match?",
  correctBody:
    "The last point is taken back and the match reopens. In the live screen you can undo further points and re-enter them.",
  correctBodyReopen:
    "The match ending is taken back and the match reopens — the score stays unchanged. In the live screen you can undo points and re-enter them.",
};
