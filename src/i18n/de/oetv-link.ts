export const oetvLink = {
  title: "",
  searchHint: "",
  licenceHint: "",
  licence: "",
  link: "",
  linking: "",
  wrong: "",
  blocked: "",
  failed: "",
  searchDown: "",
};
