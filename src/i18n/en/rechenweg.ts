import type { rechenweg as de } from "@/i18n/de/rechenweg";

export const rechenweg: typeof de = {
  titel: "",
  untertitel: "",
  wertung: {
    titel: "",
    kurz: "",
  },
  form: {
    titel: "",
    kurz: "",
  },
  grenze: {
    titel: "",
    kurz: "",
  },
  streichungen: {
    titel: "",
    kurz: "",
  },
  guete: {
    titel: "",
    kurz: "",
  },
};
