export const oetvBlock = {
  title: "",
  itn: "",
  record: "",
  matches: "",
  recent: "",
  open: "",
};
