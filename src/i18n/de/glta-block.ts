/**
 * Labels the tour record block; matches yields only the noun, whereas jahrPartien includes the
 * number.
 */
export const gltaBlock = {
  title: "GLTA-Bilanz",
  division: "Division",
  record: "Bilanz",
  matches: "{n, Partie, Partien}",
  recent: "Letzte Partien",
  jahrWeitere: "{n}\u00a0weitere",
  jahrPartien: "{n, #\u00a0Partie, #\u00a0Partien}",
};
