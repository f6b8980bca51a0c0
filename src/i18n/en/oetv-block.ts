/*
 * Labels a block with the ÖTV record, ITN and recent matches.
 */
import type { oetvBlock as de } from "@/i18n/de/oetv-block";

export const oetvBlock: typeof de = {
  title: "ÖTV record",
  itn: "ITN",
  record: "Record",
  matches: "Matches",
  recent: "Recent matches",
  open: "Open ÖTV profile",
};
