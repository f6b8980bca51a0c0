export const friends = {
  title: "",
  yourFriends: "",
  requests: "",
  add: "",
  noResults: "",
  searchByName: "",
  accept: "",
  decline: "",
  pending: "",
  empty: "",
  tourPlayersHint: "",
};
