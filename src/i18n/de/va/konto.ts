/**
 * Holds the German wording for the account area, grouped by screen section: guest sign-up,
 * federation links, contacts, recordings, settings, profile editing, friends and news. It is plain
 * data, and gegen carries a {name} slot that has to be filled before display. The titles "Konto &
 * mehr" and "Meine Aufzeichnungen" are quoted word for word in the matches texts, which send the
 * reader there, so renaming one here means changing those sentences too. Without "as const" the
 * values are typed as plain strings.
 */
export const konto = {
  titel: "Konto & mehr",
  gastModus: "Gast-Modus",
  profilBearbeitenText: "Name, Foto und Verein",
  gast: {
    knopf: "Konto anlegen",
    uebernahme:
      "Deine bisherigen Aufzeichnungen bleiben erhalten und gehören nach der Anmeldung zu deinem Konto.",
    spaeter: "Später, zurück zur App",
  },
  verknuepfungen: {
    titel: "Verbände",
    oetv: "ÖTV",
    glta: "GLTA",
    oetvVerknuepft: "Verknüpft",
    gltaVerknuepft: "Verknüpft",
    oetvVerknuepfen: "Jetzt verknüpfen",
    weitere: "Weitere Verbände",
    weitereText: "DTB, Swiss Tennis und andere",
  },
  kontakte: {
    titel: "Kontakte",
    anfragen: "Du hast neue Anfragen",
    gltaProfileText: "Lobbit-Spieler auf der Tour",
  },
  aufzeichnungen: {
    titel: "Meine Aufzeichnungen",
    text: "Was du für dich und andere aufgezeichnet hast",
    filterAlle: "Alle",
    filterIch: "Ich spiele",
    filterAndere: "Für andere",
  },
  einstellungen: {
    titel: "Einstellungen",
    app: "App-Einstellungen",
    appText: "Sprache, Darstellung, Mitteilungen",
  },
  verwaltung: {
    titel: "Konto verwalten",
  },
  profilBearbeiten: {
    verbaende: "Verbände",
    oetvText: "ITN, Lizenz und Meldungen",
    gltaText: "Division, Rang und Ergebnisse",
    keine: "Noch kein Verband verknüpft",
    verknuepfen: "Verband verknüpfen",
  },
  freunde: {
    suchen: "Suchen",
    weitere: "Weitere Freunde",
    weitereText: "Ohne verknüpftes ÖTV-Konto oder noch ohne ITN",
  },
  aktuelles: {
    schreiben: "Beitrag schreiben",
    beitrag: "Beitrag",
    gegen: "gegen {name}",
    nurEigene: "Nur deine eigenen Matches",
  },
};
