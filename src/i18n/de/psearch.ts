/**
 * Supplies the German wording for a player search over two sources that match differently: one by
 * the start of the surname, the other in first and last names while typing. none reports a search
 * without hits, whereas downBody says that an outage leaves open whether the player exists, so the
 * two must not be swapped.
 */
export const psearch = {
  title: "Spieler suchen",
  oetv: "ÖTV",
  glta: "GLTA",
  phOetv: "Nachname",
  phFirst: "Vorname (hilft sehr)",
  phGlta: "Name",
  go: "Suchen",
  busy: "Suche läuft …",
  none: "Kein Treffer",
  downTitle: "Der Verband antwortet gerade nicht",
  downBody:
    "Die Suche läuft direkt beim Verband, und der ist gerade nicht erreichbar. Ob er den Spieler kennt, lässt sich deshalb nicht sagen. Versuch es später noch einmal.",
  count: "{n}\u00a0Treffer",
  capped: "{n}\u00a0Treffer — tippe mehr Buchstaben, es sind vermutlich nicht alle",
  hintOetv: "Sucht beim Verband nach dem Nachnamen — der Anfang genügt. Findet jeden gemeldeten Spieler.",
  hintGlta:
    "Sucht in der gespiegelten Weltrangliste, in Vor- und Nachnamen — Treffer erscheinen beim Tippen.",
};
