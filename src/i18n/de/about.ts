export const about = {
  tagline: "Vom Clubmatch bis zum Turnier",
  madeBy: "Gemacht von",
  madeByHint: "Wir spielen selbst und wollten genau so eine App.",
  privacy: "Datenschutz",
  contact: "Schreib uns",
  copyrightJahr: "©\u00a0{jahr}",
  title: "Über Lobbit",
};
