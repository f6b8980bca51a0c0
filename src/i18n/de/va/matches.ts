/**
 * Supplies the German texts for the match list: adding a match, the next match, filters, the
 * win-loss summary, and empty or failed results. Braces mark slots; those with two comma-separated
 * forms give singular, then plural, and # stands for the number. For 3 matches, 1 win and 2
 * losses, vorlese is meant to read "3 Matches, 1 Sieg, 2 Niederlagen", while bilanz.matches has no
 * # and yields just the noun. The date pattern "{tag}. {monat}" produces text that fits the
 * {datum} slot of the title, and titelOhneDatum covers a match without a date.
 */
export const matches = {
  titel: "Matches",
  plus: "Match aufzeichnen oder Ergebnis nachtragen",
  analyse: "Analyse",
  hinweisAndere: "Matches, die du für andere aufgezeichnet hast, findest du unter „Konto & mehr“.",
  nichtGezaehlt: "Was hier nicht zählt: Meine Aufzeichnungen",
  plusSheet: {
    titel: "Match hinzufügen",
    naechste: "Als Nächstes aufzeichnen",
    gegen: "gegen {gegner}",
    laeuft: "Aufzeichnung läuft",
    aufgezeichnet: "Schon aufgezeichnet",
    aufzeichnen: "Match aufzeichnen",
    nachtragen: "Ergebnis nachtragen",
    fun: "Fun-Match",
  },
  naechstes: {
    titel: "Nächstes Match · {datum}",
    titelOhneDatum: "Nächstes Match",
    datum: "{tag}. {monat}",
    paarung: "{a} – {b}",
    gegnerOffen: "Gegner steht noch nicht fest",
    oeffnen: "Nächstes Match öffnen",
  },
  filter: {
    jahr: "Jahr",
    alleJahre: "Alle Jahre",
  },
  quelle: {
    eigene: "Eigene Aufzeichnung",
  },
  bilanz: {
    meineEinzelJahr: "Meine Einzel {jahr}",
    meineDoppelJahr: "Meine Doppel {jahr}",
    meineEinzelAlle: "Meine Einzel · alle Jahre",
    meineDoppelAlle: "Meine Doppel · alle Jahre",
    matches: "{n, Match, Matches}",
    siegeNiederlagen: "Siege : Niederl.",
    siegquote: "Siegquote",
    vorlese:
      "{matches, #\u00a0Match, #\u00a0Matches}, {siege, #\u00a0Sieg, #\u00a0Siege}, {niederlagen, #\u00a0Niederlage, #\u00a0Niederlagen}",
  },
  leer: {
    ergebnisse: "In dieser Auswahl gibt es keine Matches.",
    ergebnisseBestand: "Noch keine Ergebnisse.",
    ergebnisseBestandText:
      "Sobald der Verband ein Match meldet oder du ein Ergebnis nachträgst, steht es hier.",
    andereWertung:
      "Aufzeichnungen mit einer anderen Wertung als ITN findest du unter „Meine Aufzeichnungen“.",
    glta: "Hier stehen nur GLTA-Matches. Was du sonst aufzeichnest, findest du unter „Meine Aufzeichnungen“.",
  },
  fehler: {
    ergebnisse: "Deine Ergebnisse konnten nicht geladen werden.",
  },
};
