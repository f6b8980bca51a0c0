/*
 * Words a table of each player's chances to reach the late rounds and the title of a drawn
 * bracket.
 */
import type { odds as de } from "@/i18n/de/odds";

/**
 * The percent signs are part of delta, so it takes bare numbers: von 12 and nach 18 read “12% →
 * 18%”. groupsUnsupported takes the place of chances where a group table decides.
 */
export const odds: typeof de = {
  title: "Who gets how far?",
  titleField: "{feld} · Who gets how far?",
  player: "Player",
  qf: "QF",
  sf: "SF",
  win: "Title",
  tiny: "<1%",
  withForm: "with form",
  ratingOnly: "rating only",
  groupsUnsupported:
    "This event has a group stage. There a table decides, not a bracket — we do not compute chances for it.",
  delta: "{name}: title chance {von}% → {nach}% since you last looked.",
  caveat:
    "Computed from rating and form across the drawn bracket. For a single match the model is accurate to four or five percentage points; across several rounds the uncertainty grows. Who you draw matters more than form anyway.",
};
