/*
 * Words the list of coming tournaments in English, including its expander.
 */
import type { upNext as de } from "@/i18n/de/up-next";

export const upNext: typeof de = {
  fieldPending: "No entry list yet",
  more: "show {n}\u00a0more",
  less: "show less",
};
