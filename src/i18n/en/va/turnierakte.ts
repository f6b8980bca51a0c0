/*
 * Words the page of one tournament in English, together with the message for sharing it. The texts
 * follow a tournament through its stages: entry opens and closes, the draw is open or out, play is
 * upcoming, running or finished.
 */
import type { turnierakte as de } from "@/i18n/de/va/turnierakte";

/**
 * The weitere text spells out one and counts the rest: 1 gives "and one more", 3 gives "and 3
 * more". Texts ending in Vorlese are longer than the button labels beside them, and gemerktVorlese
 * also says that a tap removes the tournament. The next match has a form without {tag} for when
 * the day is not known.
 */
export const turnierakte: typeof de = {
  teilen: {
    weitere: "{n, and one more, and # more}",
    meldeschluss: "Entry deadline {datum}",
    meldeschlussVorbei: "Entries closed",
    frage: "Are you in?",
    link: "Everything about the tournament at the federation:",
    knopf: "Share tournament",
  },
  titel: "Tournament",
  terminOffen: "Date open",
  hinweisAuslosung: "Schedule and opponents appear once the draw is out.",
  status: {
    demnaechst: "Upcoming",
    laeuft: "Running",
    beendet: "Finished",
  },
  platz: {
    outdoor: "outdoor",
    indoor: "indoor",
  },
  belag: {
    sand: "Clay",
    teppich: "Carpet",
    hartplatz: "Hard court",
    rasen: "Grass",
    kunstrasen: "Artificial grass",
  },
  aktion: {
    merken: "Save",
    gemerkt: "Saved",
    merkenVorlese: "Save tournament",
    gemerktVorlese: "Tournament saved, tap to remove",
    merkenGast: "Saving tournaments needs an account.",
    ausschreibung: "Prospectus",
    fristen: "Deadlines",
  },
  ausschreibung: {
    titel: "Prospectus",
    leer: "The organiser has not provided anything here.",
    quelle: "Details from the ÖTV tournament portal.",
  },
  fristen: {
    titel: "Deadlines",
    meldebeginn: "Entry opens",
    meldeschluss: "Entry closes",
    rueckzug: "Withdraw by",
    leer: "No deadlines have been published for this tournament.",
  },
  meldung: {
    gemeldet: "Entered",
    mitPartner: "with {name}",
    auslosungOffen: "Draw not published yet.",
    auslosungLiegtVor: "Draw is out.",
    naechstes: "Next match: {tag} against {name}",
    naechstesOhneTag: "Next match against {name}",
  },
  bewerbe: {
    auslosungOffen: "Draw open",
    auslosungLiegtVor: "Draw is out",
  },
  mehr: {
    route: "Directions",
    website: "Website",
    anrufen: "Call",
    mailen: "Send e-mail",
    weitereBewerbe: "Enter more events",
  },
  auslosung: {
    zumMatch: "Match: {paarung}",
    zurMatchakte: "Match record: {paarung}",
  },
};
