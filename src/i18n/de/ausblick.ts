export const ausblick = {
  titel: "",
  alleSiege: "",
  alleNiederlagen: "",
  hinweis: "",
};
