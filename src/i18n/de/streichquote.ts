export const streichquote = {
  titel: "",
  wort_nie: "",
  wort_selten: "",
  wort_ueblich: "",
  wort_oft: "",
  zahl: "",
  hinweis: "",
  hinweisNie: "",
  welche: "",
};
