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
  downBody: "",
  count: "",
  capped: "",
  hintOetv: "Sucht beim Verband nach dem Nachnamen — der Anfang genügt. Findet jeden gemeldeten Spieler.",
  hintGlta:
    "Sucht in der gespiegelten Weltrangliste, in Vor- und Nachnamen — Treffer erscheinen beim Tippen.",
};
