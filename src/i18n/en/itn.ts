import type { itn as de } from "@/i18n/de/itn";

export const itn: typeof de = {
  title: "",
  secure: "",
  insecure: "",
  ifWins: "",
  halfWeight: "",
  enterBoth: "",
  titleDoubles: "",
  enterAll: "",
  apply: "",
  applied: "",
  examplePlaceholder: "e.g. 6.204",
};
