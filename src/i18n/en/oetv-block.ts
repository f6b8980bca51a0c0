import type { oetvBlock as de } from "@/i18n/de/oetv-block";

export const oetvBlock: typeof de = {
  title: "",
  itn: "",
  record: "",
  matches: "",
  recent: "",
  open: "",
};
