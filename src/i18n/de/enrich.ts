export const enrich = {
  title: "",
  hint: "",
  placeholder: "",
  save: "",
  empty: "",
  delete: "",
  gone: "",
  deleteTitle: "",
  deleteBody: "",
};
