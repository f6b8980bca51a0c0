export const radar = {
  title: "",
  recent: "",
  overall: "",
  single: "",
  hint: "",
  firstServe: "",
  serviceWon: "",
  returnWon: "",
  breakConv: "",
  winnerRate: "",
  fewErrors: "",
};
