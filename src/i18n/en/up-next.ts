import type { upNext as de } from "@/i18n/de/up-next";

export const upNext: typeof de = {
  fieldPending: "",
  more: "",
  less: "",
};
