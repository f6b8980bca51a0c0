import type { psetup as de } from "@/i18n/de/psetup";

export const psetup: typeof de = {
  title: "",
  step: "",
  q1Title: "",
  q1Hint: "",
  optFun: "",
  optFunSub: "",
  optItn: "",
  optItnSub: "",
  optLk: "",
  optLkSub: "",
  optSwiss: "",
  optSwissSub: "",
  optGlta: "",
  optGltaSub: "",
  q2Title: "",
  q2Hint: "",
  itnNote: "",
  lkNote: "",
  swissNote: "",
  gltaNote: "",
  gltaGuestHint:
    "Enter your name and GLTA member number exactly as they appear in the official ranking — we’ll remember them and remind you to link once you’ve created an account.",
  gltaDeferAction: "",
  gltaDeferredSaved: "Saved! We’ll remind you to link once you’ve created your account.",
  gltaLinkedAs: "Linked as “{name}”",
  q3Title: "",
  locationToggle: "",
  finish: "",
  q3Body:
    "Lobbit remembers the rough location (e.g. “Vienna”) when a match starts — for your history, and visible on the result card if you share it. Off by default, switch it anytime.",
};
