import type { turnierakte as de } from "@/i18n/de/va/turnierakte";

export const turnierakte: typeof de = {
  teilen: {
    weitere: "{n, and one more, and # more}",
    meldeschluss: "Entry deadline {datum}",
    meldeschlussVorbei: "Entries closed",
    frage: "Are you in?",
    link: "Everything about the tournament at the federation:",
    knopf: "",
  },
  titel: "",
  terminOffen: "Date open",
  hinweisAuslosung: "",
  status: {
    demnaechst: "",
    laeuft: "",
    beendet: "",
  },
  platz: {
    outdoor: "outdoor",
    indoor: "indoor",
  },
  aktion: {
    merken: "",
    gemerkt: "",
    merkenVorlese: "",
    gemerktVorlese: "",
    merkenGast: "",
    ausschreibung: "",
    fristen: "",
  },
  ausschreibung: {
    titel: "",
    leer: "",
    quelle: "",
  },
  fristen: {
    titel: "",
    meldebeginn: "",
    meldeschluss: "",
    rueckzug: "",
    leer: "",
  },
  meldung: {
    gemeldet: "",
    mitPartner: "",
    auslosungOffen: "",
    auslosungLiegtVor: "",
    naechstes: "Next match: {tag} against {name}",
    naechstesOhneTag: "Next match against {name}",
  },
  bewerbe: {
    auslosungOffen: "",
    auslosungLiegtVor: "",
  },
  mehr: {
    route: "",
    website: "",
    anrufen: "",
    mailen: "",
    weitereBewerbe: "",
  },
  auslosung: {
    zumMatch: "",
    zurMatchakte: "Match record: {paarung}",
  },
};
