import type { psearch as de } from "@/i18n/de/psearch";

export const psearch: typeof de = {
  title: "",
  oetv: "",
  glta: "",
  phOetv: "",
  phFirst: "",
  phGlta: "",
  go: "",
  busy: "",
  none: "",
  downTitle: "",
  downBody: "",
  count: "",
  capped: "",
  hintOetv: "",
  hintGlta: "",
};
