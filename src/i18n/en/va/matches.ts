/*
 * Words the match list in English: the sheet for adding a match, the next match, filters, the win
 * and loss record, and the empty and failed states. Several hints send the reader to recordings
 * that this list leaves out.
 */
import type { matches as de } from "@/i18n/de/va/matches";

/**
 * Record headings come in pairs, and only the Jahr ones take {jahr}. The matches label has no #
 * and so leaves the number out, while vorlese includes it: 5, 1 and 4 read "5 matches, 1 win, 4
 * losses". The separate titelOhneDatum avoids a dangling dot when no date is known.
 */
export const matches: typeof de = {
  titel: "Matches",
  plus: "Record a match or add a result",
  analyse: "Analysis",
  hinweisAndere: "Matches you recorded for other players are under “Account & more”.",
  nichtGezaehlt: "Not counted here: My recordings",
  plusSheet: {
    titel: "Add a match",
    naechste: "Record next",
    gegen: "vs {gegner}",
    laeuft: "Recording in progress",
    aufgezeichnet: "Already recorded",
    aufzeichnen: "Record freely",
    nachtragen: "Add a result",
    fun: "Fun match",
  },
  naechstes: {
    titel: "Next match · {datum}",
    titelOhneDatum: "Next match",
    datum: "{monat} {tag}",
    paarung: "{a} – {b}",
    gegnerOffen: "Opponent to be decided",
    oeffnen: "Open next match",
  },
  filter: {
    jahr: "Year",
    alleJahre: "All years",
  },
  quelle: {
    eigene: "Own recording",
  },
  bilanz: {
    meineEinzelJahr: "My singles {jahr}",
    meineDoppelJahr: "My doubles {jahr}",
    meineEinzelAlle: "My singles · all years",
    meineDoppelAlle: "My doubles · all years",
    matches: "{n, Match, Matches}",
    siegeNiederlagen: "Wins : losses",
    siegquote: "Win rate",
    vorlese:
      "{matches, #\u00a0match, #\u00a0matches}, {siege, #\u00a0win, #\u00a0wins}, {niederlagen, #\u00a0loss, #\u00a0losses}",
  },
  leer: {
    ergebnisse: "No matches in this selection.",
    ergebnisseBestand: "No results yet.",
    ergebnisseBestandText: "Matches from your federation and results you add will show up here.",
    andereWertung: "Recordings with a rating other than ITN are under “My recordings”.",
    glta: "Only GLTA matches are listed here. Anything else you record is under “My recordings”.",
  },
  fehler: {
    ergebnisse: "Your results could not be loaded.",
  },
};
