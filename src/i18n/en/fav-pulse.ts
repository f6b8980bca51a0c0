import type { favPulse as de } from "@/i18n/de/fav-pulse";

export const favPulse: typeof de = {
  leerKeine: "",
  leerRuhig: "",
  walkover: "",
  upcoming: "",
  results: "",
  win: "",
  loss: "",
  notRated: "",
  others: "",
  kindLocal: "",
  emptyTitle: "",
  emptyBody: "",
  title: "",
  more: "",
  noMatches: "",
  notLoaded: "",
  noTime: "",
  vs: "",
  alle: "",
  kindUser: "Lobbit",
};
