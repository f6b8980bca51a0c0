/*
 * Builds the line of card text about a tournament's competitions by giving bewerbsZusammenfassung
 * the translated words and a number format in the app's language. An undefined list counts as
 * empty, so a caller may pass a lookup that found nothing.
 */
import { fmtDezimal } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import type { CompetitionBrief } from "@/oetv/calendar/competition-briefs";
import { bewerbsZusammenfassung } from "./labels";

/** The competitions of an ÖTV tournament as its card tells them. */
export const competitionsText = (
  bewerbe: readonly CompetitionBrief[] | undefined,
  t: Translate,
  lang: Language,
): string | null =>
  bewerbsZusammenfassung(
    bewerbe ?? [],
    {
      einzel: t("va.turniere.karte.einzel"),
      doppel: t("va.turniere.karte.doppel"),
      beide: t("va.turniere.karte.einzelUndDoppel"),
      band: (von, bis) => t("va.turniere.karte.band", { von, bis }),
    },
    (value) => fmtDezimal(value, 1, lang),
  );
