export const modus = {
  nurTiebreaks: "",
  zahl_ein: "",
  zahl_zwei: "",
  zahl_drei: "",
  saetze: "",
  startstand: "",
  tiebreakBei: "",
  entscheidung: "",
  entscheidungEinsatz: "",
  dritterVoll: "",
  ohneVorteil: "",
};
