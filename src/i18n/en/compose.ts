import type { compose as de } from "@/i18n/de/compose";

export const compose: typeof de = {
  title: "",
  captionPlaceholder: "",
  alsKarte: "",
  gepostet: "",
  camera: "",
  gallery: "",
  photoDeniedTitle: "No access",
  court: "",
  courtPlaceholder: "",
  createCourt: "",
  createCourtShort: "",
  tagFriends: "",
  visibility: "",
  visPublic: "",
  post: "",
  attachMatch: "",
  noMatch: "",
  photoDeniedBody: "Lobbit can’t access your camera or photos. Allow access in your device settings.",
};
