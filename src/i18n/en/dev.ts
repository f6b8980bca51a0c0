/*
 * English measurement lines; units and the % sign are already in the text.
 */
import type { dev as de } from "@/i18n/de/dev";

export const dev: typeof de = {
  messung: "{schirm}: {n} round trips · {ms} ms · {kb} KB · auth {auth}%",
  messungSpanne: "{name} {ms} ms",
};
