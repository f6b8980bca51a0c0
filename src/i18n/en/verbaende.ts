/*
 * Describes tennis federations in English by country and rating system, and says which ones are
 * connected.
 */
import type { verbaende as de } from "@/i18n/de/verbaende";

/**
 * ÖTV and GLTA are written out in angebundenHeute, so connecting another federation means editing
 * this sentence as well.
 */
export const verbaende: typeof de = {
  titel: "Federations",
  sub_oetv: "Austria · ITN",
  sub_dtb: "Germany · LK",
  sub_fft: "France · Classement",
  sub_glta: "worldwide · rankings and entries",
  sub_itf: "worldwide · WTN",
  sub_lta: "Great Britain · rating",
  sub_pzt: "Poland · ranking",
  sub_swiss: "Switzerland · classification",
  sub_ta: "Australia · UTR",
  sub_usta: "USA · NTRP",
  sub_utr: "worldwide · Universal Tennis Rating",
  nochNicht: "Not connected yet. We will keep that in mind.",
  angebundenHeute:
    "Connected today are the federations with open data: ÖTV and GLTA. As soon as another one joins, you will see it right here in the app.",
  verknuepft: "linked",
};
