import type { WinChance } from "@/federation/rating/win-chance";
import { fmtDezimal } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";

const PARTS = {
  form: "chance.termForm",
  alter: "chance.termAlter",
  duelle: "chance.termDuelle",
  gemeinsam: "chance.termGemeinsam",
} as const;

/** What moves a win chance besides the ratings. */
export type ChancePart = keyof typeof PARTS;

export const signedPoints = (value: number, lang: Language): string =>
  (value > 0 ? "+" : "−") + fmtDezimal(Math.abs(value), 1, lang);

/** By how much each of these parts moves the estimate. One that does not is left out. */
export const shiftTexts = (
  { beitraege }: WinChance,
  parts: readonly ChancePart[],
  t: Translate,
  lang: Language,
): string[] =>
  parts.flatMap((part) => {
    const value = beitraege[part];
    return value ? t("chance.beitrag", { was: t(PARTS[part]), v: signedPoints(value, lang) }) : [];
  });
