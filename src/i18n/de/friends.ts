/**
 * Words the friends screen, from name search through sent and received requests to the empty list.
 * Tour players are found elsewhere, so tourPlayersHint points to the account.
 */
export const friends = {
  title: "Freunde",
  yourFriends: "Deine Freunde",
  requests: "Anfragen",
  add: "Hinzufügen",
  noResults: "Keine Spieler gefunden.",
  searchByName: "Name oder Benutzername suchen …",
  accept: "Annehmen",
  decline: "Ablehnen",
  pending: "Angefragt",
  empty: "Tennis macht mit Rivalen mehr Spaß.",
  tourPlayersHint: "Spieler der Tour findest du im Konto unter „Verknüpfte Spieler“.",
};
