import { dotted } from "@/common/dotted";
import { fmtItn } from "@/federation/rating/itn";
import type { Translate } from "@/i18n/translate";
import type { DrillDownContent } from "../areas";
import { messungen, type RatingMeasurements } from "../rating/itn-classes";
import type { CountBasis } from "../types";

/** Fewer opponents are not worth a mention. */
const GEGNER_MIN = 3;

export interface DrillDownPreview {
  /** What the rating is by different measures, if more than one is known. */
  messungen: RatingMeasurements | null;
  gegner: number | null;
}

export function zeilenVorschau({
  amtlich,
  formAlsWertung,
  grenze,
  gegnerAnzahl,
}: Record<"amtlich" | "formAlsWertung" | "grenze", number | null> & {
  gegnerAnzahl: number;
}): DrillDownPreview {
  const measured = messungen(amtlich, formAlsWertung, grenze);
  return {
    messungen: measured.werte.length > 1 ? measured : null,
    gegner: gegnerAnzahl >= GEGNER_MIN ? gegnerAnzahl : null,
  };
}

/** The preview of an ITN player's pages, by what they show. */
export function vorschauTexte(
  { messungen: measured, gegner }: DrillDownPreview,
  t: Translate,
): Partial<Record<DrillDownContent, string>> {
  const values = measured?.werte.map(({ art, wert }) => `${fmtItn(wert)} ${t(`itnKlassen.messung.${art}`)}`);
  return {
    wertung: values && dotted(...values),
    gegner: gegner === null ? undefined : t("va.analyse.vertiefen.gegnerZahl", { n: gegner }),
  };
}

/** What was counted, in words. */
export function zaehlbasisText(basis: CountBasis, t: Translate): string {
  if (basis.art !== "leer") {
    return t(`va.analyse.zaehlbasis.${basis.art}.${basis.disziplin}`, { n: basis.anzahl });
  }
  const disziplin = t(`va.analyse.filter.${basis.disziplin}`);
  return basis.jahr === null
    ? t("va.analyse.zaehlbasis.leerAlle", { disziplin })
    : t("va.analyse.zaehlbasis.leerJahr", { jahr: basis.jahr, disziplin });
}
