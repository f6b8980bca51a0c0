/**
 * Supplies the German wording for a list of running, scheduled and finished tour matches. empty
 * speaks only of this moment, while coverage warns that results from before live observation are
 * missing, so a gap in the list is not read as an error.
 */
export const pro = {
  title: "Pro-Tour",
  all: "Alle",
  allMatches: "Alle Matches",
  tournaments: "Turniere",
  live: "live",
  stale: "Stand veraltet",
  qualifying: "Quali",
  empty: "Gerade ist niemand auf dem Platz",
  emptyBody: "Sobald auf der ATP- oder WTA-Tour gespielt wird, siehst du es hier.",
  widgetLeer: "Gerade läuft kein Match, und es steht auch keines an.",
  coverage:
    "Laufende und angesetzte Matches, dazu die Ergebnisse, die wir live mitbekommen haben. Was davor zu Ende war, fehlt — fertige Matches gibt unsere Datenquelle gesammelt nur gegen Bezahlung her.",
};
