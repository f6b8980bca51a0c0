/*
 * Words the setup of a match in English, from names, roles and format to serve, rating and
 * tournament. Two paths run through the texts: recording live point by point, or entering only a
 * final score and winner. A match opened from a draw brings its players and rating along, and has
 * hints of its own for that case.
 */
import type { vorbereitung as de } from "@/i18n/de/va/vorbereitung";

/**
 * Two counts of sets must not be mixed up: gewinnsaetze takes the sets needed to win, bestOf the
 * most that can be played, so 2 sets to win is best of 3. One set has its own text, gewinnsatz,
 * without a number. The preset texts state rules such as sets to 4 with no-ad and must change with
 * the presets they describe. In namen, {feld} takes a field label: "Player A" gives "Choose Player
 * A". That entered results count only as fun is said in both unterzeile and nachtrag.
 */
export const vorbereitung: typeof de = {
  feld: {
    spielerA: "Player A",
    spielerA2: "Partner of A",
    spielerB: "Player B",
    spielerB2: "Partner of B",
    disziplin: "Discipline",
    zuordnung: "Counts for",
    spieler: "Players",
    du: "You",
    gegner: "Opponent",
    partner: "Partner",
    gegner2: "2nd opponent",
    format: "Format",
    aufschlag: "Serves first",
    namePlatzhalter: "Enter a name",
    nameFehlt: "Name missing",
  },
  titel: "Set up match",
  untertitel: "Add the names and go",
  untertitelKontext: "{system} · {turnier}",
  paarungGeaendert:
    "The draw for this match has changed. The new players have been taken over, please check and start again.",
  modus: {
    wahl: "Record or enter afterwards",
    live: "Record live",
    ergebnis: "Result only",
  },
  unterzeile: {
    live: "You record point by point.",
    ergebnis:
      "Fun matches only: final score and winner are enough, no points are recorded. Official results are entered by the federation.",
    kontext: "Players and rating are already filled in.",
    vorlage: "The match starts over with the new settings.",
  },
  rolle: {
    frage: "Who is playing?",
    ich: "I’m playing",
    andere: "Others are playing",
    ausBewerb: "This is set by the event.",
    hinweisKontext:
      "The players come from the draw. Only choose whether you play yourself or record for others.",
    seiteWaehlen: "Which side are you on?",
  },
  format: {
    gewinnsaetze: "Sets to win: {n}",
    gewinnsatz: "1 set",
    kurz: "Short format",
    matchtb: "Match tiebreak",
    mitBestOf: "{format} · Best of {n}",
    eigen: "Custom rules",
    sheetTitel: "Format",
    presetStandard: "Standard",
    presetStandardText: "Sets to 6, tiebreak at 6:6",
    presetKurz: "Short format",
    presetKurzText: "Sets to 4, no-ad, match tiebreak",
    presetMatchTb: "Match tiebreak",
    presetMatchTbText: "Sets to 6, match tiebreak instead of a deciding set",
    bestOf: "Best of",
  },
  aufschlag: {
    sheetTitel: "Serve",
    wer: "Who serves first?",
    du: "You ({name})",
    reihenfolge: "Who serves first in each team?",
  },
  zuordnung: {
    sheetTitel: "Counts for",
    fest: "The rating comes from this match.",
  },
  regeln: {
    titel: "More rules",
    unterzeile: "Tiebreak, scoring, time and statistics",
  },
  turnier: {
    titel: "Add to a tournament",
    optional: "Optional",
    sheetTitel: "Add to a tournament",
    bewerbRunde: "{bewerb} · {runde}",
    keine: "No tournament",
    keineText: "The match does not belong to a tournament.",
  },
  namen: {
    sheetTitel: "Choose {feld}",
    uebernehmen: "Use this name",
    vorschlaege: "Suggestions",
  },
  nachtrag: {
    endstand: "Final score",
    sieger: "Winner",
    aufgabe: "Ended by retirement",
    nurFun: "Entered results count as fun. Official results are entered by the federation.",
  },
  prognose: {
    wertFehlt: "ITN missing",
  },
  kontext: {
    laedt: "Loading match…",
  },
  knopf: {
    starten: "Start match",
    neuStarten: "Start over",
    speichern: "Save result",
    hinweisLive: "You can record without internet, too.",
    nameDoppelt: "Two players have the same name. Add something to one of them, such as “Jr”.",
  },
};
