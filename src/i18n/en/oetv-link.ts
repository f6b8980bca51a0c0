/*
 * Words the linking of an ÖTV account: find yourself by surname, then prove who you are with the
 * licence number.
 */
import type { oetvLink as de } from "@/i18n/de/oetv-link";

/**
 * A wrong number, too many attempts, an unreachable search and other failures each have their own
 * text, so the user knows whether the input was at fault. blocked names one hour, which has to
 * agree with the real waiting time.
 */
export const oetvLink: typeof de = {
  title: "Link your ÖTV account",
  searchHint: "Find yourself at the federation. Surname is enough; adding a first name shortens the list.",
  licenceHint:
    "Your licence number is on your player licence and in your ÖTV account. It proves you are this person — it is stored only in your own link.",
  licence: "Licence number",
  link: "Link",
  linking: "Checking …",
  wrong: "That licence number does not match this player.",
  blocked: "Too many attempts. Please try again in an hour.",
  failed: "That did not work just now. Please try again later.",
  searchDown:
    "The ÖTV player search is unreachable right now. It is not your input — please try again later.",
};
