export const pro = {
  title: "",
  all: "",
  allMatches: "",
  tournaments: "",
  live: "",
  stale: "",
  qualifying: "",
  empty: "",
  emptyBody: "",
  widgetLeer: "",
  coverage: "",
};
