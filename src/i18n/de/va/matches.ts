export const matches = {
  titel: "",
  plus: "",
  analyse: "",
  hinweisAndere: "",
  plusSheet: {
    titel: "Add a match",
    naechste: "",
    gegen: "vs {gegner}",
    laeuft: "",
    aufgezeichnet: "",
    aufzeichnen: "",
    nachtragen: "",
    fun: "",
  },
  naechstes: {
    titel: "Nächstes Match · {datum}",
    titelOhneDatum: "",
    datum: "{tag}. {monat}",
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
    vorlese: "{matches}\u00a0Matches, {siege}\u00a0Siege, {niederlagen}\u00a0Niederlagen",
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
