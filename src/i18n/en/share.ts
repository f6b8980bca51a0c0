import type { share as de } from "@/i18n/de/share";

export const share: typeof de = {
  title: "",
  asImage: "",
  addPhoto: "",
  changePhoto: "",
  viewScore: "",
  inviteTitle: "",
  inviteBody: "",
  code: "",
  copy: "Copy code",
  photoHint: "",
  notAvailable: "Sharing is not available on this device.",
  chanceVorher: "",
  wertungBewegt: "",
  postResult: "",
  waitingConfirm: "",
  app: {
    untertitel: "iPhone right away, Android in three steps",
    ios: "iPhone and iPad",
    gruppe: "Android, step 1 — join the test group (once, with your Google account):",
    tester: "",
    android: "Android, step 3 — then install the app:",
    titel: "Share Lobbit",
    kopf: "Have a look at Lobbit — results, ITN and team championship in one app.",
  },
  inviteHowTo: "How it works: {name} installs Lobbit and enters the code under Profile → “Claim your stats”.",
};
