import type { link as de } from "@/i18n/de/link";

export const link: typeof de = {
  officialTitle: "",
  itnEffect: "",
  itnAfter: "",
  opponentItn: "",
  matchedBy: "",
};
