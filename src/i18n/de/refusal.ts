import { claim } from "./claim";

/** Why the backend, or the browser, turned something down, by the codes that come along as `hint`. */
export const refusal = {
  signedOut: "Dafür musst du angemeldet sein.",
  administratorsOnly: "Das dürfen nur Administratoren.",
  tooManyTries: "Zu viele Versuche. Probier es in einer Stunde noch einmal.",
  tooOften: "Das war zu oft hintereinander. Warte eine Minute und versuch es dann erneut.",
  memberNumberNeeded: "Ein GLTA-Profil lässt sich nur mit der Mitgliedsnummer verknüpfen.",
  oetvLinkNeeded: "Verknüpfe zuerst dein ÖTV-Konto.",
  foreignMatch: "Dieses Match gehört zu einem anderen Konto.",
  guestTaken: "Dieser Gast gehört schon zu einem Konto.",
  invalidCode: claim.invalidCode,
  ownCode: "Das ist dein eigener Code. Gib ihn deinem Gegner.",
  requestGone: "Diese Anfrage gibt es nicht mehr.",
  noRequestNow: "Eine Anfrage an diese Person ist gerade nicht möglich.",
  youBlocked:
    "Du hast diese Person blockiert. Hebe die Blockierung zuerst im Konto unter „Blockierte Personen“ auf.",
  askedYou:
    "Diese Person hat dir schon eine Anfrage geschickt. Öffne „Freunde“ neu, dann kannst du sie annehmen.",
  postGone: "Dieser Beitrag wurde gelöscht, oder du darfst ihn nicht mehr sehen.",
  tournamentOwnerOnly: "Einladen kann nur, wer das Turnier angelegt hat.",
  captainsOnly: "Das dürfen nur die Kapitäne der Mannschaft.",
  captainsDecide: "Darüber entscheiden nur die Kapitäne der Mannschaft.",
  federationCaptainsOnly: "Nur Kapitäne dieses Verbands können Fristen eintragen.",
  entryMoved: "Eine Meldung bleibt bei ihrem Verein und Bewerb.",
  notOnClubLists:
    "Nicht mehr auf den Listen deines Vereins: {details}. Stell stattdessen jemand anderen auf.",
  lineupChanged: "Inzwischen wurde anders aufgestellt.",
  planChanged: "Inzwischen hat jemand den Plan geändert. So steht er jetzt.",
  noMeeting: "An diesem Tag spielt die Mannschaft nicht.",
  malformed: "Das ist zu lang, liegt zu weit in der Zukunft oder hat nicht die erwartete Form.",
  popupBlocked:
    "Dein Browser blockiert das Anmeldefenster. Erlaube Pop-ups für diese Seite oder nimm den Login-Code per E-Mail — er führt zum selben Konto.",
  carFull: "In diesem Auto ist kein Platz mehr frei.",
};
