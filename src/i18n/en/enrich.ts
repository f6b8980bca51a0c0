import type { enrich as de } from "@/i18n/de/enrich";

export const enrich: typeof de = {
  title: "",
  hint: "",
  placeholder: "",
  save: "",
  empty: "",
  delete: "",
  gone: "",
  deleteTitle: "",
  deleteBody: "",
};
