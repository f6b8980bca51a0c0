/*
 * Words title counts in English, by singles, doubles and total.
 */
import type { titel as de } from "@/i18n/de/titel";

export const titel: typeof de = {
  einzel: "Singles",
  doppel: "Doubles",
  gesamt: "Total",
  mit: "with {n}",
  unbenannt: "Tournament",
};
