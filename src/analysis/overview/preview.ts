import type { Translate } from "@/i18n/translate";
import type { MyMatch } from "@/matches/history/my-match";
import { opponentsOf } from "@/matches/history/scope";
import type { CountBasis } from "../types";

/** Fewer opponents are not worth a mention. */
const GEGNER_MIN = 3;

/** How many people the user met in singles. */
export function gegnerZahl(matches: readonly MyMatch[]): number | null {
  const n = opponentsOf(matches).length;
  return n >= GEGNER_MIN ? n : null;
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
