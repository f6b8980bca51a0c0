import type { matchDetail as de } from "@/i18n/de/match-detail";

export const matchDetail: typeof de = {
  overview: "",
  statistics: "Statistics",
  total: "Total",
  set: "Set {n}",
  matchTb: "Match-TB",
  matchTbTo: "",
  firstServe: "1st serve",
  breakPointsConverted: "Break points converted",
  ueByType: "Unforced Errors by type",
  gameN: "",
  tiebreak: "",
  tournament: "",
  tournamentPlaceholder: "",
  tournamentLinked: "Tournament",
  photo: "",
  pointsShare: "Points share",
  serveWon1: "1st serve won",
  serveWon2: "2nd serve won",
  returnPoints: "Return points",
  forcedErrors: "Forced Errors",
  forcedInduced: "Errors forced",
  winnersByType: "Winners by shot",
  timelineEmptyTitle: "",
  timelineEmptyBody: "",
  deleteTitle: "Delete match?",
  deleteBody:
    "The match with all points, statistics and its photo will be deleted permanently — including from the cloud if it was synced. This cannot be undone.",
  goneTitle: "",
  goneBody: "",
  correctTitle: "Correct match?",
  correctBody:
    "The last point is taken back and the match reopens. In the live screen you can undo further points and re-enter them.",
  correctBodyReopen:
    "The match ending is taken back and the match reopens — the score stays unchanged. In the live screen you can undo points and re-enter them.",
};
