/*
 * English wording for the screen shown when another one could not be displayed.
 */
import type { absturz as de } from "@/i18n/de/absturz";

export const absturz: typeof de = {
  titel: "Something went wrong",
  text: "This screen could not be displayed. Your matches are safe.",
  neustart: "Try again",
  details: "Details",
};
