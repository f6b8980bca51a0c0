/*
 * Words the start overview in English: a head section with rating or division, recent matches,
 * coming tournaments and optional extra blocks. The head section has texts for ITN and GLTA, and
 * others that ask for an account or an ÖTV link.
 */
import type { ueberblick as de } from "@/i18n/de/va/ueberblick";

/**
 * Texts under leer and fehler stay apart so that a failed load does not read as a season without
 * matches. "Customize overview" stands in both anpassen and zusatz.titel; change them together to
 * keep button and heading alike.
 */
export const ueberblick: typeof de = {
  titel: "Overview",
  meineAnalyse: "My analysis",
  jahresbericht: "Season report",
  letzteMatches: "Recent matches",
  alle: "All",
  alsNaechstes: "Up next",
  meinNaechstesTurnier: "My next tournament",
  turniere: "Tournaments",
  aktuelles: "Activity",
  anpassen: "Customize overview",
  hero: {
    aktuelleItn: "Current ITN",
    form: "Form: {v}",
    deltaSeitJaenner: "{delta} since January",
    einzelJahr: "Singles {jahr}",
    doppelJahr: "Doubles {jahr}",
    siegeNiederlagen: "Wins : losses",
    siegquote: "Win rate",
    divisionEinzel: "Singles division",
    divisionDoppel: "Doubles division",
    divisionUnbekannt: "No division from the federation yet",
    oeffnenItn: "Open my ITN",
    oeffnenGlta: "Open my GLTA",
    verknuepfenItn: "Link your ÖTV account",
    verknuepfenHinweis: "Your ITN, your singles and your tournaments will then show up here.",
    kontoAnlegen: "Create account",
    kontoHinweis: "With an account you can link your ÖTV account.",
    eigeneBilanz: "Your recorded matches {jahr}",
  },
  laufend: {
    begonnen: "started {time}",
  },
  leer: {
    letzteMatches: "No matches this season yet.",
    alsNaechstes: "No tournament planned.",
  },
  fehler: {
    wertung: "The rating could not be loaded.",
    matches: "Recent matches could not be loaded.",
    naechstes: "Your next tournaments could not be loaded.",
  },
  zusatz: {
    titel: "Customize overview",
    hinweis: "Choose extra blocks shown below the fixed overview.",
  },
};
