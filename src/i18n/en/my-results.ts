import type { myResults as de } from "@/i18n/de/my-results";

export const myResults: typeof de = {
  title: "",
  all: "",
  federation: "",
  tracked: "",
  record: "",
  rate: "",
  empty: "",
};
