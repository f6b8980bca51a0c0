/*
 * English prompts for linking federation accounts, and texts about a player's division.
 */
import type { fed as de } from "@/i18n/de/fed";

export const fed: typeof de = {
  linkOetvTitle: "Link your ÖTV account",
  linkGltaTitle: "Link your GLTA account",
  divisionUnknown: "Division unknown",
  divisionTop: "It does not go higher.",
};
