import { type FixtureTimeRequest, terminOderZeitraum } from "@/i18n/dates";
import type { Translate } from "@/i18n/translate";

/** When a federation match is played, as the head of its page tells it. */
export function fixtureTimeText(request: FixtureTimeRequest, t: Translate): string {
  const termin = terminOderZeitraum(request, {
    monateKurz: t("va.gemeinsam.monateKurz"),
    monateLang: t("va.gemeinsam.monateLang"),
    uhr: t("va.gemeinsam.uhr"),
  });
  return termin.art === "offen" ? t("va.geplant.terminOffen") : termin.text;
}
