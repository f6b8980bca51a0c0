import type { find as de } from "@/i18n/de/find";

export const find: typeof de = {
  title: "",
  loading: "",
  guestTitle: "",
  guestBody: "",
  noAccountBody: "",
  noCardTitle: "",
  noCardBody: "",
  blockedTitle: "",
  blockedBody: "",
  unclearTitle: "",
  unclearBody: "",
  timeoutTitle: "",
  timeoutBody: "",
  toPlayer: "",
  noAccountTitle: "This player isn’t on Lobbit.",
};
