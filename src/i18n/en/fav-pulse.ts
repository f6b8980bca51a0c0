import type { favPulse as de } from "@/i18n/de/fav-pulse";

export const favPulse: typeof de = {
  leerKeine: "",
  leerRuhig: "",
  walkover: "",
  upcoming: "",
  results: "",
  win: "",
  loss: "",
  notRated: "not rated yet",
  others: "",
  kindLocal: "",
  emptyTitle: "",
  emptyBody: "",
  title: "Favorites",
  more: "",
  noMatches: "",
  notLoaded: "",
  noTime: "coming up",
  vs: "",
  alle: "",
  kindUser: "Lobbit",
};
