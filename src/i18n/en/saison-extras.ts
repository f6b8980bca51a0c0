/*
 * Labels extra season figures such as tight matches, bagel sets and the average ITN of beaten
 * opponents.
 */
import type { saisonExtras as de } from "@/i18n/de/saison-extras";

/**
 * bagelsSub fixes the order as dealt before taken, so 3 : 1 means three sets won 6:0 and one lost
 * that way. glatt and chancenlos leave out single-set matches.
 */
export const saisonExtras: typeof de = {
  titel: "The season in numbers",
  staerkste: "This season you faced the strongest average opposition of your career (Ø {itn}).",
  itnBesiegter: "Avg ITN of beaten opponents",
  itnBesiegterSub: "across {n}\u00a0wins",
  eng: "Tightest matches",
  engSub: "games difference of 3 or less",
  glatt: "Wins without dropping a set",
  glattSub: "multi-set matches only",
  bagels: "Bagel sets",
  bagelsSub: "6:0\u00a0dealt : taken",
  chancenlosTitel: "Without winning a set",
  chancenlos: "{n} of {von}\u00a0multi-set losses came without winning a set.",
};
