import type { pro as de } from "@/i18n/de/pro";

export const pro: typeof de = {
  title: "Pro-Tour",
  all: "",
  allMatches: "",
  tournaments: "",
  live: "",
  stale: "",
  qualifying: "Quali",
  empty: "",
  emptyBody: "",
  widgetLeer: "",
  coverage: "",
};
