/*
 * Gives the English wording for sharing a match card, inviting the opponent by code and passing on
 * the app itself.
 */
import type { share as de } from "@/i18n/de/share";

/**
 * The type ties the keys to the German texts, so a missing or extra key fails type checking. The
 * Android steps are numbered inside gruppe, tester and android and must be shown in that order.
 * The percent sign is part of chanceVorher, so {p} is a bare number.
 */
export const share: typeof de = {
  title: "Share match",
  asImage: "Share as image",
  addPhoto: "Add photo",
  changePhoto: "Change photo",
  viewScore: "Score",
  inviteTitle: "Invite opponent",
  inviteBody: "With the code, {name} gets the stats from this match — and every earlier one you tracked.",
  code: "Invite code",
  copy: "Copy code",
  photoHint: "The photo stays on this device until you share the card.",
  notAvailable: "Sharing is not available on this device.",
  chanceVorher: "Pre-match win chance {p}%",
  wertungBewegt: "{delta} ITN",
  postResult: "Post result",
  waitingConfirm: "Waiting for {name} to confirm",
  app: {
    untertitel: "iPhone right away, Android in three steps",
    ios: "iPhone and iPad",
    gruppe: "Android, step 1 — join the test group (once, with your Google account):",
    tester: "Android, step 2 — tap “Become a tester” there:",
    android: "Android, step 3 — then install the app:",
    titel: "Share Lobbit",
    kopf: "Have a look at Lobbit — results, ITN and team championship in one app.",
  },
  inviteHowTo:
    "How it works: {name} installs Lobbit and enters the code in their account, under “Claim your stats”.",
};
