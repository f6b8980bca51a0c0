/*
 * Words a short setup in steps: the kinds of matches played, the GLTA profile, and whether to save
 * the location.
 */
import type { psetup as de } from "@/i18n/de/psetup";

/**
 * The notes say where each rating comes from: the ITN through linking, LK and the Swiss
 * classification by hand when a match starts. Without an account the GLTA details can only be
 * saved for later, which gltaGuestHint, gltaDeferAction and gltaDeferredSaved cover. q3Body says
 * that saving the location is off by default and can be switched anytime, so a different default
 * needs a different text. step with n = 2 and m = 3 reads “Step 2 of 3”.
 */
export const psetup: typeof de = {
  title: "Quick setup",
  step: "Step\u00a0{n}\u00a0of\u00a0{m}",
  q1Title: "What kind of matches do you play?",
  q1Hint: "Pick as many as you like.",
  optFun: "For fun",
  optFunSub: "Unrated, among friends",
  optItn: "ITN",
  optItnSub: "League and tournaments in Austria",
  optLk: "LK",
  optLkSub: "The German player rating",
  optSwiss: "Swiss Tennis",
  optSwissSub: "The Swiss player classification",
  optGlta: "GLTA World Tour",
  optGltaSub: "Tournaments and rankings worldwide",
  q2Title: "Your GLTA profile",
  q2Hint: "Link it to see your division, ranking and results in the app.",
  itnNote: "Your ITN comes from the ÖTV once you link your profile.",
  lkNote: "You enter your LK when you start a match.",
  swissNote: "You choose your classification when you start a match.",
  gltaNote: "You can also do this later: in your account, under “More federations”.",
  gltaGuestHint:
    "Enter your name and GLTA member number exactly as they appear in the official ranking — we’ll remember them and remind you to link once you’ve created an account.",
  gltaDeferAction: "Save for linking",
  gltaDeferredSaved: "Saved! We’ll remind you to link once you’ve created your account.",
  gltaLinkedAs: "Linked as “{name}”",
  q3Title: "Where did you play?",
  locationToggle: "Save the location when a match starts",
  finish: "Let’s go",
  q3Body:
    "Lobbit remembers the rough location (e.g. “Vienna”) when a match starts — for your history, and visible on the result card if you share it. Off by default, switch it anytime.",
};
