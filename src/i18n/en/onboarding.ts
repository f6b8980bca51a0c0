/*
 * Words the first choice between picking federations and just recording matches without a rating.
 */
import type { onboarding as de } from "@/i18n/de/onboarding";

/**
 * verbaendeGesperrt quotes the label in nurZaehlen to explain why the federations stay unselected,
 * so the two texts must change together.
 */
export const onboarding: typeof de = {
  zweckTitel: "Where do you play?",
  zweckUnter: "Pick your federations. You can change this any time.",
  nurZaehlen: "Just record matches",
  nurZaehlenSub: "No federation, no rating",
  funBleibt: "You can still record unrated fun matches at any time.",
  verbaendeGesperrt: "While “Just record matches” is selected, the federations stay unselected.",
  weiter: "Continue",
  zweckSpaeter: "After signing in we walk you through the linking.",
  skip: "Skip",
};
