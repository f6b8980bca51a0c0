import type { glta as de } from "@/i18n/de/glta";

export const glta: typeof de = {
  title: "",
  worldTourLink: "",
  booked: "",
  bookedEmpty: "",
  deferredPromptTitle: "",
  deferredPromptBody: "",
  deferredPromptLater: "",
};
