import type { favResults as de } from "@/i18n/de/fav-results";

export const favResults: typeof de = {
  gegen: "",
  title: "",
  laeuft: "",
  mit: "",
  ohneNamen: "",
  emptyTitle: "",
  emptyBody: "",
  siege: "{s, #\u00a0win, #\u00a0wins}",
  pleiten: "{n, #\u00a0loss, #\u00a0losses}",
};
