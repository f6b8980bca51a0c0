import { absturz } from "./de/absturz";
import { onboarding } from "./de/onboarding";
import { verbaende } from "./de/verbaende";
import { absturz as absturzEn } from "./en/absturz";
import { onboarding as onboardingEn } from "./en/onboarding";
import { verbaende as verbaendeEn } from "./en/verbaende";

/** What a new device can show before all texts are there: where one plays, and that something has failed. */
export const startTexts = {
  de: { absturz, onboarding, verbaende },
  en: { absturz: absturzEn, onboarding: onboardingEn, verbaende: verbaendeEn },
};
