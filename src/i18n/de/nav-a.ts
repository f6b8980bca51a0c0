/**
 * Labels the tournament navigation and words two failures: a pairing that cannot be recorded again
 * and an entry list that did not load.
 */
export const navA = {
  overview: "Überblick",
  players: "Spieler",
  tournaments: "Turniere",
  matches: "Matches",
  fixtureUnavailable:
    "Diese Paarung kann derzeit nicht neu aufgezeichnet werden. Bitte zurück zur Auslosung.",
  entriesError: "Meldeliste konnte nicht geladen werden. Bitte erneut versuchen.",
};
