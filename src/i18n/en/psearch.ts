/*
 * Words a player search with two sources, the ÖTV and the GLTA.
 */
import type { psearch as de } from "@/i18n/de/psearch";

/**
 * Keep none and the down texts apart: none says nobody was found, while down says the federation
 * could not be asked and nothing is known about the player. capped is for a list that is probably
 * cut off, where count would sound complete.
 */
export const psearch: typeof de = {
  title: "Find a player",
  oetv: "ÖTV",
  glta: "GLTA",
  phOetv: "Surname",
  phFirst: "First name (helps a lot)",
  phGlta: "Name",
  go: "Search",
  busy: "Searching …",
  none: "No player found",
  downTitle: "The federation is not responding",
  downBody:
    "The search runs directly at the federation, which cannot be reached right now. So we cannot say whether it knows this player. Please try again later.",
  count: "{n, #\u00a0player, #\u00a0players} found",
  capped: "{n}\u00a0players found — type more letters, this is probably not all of them",
  hintOetv:
    "Searches the federation by surname — the first few letters are enough. Finds every registered player.",
  hintGlta: "Searches the mirrored world ranking, first and last names — results appear as you type.",
};
