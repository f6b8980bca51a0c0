export const saisonKarten = {
  titel: "",
  kopf: "",
  leer: "",
  partien: "",
  bilanz: "",
  wertung: "",
  beste: "",
  spanne: "",
  nochBisNote: "",
  wischen: "",
  teilen: "",
};
