/**
 * Words the match history and keeps two empty states apart: nothing tracked yet, and nothing
 * matching the current filter or search.
 */
export const history = {
  searchOpponents: "Gegner suchen…",
  empty: "Noch keine Partie getrackt. Der erste Aufschlag wartet.",
  filterEmptyTitle: "Keine Partie passt zu deiner Auswahl",
  filterEmptyBody: "Wechsle den Filter oder leere das Suchfeld.",
  filterFun: "Fun",
  tracker: "Aufgezeichnet von",
  won: "Sieg",
  lost: "Niederlage",
  unsynced: "offen",
};
