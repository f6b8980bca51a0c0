/*
 * Labels the tab for playing a match in English.
 */
import type { tabs as de } from "@/i18n/de/tabs";

export const tabs: typeof de = {
  match: "Play",
};
