import type { shot as de } from "@/i18n/de/shot";

export const shot: typeof de = {
  forehand: "",
  backhand: "",
  topspin: "",
  volley: "",
  smash: "",
  dropshot: "",
  lob: "",
  slice: "",
};
