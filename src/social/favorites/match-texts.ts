import { dotted } from "@/common/dotted";
import type { FavoriteResult } from "@/federation/favorite-groups";
import { fmtItnDelta, istKampflos } from "@/federation/rating/itn";
import { istTagesmarker, viennaClock, viennaDay } from "@/i18n/dates";
import { fmtDate, fmtDateTime } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { ergebnisSchluessel } from "@/ui/display";

export const opponentsText = (opponents: readonly string[], t: Translate): string | null =>
  opponents.length > 0 ? t("favPulse.vs", { name: opponents.join(" / ") }) : null;

/** When a match begins, as far as anybody knows. */
export function timeText(whenAt: string | null, t: Translate, lang: Language): string | null {
  if (!whenAt) return null;
  if (!istTagesmarker(whenAt)) return fmtDateTime(viennaClock(whenAt), lang);
  return dotted(fmtDate(viennaDay(whenAt), lang), t("draw.zeitOffen"));
}

export const ergebnisWort = (won: boolean | null | undefined, t: Translate): string | null =>
  typeof won === "boolean" ? t(ergebnisSchluessel(won).lang) : null;

/** Won, lost, or given away without playing. */
export const outcomeText = (won: boolean | null, score: string | null, t: Translate): string | null =>
  istKampflos(score) ? t("favPulse.walkover") : ergebnisWort(won, t);

/** "3 wins · 1 loss": in figures it would read like a score. */
export const recordWords = (s: number, n: number, t: Translate): string =>
  dotted(s > 0 && t("favResults.siege", { s }), n > 0 && t("favResults.pleiten", { n }));

/** What a result did to the ITN. The ÖTV rates each match, so one without a change waits for it. */
export function ratingText(
  { source, itnDelta }: Pick<FavoriteResult, "source" | "itnDelta">,
  t: Translate,
): string | null {
  if (source === "oetv" && itnDelta === null) return t("favPulse.notRated");
  return itnDelta === null ? null : fmtItnDelta(itnDelta);
}
