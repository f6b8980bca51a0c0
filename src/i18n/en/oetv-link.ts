import type { oetvLink as de } from "@/i18n/de/oetv-link";

export const oetvLink: typeof de = {
  title: "",
  searchHint: "",
  licenceHint: "",
  licence: "",
  link: "",
  linking: "",
  wrong: "",
  blocked: "",
  failed: "",
  searchDown: "",
};
