export const modelCheck = {
  title: "",
  line: "",
  brier: "",
  kontoTitel: "",
  kontoHint: "",
};
