/*
 * Names eight tennis strokes in English under keys shared with German.
 */
import type { shot as de } from "@/i18n/de/shot";

export const shot: typeof de = {
  forehand: "Forehand",
  backhand: "Backhand",
  topspin: "Topspin",
  volley: "Volley",
  smash: "Smash",
  dropshot: "Drop shot",
  lob: "Lob",
  slice: "Slice",
};
