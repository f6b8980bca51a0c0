/*
 * Words a player's discard habit in English, from a one-word level to the count behind it.
 */
import type { streichquote as de } from "@/i18n/de/streichquote";

/**
 * The seven in 100 is fixed text in hinweis, so a changed average needs an edit here.
 */
export const streichquote: typeof de = {
  titel: "Discards results",
  wort_nie: "Never",
  wort_selten: "Rarely",
  wort_ueblich: "As often as most",
  wort_oft: "More often than most",
  zahl: "{k} of {n}\u00a0losses ({p}%)",
  hinweis: "The federation lets players take single losses out of their rating. Seven in 100 is typical.",
  hinweisNie: "The federation lets players take single losses out of their rating. This one never does.",
  welche: "{k, Which result?, Which #\u00a0results?}",
};
