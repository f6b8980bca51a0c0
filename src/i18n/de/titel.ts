/**
 * Supplies German title words; unbenannt is a generic name for a tournament.
 */
export const titel = {
  einzel: "Einzel",
  doppel: "Doppel",
  gesamt: "Gesamt",
  mit: "mit {n}",
  unbenannt: "Turnier",
};
