import type { claim as de } from "@/i18n/de/claim";

export const claim: typeof de = {
  title: "",
  sectionRedeem: "",
  sectionRequests: "",
  introTitle: "",
  getStats: "",
  confirmTracker: "",
  accept: "",
  reject: "",
  checkCode: "",
  invalidCode: "",
};
