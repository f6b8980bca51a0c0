import { dotted } from "@/common/dotted";
import { fmtProzent } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { pct } from "@/matches/statistics/comparison";
import type { OwnDoublesRow } from "./own-doubles";
import type { OwnSinglesRow } from "./own-singles";

/** Under a singles match: the player's part of the points. */
export function einzelFuss(
  { share, stats, totalPoints }: OwnSinglesRow,
  t: Translate,
  lang: Language,
): string | null {
  if (totalPoints === 0) return null;
  return dotted(
    `${t("player.metricShareShort")} ${fmtProzent(share, lang)}`,
    `${stats.pointsWon}/${totalPoints}`,
  );
}

/** Under a doubles match: the pair's part of the points, and how the player served. */
export function doppelFuss({ teamShare, mine }: OwnDoublesRow, t: Translate, lang: Language): string | null {
  const { servicePointsWon: won, servicePointsTotal: served } = mine;
  const parts = [
    teamShare !== null && `${t("player.metricShareShort")} ${fmtProzent(teamShare, lang)}`,
    served > 0 && `${t("stats.serveShort")} ${fmtProzent(pct(won, served), lang)}`,
  ];
  return dotted(...parts) || null;
}
