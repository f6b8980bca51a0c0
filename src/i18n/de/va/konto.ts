export const konto = {
  titel: "",
  gastModus: "",
  profilBearbeitenText: "",
  gast: {
    knopf: "",
    uebernahme:
      "Deine bisherigen Aufzeichnungen bleiben erhalten und gehören nach der Anmeldung zu deinem Konto.",
    spaeter: "",
  },
  verknuepfungen: {
    titel: "",
    oetv: "",
    glta: "",
    oetvVerknuepft: "",
    gltaVerknuepft: "",
    oetvVerknuepfen: "",
    weitere: "",
    weitereText: "",
  },
  kontakte: {
    titel: "",
    anfragen: "",
    gltaProfileText: "Lobbit-Spieler auf der Tour",
  },
  aufzeichnungen: {
    titel: "Meine Aufzeichnungen",
    text: "",
    filterAlle: "Alle",
    filterIch: "Ich spiele",
    filterAndere: "Für andere",
  },
  einstellungen: {
    titel: "",
    app: "",
    appText: "",
  },
  verwaltung: {
    titel: "",
  },
  profilBearbeiten: {
    verbaende: "",
    oetvText: "",
    gltaText: "",
    keine: "",
    verknuepfen: "",
  },
  freunde: {
    suchen: "",
    weitere: "",
    weitereText: "",
  },
  aktuelles: {
    schreiben: "",
    beitrag: "",
    gegen: "gegen {name}",
    nurEigene: "",
  },
};
