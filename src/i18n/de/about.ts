export const about = {
  tagline: "",
  madeBy: "",
  madeByHint: "",
  privacy: "",
  contact: "",
  copyrightJahr: "",
  title: "Über Lobbit",
};
