import type { streichquote as de } from "@/i18n/de/streichquote";

export const streichquote: typeof de = {
  titel: "",
  wort_nie: "",
  wort_selten: "",
  wort_ueblich: "",
  wort_oft: "",
  zahl: "",
  hinweis: "",
  hinweisNie: "",
  welche: "",
};
