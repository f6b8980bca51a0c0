import type { odds as de } from "@/i18n/de/odds";

export const odds: typeof de = {
  title: "",
  titleField: "",
  player: "",
  qf: "",
  sf: "",
  win: "",
  tiny: "",
  withForm: "",
  ratingOnly: "",
  groupsUnsupported: "",
  delta: "",
  caveat: "",
};
