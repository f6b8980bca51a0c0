export const finish = {
  winner: "",
  finalist: "",
  winnerA11y: "",
  finalistA11y: "",
};
