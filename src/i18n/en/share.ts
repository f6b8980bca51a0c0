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
  copy: "",
  photoHint: "",
  notAvailable: "",
  chanceVorher: "",
  wertungBewegt: "",
  postResult: "",
  waitingConfirm: "",
  app: {
    untertitel: "",
    ios: "",
    gruppe: "",
    tester: "",
    android: "",
    titel: "Share Lobbit",
    kopf: "Have a look at Lobbit — results, ITN and team championship in one app.",
  },
  inviteHowTo: "How it works: {name} installs Lobbit and enters the code under Profile → “Claim your stats”.",
};
