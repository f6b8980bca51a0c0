import { dotted } from "@/common/dotted";
import { gltaDivisionAusLevel, gltaDivisionInfo } from "@/federation/glta/points";
import type { GltaRankingRow } from "@/federation/types";
import { fmtNumber } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { OHNE_WERT } from "@/ui/display";

/** What the displays read of a row of the GLTA ranking. */
export type GltaRanking = Pick<GltaRankingRow, "category_label" | "level" | "points" | "rank">;

/** Ranking points: whole as they are, others with one decimal. */
export function fmtPts(punkte: number, lang: Language): string {
  return fmtNumber(Math.round(punkte * 10) / 10, lang);
}

/** The division, or the points where the ranking names none. */
export function gltaDivisionText(
  { level, points }: Pick<GltaRanking, "level" | "points">,
  lang: Language,
): string {
  const division = gltaDivisionAusLevel(level);
  if (division) return gltaDivisionInfo(division).label;
  return points && points > 0 ? fmtPts(points, lang) : OHNE_WERT;
}

/** What the division rests on: points and rank. */
export function gltaHerkunftText(
  { level, points, rank }: Pick<GltaRanking, "level" | "points" | "rank">,
  t: Translate,
  lang: Language,
): string {
  const teile = [
    points !== null && gltaDivisionAusLevel(level) && t("gw.pointsN", { n: fmtPts(points, lang) }),
    rank !== null && t("gw.rankN", { n: rank }),
  ];
  return dotted(...teile) || OHNE_WERT;
}
