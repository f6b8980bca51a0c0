/**
 * Words the rating forecast for singles and doubles, which needs every player's rating before it
 * can show anything: two in singles, four in doubles. halfWeight flags matches that count only 50
 * percent.
 */
export const itn = {
  title: "ITN-Prognose",
  secure: "gesichert",
  insecure: "ungesichert",
  ifWins: "Sieg {name}",
  halfWeight: "50\u00a0% gewertet (Kurzformat/Zeit)",
  enterBoth: "ITN beider Spieler eingeben, um die Prognose zu sehen.",
  titleDoubles: "ITN-Prognose (Doppel)",
  enterAll: "ITN aller vier Spieler eingeben, um die Prognose zu sehen.",
  apply: "Neue ITN ins Verzeichnis übernehmen",
  applied: "ITN übernommen",
  examplePlaceholder: "z. B. 6,204",
};
