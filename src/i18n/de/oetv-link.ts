/**
 * Words linking a federation account: the player searches for themselves, then proves identity
 * with the licence number. The failures are kept apart because the remedy differs: a wrong number
 * needs correcting, too many attempts need an hour's wait, and an unreachable search is explicitly
 * not the player's fault.
 */
export const oetvLink = {
  title: "ÖTV-Konto verknüpfen",
  searchHint: "Suche dich selbst beim Verband. Nachname genügt, mit Vornamen wird die Liste kürzer.",
  licenceHint:
    "Deine Lizenznummer steht auf deiner Spielerlizenz und in deinem ÖTV-Konto. Sie beweist, dass du diese Person bist — gespeichert wird sie nur in deiner eigenen Verknüpfung.",
  licence: "Lizenznummer",
  link: "Verknüpfen",
  linking: "Wird geprüft …",
  wrong: "Die Lizenznummer passt nicht zu diesem Spieler.",
  blocked: "Zu viele Versuche. Bitte in einer Stunde erneut probieren.",
  failed: "Das hat gerade nicht geklappt. Bitte später erneut versuchen.",
  searchDown:
    "Die Spielersuche des ÖTV ist gerade nicht erreichbar. Das liegt nicht an deiner Eingabe — versuch es später noch einmal.",
};
