import type { onboarding as de } from "@/i18n/de/onboarding";

export const onboarding: typeof de = {
  zweckTitel: "",
  zweckUnter: "",
  nurZaehlen: "",
  nurZaehlenSub: "",
  funBleibt: "You can still record unrated fun matches at any time.",
  verbaendeGesperrt: "While “Just record matches” is selected, the federations stay unselected.",
  weiter: "",
  zweckSpaeter: "After signing in we walk you through the linking.",
  skip: "",
};
