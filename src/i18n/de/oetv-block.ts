/**
 * Labels the federation record block and its link to the full profile.
 */
export const oetvBlock = {
  title: "ÖTV-Bilanz",
  itn: "ITN",
  record: "Bilanz",
  matches: "Partien",
  recent: "Letzte Partien",
  open: "Zum ÖTV-Profil",
};
