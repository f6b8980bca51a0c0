export const pro = {
  title: "Pro tour",
  all: "",
  allMatches: "",
  tournaments: "",
  live: "",
  stale: "",
  qualifying: "Qual",
  empty: "",
  emptyBody: "",
  widgetLeer: "",
  coverage: "",
};
