/*
 * Reduces a player's link and standing rows to what can be shown: the days left on a licence,
 * whether they call for a warning, and a line of national ranks. The warning builds on the day
 * count, and a missing row counts as unknown, not as an error.
 */
import { dotted } from "@/common/dotted";
import { kalendertageBis } from "@/i18n/dates";
import type { Translate } from "@/i18n/translate";
import type { OetvLinkRow, OetvStandingRow } from "../types";

export const LICENCE_WARN_DAYS = 90;

type Licence = Pick<OetvLinkRow, "licence_expiry"> | null | undefined;

/** Negative once the licence has expired; null when nobody knows. */
export const licenceDaysLeft = (link: Licence, now = Date.now()): number | null =>
  kalendertageBis(link?.licence_expiry, new Date(now));

export function licenceNeedsAttention(link: Licence, now = Date.now()): boolean {
  const days = licenceDaysLeft(link, now);
  // An expired licence warns too, as its negative count lies below the limit: -1 and 90 warn, 91
  // and null do not.
  return days !== null && days <= LICENCE_WARN_DAYS;
}

export const isGeneralClass = (ageClasses: readonly string[] | null | undefined) =>
  !!ageClasses?.includes("GENERAL");

/** National ranks in the junior and the senior list. */
export function klassenRangText(
  standing: Pick<OetvStandingRow, "nat_rank_junior" | "nat_rank_senior"> | null | undefined,
  t: Translate,
): string | null {
  const { nat_rank_junior: junior, nat_rank_senior: senior } = standing ?? {};
  const parts = [
    junior != null && t("oetv.natRankJunior", { n: junior }),
    senior != null && t("oetv.natRankSenior", { n: senior }),
  ];
  return dotted(...parts) || null;
}
