export const myResults = {
  title: "",
  all: "",
  federation: "",
  tracked: "",
  record: "",
  rate: "",
  empty: "",
};
