import type { pro as de } from "@/i18n/de/pro";

export const pro: typeof de = {
  title: "",
  all: "",
  allMatches: "",
  tournaments: "",
  live: "",
  stale: "",
  qualifying: "",
  empty: "",
  emptyBody: "",
  widgetLeer: "",
  coverage: "",
};
