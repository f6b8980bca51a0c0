export const gltaBlock = {
  title: "",
  division: "",
  record: "",
  matches: "",
  recent: "",
  jahrWeitere: "",
  jahrPartien: "{n, #\u00a0Partie, #\u00a0Partien}",
};
