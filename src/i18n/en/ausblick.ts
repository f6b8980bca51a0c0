/*
 * English texts for a projection of the rating if the upcoming matches are all won or all lost.
 */
import type { ausblick as de } from "@/i18n/de/ausblick";

/**
 * With {n} at 3 the hint reads "Across your 3 upcoming matches one after the other"; at 1 the
 * first form applies, which has no #.
 */
export const ausblick: typeof de = {
  titel: "If everything goes …",
  alleSiege: "all won",
  alleNiederlagen: "all lost",
  hinweis:
    "Across {n, your one upcoming match, your #\u00a0upcoming matches one after the other} from {v}. Each tournament’s format counts: short sets weigh half.",
};
