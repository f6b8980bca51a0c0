/*
 * Binds a translator to the phrases that describe a match format: fixed phrases are translated at
 * once, those with numbers when they are called.
 */
import type { MatchFormatWords } from "@/federation/match-format";
import type { Translate } from "@/i18n/translate";

/** The words in which a tournament's format is told. */
export const langformWorte = (t: Translate): MatchFormatWords => ({
  nurTiebreaks: t("modus.nurTiebreaks"),
  // The number is itself translated first: 2 is looked up as `modus.zahl_2`.
  saetze: (zahl, g) => t("modus.saetze", { n: t(`modus.zahl_${zahl}`), g }),
  startstand: (n) => t("modus.startstand", { n }),
  tiebreakBei: (n) => t("modus.tiebreakBei", { n }),
  entscheidung: (p) => t("modus.entscheidung", { p }),
  entscheidungEinsatz: (tiebreakAt, p) => t("modus.entscheidungEinsatz", { t: tiebreakAt, p }),
  dritterVoll: t("modus.dritterVoll"),
  ohneVorteil: t("modus.ohneVorteil"),
});
