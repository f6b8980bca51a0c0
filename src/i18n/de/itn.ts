export const itn = {
  title: "",
  secure: "",
  insecure: "",
  ifWins: "",
  halfWeight: "",
  enterBoth: "",
  titleDoubles: "",
  enterAll: "",
  apply: "",
  applied: "",
  examplePlaceholder: "z. B. 6,204",
};
