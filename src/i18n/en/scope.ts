import type { scope as de } from "@/i18n/de/scope";

export const scope: typeof de = {
  counts: "",
  crossSource: "",
  emptyTitle: "",
  emptyBody: "",
  onlyOetv: "",
  oetvAndTracked: "",
};
