import type { gltaBlock as de } from "@/i18n/de/glta-block";

export const gltaBlock: typeof de = {
  title: "",
  division: "",
  record: "",
  matches: "",
  recent: "",
  jahrWeitere: "",
  jahrPartien: "{n, #\u00a0match, #\u00a0matches}",
};
