/*
 * Words the day's tournament results in English. The player's own line has two forms: duErgebnis
 * with a score, duOffen with a time while the match is unplayed.
 */
import type { turnierTag as de } from "@/i18n/de/turnier-tag";

export const turnierTag: typeof de = {
  titel: "Today at the tournament",
  ergebnisse: "{n, #\u00a0result, #\u00a0results}",
  offen: "{n}\u00a0still open",
  mehr: "+{n}\u00a0more in the draw",
  nochOffen: "No result in this competition yet.",
  du: "You:",
  duErgebnis: "{score} against {gegner}",
  duOffen: "{zeit} against {gegner}",
  heute: "today",
  nichtsHeute: "No matches in your tournaments today.",
  keineTurniere: "Follow a tournament or enter one, and the day’s results appear here.",
};
