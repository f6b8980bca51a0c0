import type { ueberblick as de } from "@/i18n/de/va/ueberblick";

export const ueberblick: typeof de = {
  titel: "",
  meineAnalyse: "",
  jahresbericht: "",
  letzteMatches: "",
  alle: "",
  alsNaechstes: "",
  meinNaechstesTurnier: "",
  turniere: "",
  aktuelles: "",
  anpassen: "",
  hero: {
    aktuelleItn: "",
    form: "",
    deltaSeitJaenner: "{delta} since January",
    einzelJahr: "",
    doppelJahr: "",
    siegeNiederlagen: "",
    siegquote: "",
    divisionEinzel: "",
    divisionDoppel: "",
    divisionUnbekannt: "",
    oeffnenItn: "",
    oeffnenGlta: "",
    verknuepfenItn: "",
    verknuepfenHinweis: "",
    kontoAnlegen: "",
    kontoHinweis: "",
    eigeneBilanz: "",
  },
  laufend: {
    stand: "{score} · since {time}",
  },
  leer: {
    letzteMatches: "",
    alsNaechstes: "",
  },
  fehler: {
    wertung: "",
    matches: "",
    naechstes: "",
  },
  zusatz: {
    titel: "",
    hinweis: "",
  },
};
