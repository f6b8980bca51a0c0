/*
 * Labels a block of GLTA results with division, record and recent matches.
 */
import type { gltaBlock as de } from "@/i18n/de/glta-block";

/**
 * matches yields only the word, while jahrPartien also puts the number in at #, so n = 3 reads “3
 * matches”.
 */
export const gltaBlock: typeof de = {
  title: "GLTA record",
  division: "Division",
  record: "Record",
  matches: "{n, Match, Matches}",
  recent: "Recent matches",
  jahrWeitere: "{n}\u00a0more",
  jahrPartien: "{n, #\u00a0match, #\u00a0matches}",
};
