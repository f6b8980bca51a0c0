/**
 * Labels a tournament win or lost final, with longer A11y variants that spell out the placing.
 */
export const finish = {
  winner: "Turniersieg",
  finalist: "Finale",
  winnerA11y: "Turnier gewonnen",
  finalistA11y: "Im Finale, am Ende Platz\u00a02",
};
