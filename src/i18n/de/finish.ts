export const finish = {
  winner: "Turniersieg",
  finalist: "Finale",
  winnerA11y: "",
  finalistA11y: "",
};
