import type { Translate } from "@/i18n/translate";
import { settings } from "@/platform/settings";

const {
  appStoreId: APP_STORE_ID,
  androidPackage: ANDROID_PAKET,
  testerGroup: TESTER_GRUPPE,
} = settings.publisher;
const APP_STORE_LAND = "at";
const APP_STORE_NAME = "lobbit";

/** Where the app can be had. On Android that takes three steps while it is in its closed test. */
export const TEILEN_ZIELE = [
  {
    label: "share.app.ios",
    adresse: `https://apps.apple.com/${APP_STORE_LAND}/app/${APP_STORE_NAME}/id${APP_STORE_ID}`,
  },
  { label: "share.app.gruppe", adresse: `https://groups.google.com/g/${TESTER_GRUPPE}` },
  { label: "share.app.tester", adresse: `https://play.google.com/apps/testing/${ANDROID_PAKET}` },
  { label: "share.app.android", adresse: `https://play.google.com/store/apps/details?id=${ANDROID_PAKET}` },
] as const;

/** The intro, and how to get the app. */
export const teilenText = (intro: string, t: Translate): string =>
  [intro, "", ...TEILEN_ZIELE.flatMap(({ label, adresse }) => [t(label), adresse])].join("\n");
