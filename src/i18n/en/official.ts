import type { official as de } from "@/i18n/de/official";

export const official: typeof de = {
  loading: "",
  errorTitle: "",
  errorBody: "",
  openProfile: "",
};
