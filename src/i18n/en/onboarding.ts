import type { onboarding as de } from "@/i18n/de/onboarding";

export const onboarding: typeof de = {
  zweckTitel: "",
  zweckUnter: "",
  nurZaehlen: "",
  nurZaehlenSub: "",
  funBleibt: "",
  verbaendeGesperrt: "",
  weiter: "",
  zweckSpaeter: "",
  skip: "",
};
