/*
 * Words the account area in English: guest mode, linked federations, contacts, recordings,
 * settings, profile, friends and posts. Guests are told that their recordings so far will move to
 * the account after signing in.
 */
import type { konto as de } from "@/i18n/de/va/konto";

/**
 * The titles "Account & more" and "My recordings" are quoted word for word in the matches texts,
 * so renaming either one here leaves those hints pointing to a name that no longer exists. ÖTV and
 * GLTA have separate linked labels with equal wording, which lets one change without the other.
 */
export const konto: typeof de = {
  titel: "Account & more",
  gastModus: "Guest mode",
  profilBearbeitenText: "Name, photo and club",
  gast: {
    knopf: "Create account",
    uebernahme: "Your recordings so far are kept and will belong to your account after signing in.",
    spaeter: "Later, back to the app",
  },
  verknuepfungen: {
    titel: "Federations",
    oetv: "ÖTV",
    glta: "GLTA",
    oetvVerknuepft: "Linked",
    gltaVerknuepft: "Linked",
    oetvVerknuepfen: "Link now",
    weitere: "More federations",
    weitereText: "DTB, Swiss Tennis and others",
  },
  kontakte: {
    titel: "Contacts",
    anfragen: "You have new requests",
    gltaProfileText: "Lobbit players on the tour",
  },
  aufzeichnungen: {
    titel: "My recordings",
    text: "What you recorded for yourself and others",
    filterAlle: "All",
    filterIch: "I play",
    filterAndere: "For others",
  },
  einstellungen: {
    titel: "Settings",
    app: "App settings",
    appText: "Language, appearance, notifications",
  },
  verwaltung: {
    titel: "Manage account",
  },
  profilBearbeiten: {
    verbaende: "Federations",
    oetvText: "ITN, licence and entries",
    gltaText: "Division, ranking and results",
    keine: "No federation linked yet",
    verknuepfen: "Link a federation",
  },
  freunde: {
    suchen: "Search",
    weitere: "More friends",
    weitereText: "Without a linked ÖTV account, or without an ITN yet",
  },
  aktuelles: {
    schreiben: "Write a post",
    beitrag: "Post",
    gegen: "vs. {name}",
    nurEigene: "Only your own matches",
  },
};
