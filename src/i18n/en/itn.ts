/*
 * Words the ITN forecast for singles and doubles and the step that saves new values to the
 * directory.
 */
import type { itn as de } from "@/i18n/de/itn";

/**
 * enterBoth asks for two ratings and enterAll for four, so the second belongs to doubles.
 * halfWeight is for short-format or timed matches, which count at 50%.
 */
export const itn: typeof de = {
  title: "ITN forecast",
  secure: "established",
  insecure: "provisional",
  ifWins: "{name} wins",
  halfWeight: "rated at 50% (short format/timed)",
  enterBoth: "Enter both players’ ITN to see the forecast.",
  titleDoubles: "ITN forecast (doubles)",
  enterAll: "Enter all four players’ ITN to see the forecast.",
  apply: "Save new ITN to directory",
  applied: "ITN saved",
  examplePlaceholder: "e.g. 6.204",
};
