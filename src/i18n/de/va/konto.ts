export const konto = {
  titel: "",
  gastModus: "",
  profilBearbeitenText: "",
  gast: {
    knopf: "",
    uebernahme: "",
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
    titel: "",
    text: "",
    filterAlle: "",
    filterIch: "",
    filterAndere: "",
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
