export const onboarding = {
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
