import type { matches as de } from "@/i18n/de/va/matches";

export const matches: typeof de = {
  titel: "",
  plus: "",
  analyse: "",
  hinweisAndere: "",
  plusSheet: {
    titel: "Match hinzufügen",
    naechste: "",
    gegen: "gegen {gegner}",
    laeuft: "",
    aufgezeichnet: "",
    aufzeichnen: "",
    nachtragen: "",
    fun: "",
  },
  naechstes: {
    titel: "Next match · {datum}",
    titelOhneDatum: "",
    datum: "{monat} {tag}",
    paarung: "{a} – {b}",
    gegnerOffen: "",
    oeffnen: "",
  },
  filter: {
    jahr: "",
    alleJahre: "",
  },
  quelle: {
    eigene: "",
  },
  bilanz: {
    meineEinzelJahr: "",
    meineDoppelJahr: "",
    meineEinzelAlle: "",
    meineDoppelAlle: "",
    matches: "",
    siegeNiederlagen: "",
    siegquote: "",
    vorlese: "{matches}\u00a0matches, {siege}\u00a0wins, {niederlagen}\u00a0losses",
  },
  leer: {
    ergebnisse: "",
    ergebnisseBestand: "",
    ergebnisseBestandText: "",
  },
  fehler: {
    ergebnisse: "",
  },
};
