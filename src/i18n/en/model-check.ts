import type { modelCheck as de } from "@/i18n/de/model-check";

export const modelCheck: typeof de = {
  title: "",
  line: "",
  brier: "",
  kontoTitel: "",
  kontoHint: "",
};
