/*
 * Words a yearly look back at a GLTA tour: travels, titles, sets, tournament depth and doubles
 * partners, with a pair of texts for a year that has neither matches nor titles.
 */
import type { gltaSaison as de } from "@/i18n/de/glta-saison";

/**
 * satz takes three counts, each with its own singular and plural: turniere 3, laender 1 and
 * partien 9 read “3 tournaments in one country, 9 matches.” The keys turniere, laender and staedte
 * hold the word without its number, so the count has to be shown beside them.
 */
export const gltaSaison: typeof de = {
  partnerAlle: "Show all {n}\u00a0doubles partners",
  titel: "Your GLTA tour {jahr}",
  satz: "{turniere, #\u00a0tournament, #\u00a0tournaments} in {laender, one country, #\u00a0countries}, {partien, #\u00a0match, #\u00a0matches}.",
  saetze: "Sets",
  saetzeSub: "{g}–{v}\u00a0sets",
  titelTitel: "Titles",
  reise: "Your travels",
  turniere: "{n, Tournament, Tournaments}",
  laender: "{n, Country, Countries}",
  staedte: "{n, City, Cities}",
  tiefeTitel: "How far you got",
  tiefeZeile: "Matches per tournament on average, across {n, one tournament, #\u00a0tournaments}.",
  makellos: "{n, One, #} of them without a single loss.",
  partner: "Your doubles partners",
  leerTitel: "No tour year yet",
  leerText: "No GLTA matches and no titles on record for {jahr}.",
  grenze:
    "No grade and no field comparison: the GLTA does not rate individual matches, so this cannot say who you faced — only what came of it.",
  einstiegHint: "Travels, titles and tournament depth of your tour.",
};
