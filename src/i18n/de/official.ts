/**
 * Words loading, failure and the profile link for official tour data; the error suggests checking
 * the connection.
 */
export const official = {
  loading: "Offizielle Tour-Daten werden geladen…",
  errorTitle: "Tour-Daten nicht erreichbar",
  errorBody:
    "Die offiziellen Tour-Daten ließen sich gerade nicht laden. Prüf deine Verbindung und versuch es noch einmal.",
  openProfile: "Offizielles Profil",
};
