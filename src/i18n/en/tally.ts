import type { tally as de } from "@/i18n/de/tally";

export const tally: typeof de = {
  title: "",
  pending: "",
  more: "",
  less: "",
};
