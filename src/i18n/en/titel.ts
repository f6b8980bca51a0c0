import type { titel as de } from "@/i18n/de/titel";

export const titel: typeof de = {
  einzel: "",
  doppel: "",
  gesamt: "",
  mit: "",
  unbenannt: "",
};
