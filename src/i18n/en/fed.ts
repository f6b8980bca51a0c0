import type { fed as de } from "@/i18n/de/fed";

export const fed: typeof de = {
  linkOetvTitle: "",
  linkGltaTitle: "",
  divisionUnknown: "Division unknown",
  divisionTop: "It does not go higher.",
};
